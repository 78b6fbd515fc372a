#pragma once

#include <functional>
#include <string>
#include <vector>

#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{
    struct SocialMapInfo;
    struct SocialMapPack;
}

// One whole round of a social map. The map itself moves persons and monsters; here its buildings work, lairs breed, and
// the neighbours whom the server has made up build their titan.
namespace Trelvane::Common::SocialRound
{
    struct Gain
    {
        std::string PlayerId;
        AnyItem Item;
    };

    // What players have added to a reward that nobody gets.
    void ReturnReward(const SocialMapPack& pack, std::vector<Gain>& gains);

    // number: counts the rounds of all maps. What players have earned comes back. Those that the map has missed stay
    // unplayed, as nobody could have defended it; but its clocks go on, and the neighbours have traded and built.
    std::vector<Gain> Play(SocialMapInfo& map, int number);

    // Whether the neighbours make new offers in that round. Asked before it is played.
    bool BringsOffers(const SocialMapInfo& map, int number);

    // The brigades' standing, after any change that may touch it.
    void CountBrigades(SocialMapInfo& map);

    // Every round begins at a whole multiple of its length.
    int NumberOf(int second);
    int NextRound(int second); // the global second at which it begins
}
