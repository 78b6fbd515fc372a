#pragma once

#include <string>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct CombatProfile;
    struct MobType;

    // The allies of one kind that a player has on a map.
    struct PlayerAlly
    {
        EMob Id = EMob::No;
        int InStack = 0; // waiting
        int InBattle = 0;
        int Lvl = 0;
        int Melt = 0;
        int Expa = 0; // experience towards the next level
        int Slot = 0; // in the lines, PlayerAllies::NotInSlot for none
        int Form = 0; // 0 to 2

        FIELDS(Id, InStack, InBattle, Lvl, Melt, Expa, Slot, Form)

        int GetAll() const { return InStack + InBattle; }
        bool Add(int quantity);
        bool Remove(int quantity); // from the stack first
        void AddRemove(int quantity);

        // Back from battle with a negative quantity. False when there are not so many.
        bool MoveToBattle(int quantity);

        // True when a level was gained, one at most.
        bool AddXp(int add, int limit);
        int GetLevelForOpenNextForm() const;
        bool CanSetNextForm() const;
        bool CanMelt() const { return Form >= 1 && Melt < 9; }

        const MobType& GetMobType() const;
        int GetBuyPrice(int league) const;
        int GetSellPrice(int league) const;
        Ref<CombatProfile> GetCombatProfile() const;
        std::string ToString() const;
    };
}
