#pragma once

#include <string>
#include <vector>

#include "common/player/goods/AnyItem.h"
#include "common/player/rewards/ELootbox.h"

namespace Trelvane::Common
{
    struct Lootbox;

    // Boxes of one make.
    struct LootboxInfo
    {
        int Count = 0;
        EGerb Type = EGerb::None;
        Ref<Common::Lootbox> Lootbox;
        int CountOpen = 0;

        FIELDS(Count, Type, Lootbox, CountOpen)

        bool IsBig() const { return !Lootbox || Type == EGerb::Goal || Type == EGerb::LevelUp; }
        std::string ToString() const;
    };

    // What was taken from a box.
    struct Lootget
    {
        std::vector<AnyItem> Items;
        std::vector<AnyItem> Dop; // what came in addition

        FIELDS(Items, Dop)

        std::string ToString() const;
    };

    // The request to give a box to another player.
    struct LootSendTo
    {
        Ref<Common::Lootbox> Result;
        std::string UserId;
        std::string Message;

        FIELDS(Result, UserId, Message)
    };
}
