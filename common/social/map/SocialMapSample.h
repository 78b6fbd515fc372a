#pragma once

#include <string>

#include "common/social/map/SocialMapInfo.h"

namespace Trelvane::Common
{
    // A map full of neighbours, for a server on which nobody else plays yet, and for simulations.
    struct SocialMapSample
    {
        static constexpr int Groups = 4;
        static constexpr int PlayersOfGroup = 4; // real and made-up ones: a group has at least so many

        // A player whom the server has made up: he has no profile.
        static bool IsNeighbour(const std::string& playerId);

        static void RenewOffers(SocialMapPlayer& neighbour);
        static void GiveDeeds(SocialMapPlayer& neighbour, ELocation location); // unless he has some
        static void AddNeighbour(SocialMapInfo& map, SocialMapPlayers& group); // unless it is full
        static void AddMinesAndLairs(SocialMapInfo& map, int count);
        static void CountMinesAndLairs(SocialMapInfo& map);
        static void AddMonsters(SocialMapInfo& map, int count); // on ways near lairs

        // Of a hub. Four groups, each from a location of its own, with raised buildings, mines, lairs and their
        // monsters. Players can join the groups.
        static Ref<SocialMapInfo> Create(ELocation hub, int playersInGroup = PlayersOfGroup);
    };
}
