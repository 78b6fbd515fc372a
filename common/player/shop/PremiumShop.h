#pragma once

#include <vector>

#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{
    struct Player;
    struct PlayerArchetype;

    // The player's personal offer of the day.
    struct PremiumShop
    {
        std::vector<AnyItem> Items; // empty until the first one is made
        int Next = 0;               // global second at which the offer ends
        int Cost = 0;               // of all of it

        FIELDS(Items, Next, Cost)

        // A new offer when there is none or the last one has ended. On the server only.
        void TryGenerateItems(const Player& player, const PlayerArchetype* archetype);
        void GenerateItems(const Player& player, const PlayerArchetype* archetype);

        static int GetNextTimeArchiPack(); // the next midnight
    };
}
