#pragma once

#include <string>

#include "common/craft/CraftResult.h"
#include "common/player/goods/ECurrency.h"

namespace Trelvane::Common
{
    struct BasePuzzleReciept;
    struct BaseQuestReciept;
    struct Character;
    struct Player;
}

// A player's way along the craft's quests: which are open, and what a win brings.
namespace Trelvane::Common::QuestLine
{
    constexpr const char* Chest = "Larec"; // a reward that is drawn from the resources
    constexpr int ChainLength = 3;
    constexpr int HeroRest = 3600; // seconds between two calls of the heroes that cost nothing

    // What a chest may hold.
    struct Resource
    {
        const char* Name; // as a result's Prize
        ECurrency Currency;
        int Base; // for CraftData::CalculateRewadrs
    };
    const Resource* FindResource(std::string_view prize);

    // Opens the next chain that there is for a hero of this level; false when there is none.
    bool OpenNextChain(Player& player, int level);
    bool HasWonAll(const Player& player); // that are open

    // The last quest of the earliest chain that has one to win; empty when there is none.
    std::string GetDueChain(const Player& player);

    int StarsFor(const std::string& quest, int hammers); // 1 to 3
    int ExperienceFor(const BasePuzzleReciept& puzzle);

    // Notes the win and gives the prize, which only the first one has. The experience, for stars that are new, is the
    // caller's to give.
    CraftResult Win(Player& player, Character& hero, const BaseQuestReciept& quest, int hammers);
}
