#pragma once

#include <cstddef>

namespace Trelvane::Client
{
    class Board;
    struct CraftQuestGoals;
}

// How far a board is from a goal of its quest.
namespace Trelvane::Client::QuestGoal
{
    constexpr size_t MostOnAStage = 2; // a quest with more keeps its first for the early stages

    struct Progress
    {
        int Value = 0;
        int Wanted = 0;
        bool IsMet = false;
    };

    Progress Measure(const CraftQuestGoals& goal, const Board& board);
    bool IsLeftBehind(const CraftQuestGoals& goal, size_t goals, bool isLastStage); // it counts as met
}
