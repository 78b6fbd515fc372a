#pragma once

#include "base/Event.h"
#include "common/craft/GridStatusTypes.h"
#include "common/craft/Position.h"

namespace Trelvane::Client
{
    // What a quest has written on a cell.
    struct CraftQuestMark
    {
        static constexpr int MaxPowerCapacity = 5;

        CraftQuestMarkTypes Type = CraftQuestMarkTypes::Null;
        Position BindPlace;
        int PowerCapacity = 0;  // hammer blows that a charging mark has gathered
        bool ElementOn = false; // it has woken an element

        Event<> OnCharge;
        Event<> OnRemoved;

        // Elements are only added on it; when it is full, it wakes the one that lies there.
        bool IsCharging() const
        {
            using enum CraftQuestMarkTypes;
            return Type == Add || Type == PowerUp || Type == Add2 || Type == Add3;
        }

        // Elements are only moved onto it.
        bool IsMove() const
        {
            using enum CraftQuestMarkTypes;
            return Type == Move || Type == Move2 || Type == Move3;
        }

        void ForceActivate() { PowerCapacity = MaxPowerCapacity; }
        bool IsFull() const { return PowerCapacity >= MaxPowerCapacity; }
        bool Corrodes() const { return Type >= CraftQuestMarkTypes::Move2; }
        bool CorrodesGreatly() const { return Type >= CraftQuestMarkTypes::Move3; }
    };
}
