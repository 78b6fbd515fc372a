#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "base/OrderedMap.h"
#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Common
{
    struct Player;
    struct PlayerArchetype;

    // What the personal offers are drawn from: bonuses by the player's standing, activity and skill, and by his
    // style of play. Levels count from 0.
    class PremiumShopData
    {
    public:
        static constexpr int MaxSize = 5; // levels of each kind

        static const PremiumShopData& I(); // the game's own table, from the resources

        // Rows of craft, combat, activity and standing level, counted from 1 here, and a list of bonuses for each
        // style that the first row names.
        void Parse(std::string_view source);
        void Add(int age, int activ, int combat, int craft, std::string_view archi, std::vector<EBonus> bonuses);

        // nullptr when the segment has nothing for that style.
        const std::vector<EBonus>* Get(int age, int activ, int combat, int craft, std::string_view archi) const;
        static bool IsCraft(std::string_view archi); // styles that go by craft skill, not by combat skill

        // The candidates for one player's offer; never empty.
        std::vector<EBonus> GetPremiumShopData(const Player& player, const PlayerArchetype& archetype) const;

    private:
        using Cell = OrderedMap<std::string, std::vector<EBonus>>;

        // nullptr, and an error line, for levels that there are not.
        const Cell* Find(int age, int activ, int skill) const;

        std::array<Cell, MaxSize * MaxSize * MaxSize> cells_;
    };
}
