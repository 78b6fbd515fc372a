#pragma once

#include <vector>

#include "common/quests/tasks/ETask.h"

namespace Trelvane::Common
{
    // A ladder of ascending thresholds. Goals climb one, and so do ratings and daily gold.
    struct GoalType
    {
        ETask Id = ETask::None;
        std::vector<int> Levels;

        int GetLevel(int count) const;      // thresholds reached
        int GetFlags(int count) const;      // 0 to 3: the first, third and sixth threshold
        int GetNextCount(int count) const;  // the next threshold, or the last
        float GetProgress(int count) const; // 0 to 1 over the whole ladder
    };

    class GoalTypeData
    {
    public:
        static const std::vector<Common::GoalType>& Goals();
        static const Common::GoalType* GoalType(ETask id); // none, and reported, for a kind without a ladder
    };
}
