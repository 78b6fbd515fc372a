/*
 * Turns a running count into a level, flags, a next threshold or a fraction by comparing it with a
 * ladder of ascending thresholds. GetLevel does the search, and GetNextCount and GetProgress build
 * on its result. The ladders of the goal kinds stand in one table that lives until the program
 * ends, and a lookup by kind hands out a pointer into it.
 */
#include "common/quests/goals/GoalType.h"

#include <algorithm>

#include "common/util/CLog.h"

namespace Trelvane::Common
{
    int GoalType::GetLevel(int count) const
    {
        // A count equal to a threshold has reached it: on 9, 18, 27 a count of 18 gives level 2.
        return static_cast<int>(std::ranges::upper_bound(Levels, count) - Levels.begin());
    }

    int GoalType::GetFlags(int count) const
    {
        // at(5) comes first and throws on a ladder of fewer than six steps, which keeps the
        // unchecked indexes after it in range.
        return count >= Levels.at(5) ? 3 : count >= Levels[2] ? 2 : count >= Levels[0] ? 1 : 0;
    }

    int GoalType::GetNextCount(int count) const
    {
        return Levels.at(std::min(static_cast<size_t>(GetLevel(count)), Levels.size() - 1));
    }

    float GoalType::GetProgress(int count) const
    {
        // Each step fills an equal share, however wide it is: 12 on the ladder 9, 18 to 54 is
        // level 1 and a third of the next step, so (1 + 3/9) / 6 = 0.22.
        const auto level = static_cast<size_t>(GetLevel(count));
        if (level == Levels.size())
            return 1;
        const int last = level == 0 ? 0 : Levels[level - 1];
        const float part = static_cast<float>(count - last) / static_cast<float>(Levels[level] - last);
        return (static_cast<float>(level) + part) / static_cast<float>(Levels.size());
    }

    const std::vector<Common::GoalType>& GoalTypeData::Goals()
    {
        // clang-format off
        static const std::vector<Common::GoalType> goals{
            {ETask::GoalCapsule,   {1, 2, 3, 4, 5, 6}},
            {ETask::GoalSurvive,   {30, 60, 90, 120, 150, 180}},
            {ETask::GoalRepair,    {1, 2, 3, 4, 5, 6}},
            {ETask::GoalExplore,   {9, 18, 27, 36, 45, 54}},
            {ETask::GoalKill,      {100, 200, 300, 400, 500, 600}},
            {ETask::GoalCapture,   {1, 2, 3, 4, 5, 6}},
            {ETask::GoalSharp,     {40, 80, 120, 160, 200, 240}},
            {ETask::GoalCraft,     {1, 2, 3, 4, 5, 6}},
            {ETask::GoalMaterial,  {1, 2, 3, 4, 5, 6}},
            {ETask::GoalOperation, {1, 2, 3, 4, 5, 6}},
            {ETask::GoalQuest,     {1, 2, 3, 4, 5, 6}},
            {ETask::GoalUnmake,    {4000, 8000, 12000, 16000, 20000, 24000}},
            {ETask::GoalBoss,      {1, 2, 3, 4, 5, 6}},
            {ETask::GoalRestore,   {4000, 8000, 12000, 16000, 20000, 24000}},
            {ETask::GoalRare,      {1, 2, 3, 4, 5, 6}},
            {ETask::GoalLoot,      {4000, 8000, 12000, 16000, 20000, 24000}},
            {ETask::GoalTrust,     {1, 2, 3, 4, 5, 6}},
        };
        // clang-format on
        return goals;
    }

    const Common::GoalType* GoalTypeData::GoalType(ETask id)
    {
        const auto found = std::ranges::find(Goals(), id, &Common::GoalType::Id);
        if (found != Goals().end())
            return &*found;
        CLog::ActualInfo("no goal is counted as " + NameOf(id));
        return nullptr;
    }
}
