/*
 * Checks the timetable of a location: operations are filled in for the coming days by weekday,
 * handed to players and dropped once they are over. The callback of UpdateOperations gets what was
 * dropped.
 */
#include "common/operations/LocationOperations.h"

#include "common/operations/Operation.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Times.h"
#include "common/terra/ELocation.h"

namespace Trelvane::Common
{
    TEST(LocationOperationsTest, FillsTheComingDaysOnce)
    {
        LocationOperations schedule(ELocation::L5Kovcheg);
        const auto sunday = DateTime::Of(2024, 6, 2, 12);
        // The second round covers the same days and must not add anything twice.
        for (int i = 0; i < 2; ++i)
            schedule.AddOperationsByDays(sunday, sunday.AddSeconds(7 * 86'400));
        std::map<int, std::vector<int>> byDay;
        // Days are counted from Sunday noon, so key 1 runs from Monday noon to Tuesday noon.
        for (const auto& operation : schedule.Operations)
            byDay[(operation->Start - Times::ToGlobalSecond(sunday)) / 86'400].push_back(ToNumber(operation->Id));
        EXPECT_EQ(byDay, (std::map<int, std::vector<int>>{
                             {1, {1, 6}}, {2, {2, 5}}, {3, {1}}, {4, {2, 7}}, {5, {1, 4}}, {6, {2}}}));

        LocationOperations elsewhere(ELocation::L5KovchegBoss);
        elsewhere.AddOperationsByDays(sunday, sunday.AddSeconds(7 * 86'400));
        EXPECT_TRUE(elsewhere.Operations.empty());
    }

    TEST(LocationOperationsTest, DropsWhatHasEnded)
    {
        Times::SetNow();
        LocationOperations schedule(ELocation::L5Kovcheg);
        schedule.UpdateOperations();
        // This is an owner of its own, so the operation outlives its removal from the list.
        const auto first = schedule.Operations.front();
        first->Start = Times::Now - 24 * 3600;
        // At exactly 24 hours the player no longer gets the operation, though the schedule still
        // keeps it for one more second.
        EXPECT_EQ(schedule.GetPlayerOperations("a").Operations.size(), schedule.Operations.size() - 1);

        std::vector<Ref<Operation>> ended;
        const auto end = [&](const Ref<Operation>& operation) { ended.push_back(operation); };
        schedule.UpdateOperations(end);
        EXPECT_TRUE(ended.empty()); // it ends in this very second
        first->Start -= 1;
        schedule.UpdateOperations(end);
        EXPECT_EQ(ended, std::vector{first});
    }
}
