#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "common/player/EBonus.h"

namespace Trelvane::Common
{
    struct Player;
    struct PlayerArchetype;
}

// What the personal offers are drawn from: bonuses by the player's standing, activity and skill and by his
// play style. Levels count from 0.
namespace Trelvane::Common::PremiumShopData
{
    constexpr int MaxSize = 5; // levels of each kind

    // nullptr when the segment has nothing for that style.
    const std::vector<EBonus>* Get(int age, int activ, int combat, int craft, std::string_view archi);
    bool IsCraft(std::string_view archi); // styles that go by craft skill, not by combat skill

    void Add(int age, int activ, int combat, int craft, std::string_view archi, std::vector<EBonus> bonuses);
    void Parse(std::string_view source);

    // The candidates for one player's offer; never empty.
    std::vector<EBonus> GetPremiumShopData(const Player& player, const PlayerArchetype& archetype);
}
