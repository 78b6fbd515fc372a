/*
 * Checks the table of locations and a player's progress through their tasks. A location's row
 * gives its prizes, bosses and target count, and PlayerLocations uses that row to choose the next
 * task. That choice depends on the last task stored in the progress, which Finish returns for the
 * caller to update.
 */
#include "common/terra/Location.h"

#include "common/quests/dayliks/LocationTask.h"
#include "common/terra/holding/PlayerLocations.h"

namespace Trelvane::Common
{
    TEST(LocationTest, EveryLocationHasItsRowAndATaskToPlayFor)
    {
        for (const auto id : ValuesOf<ELocation>())
            if (id != ELocation::None)
            {
                const auto row = LocationTypeData::Type(id);
                EXPECT_EQ(row->Id, id) << NameOf(id);
                EXPECT_NE(PlayerLocations().GetNextTask(*row), ETask::None) << NameOf(id);
            }
        // None is left out of the loop, but asking for it still gives a usable row, with a target
        // of 10.
        EXPECT_EQ(LocationTypeData::Type(ELocation::None)->TargetCount, 10);
    }

    TEST(LocationTest, FrequentPrizesAreDrawnMoreOften)
    {
        for (const auto& [id, count] :
             {std::pair{ELocation::L5Kovcheg1, 15}, {ELocation::V1Test, 14}, {ELocation::Base, 10}})
            EXPECT_EQ(LocationTypeData::Type(id)->PrisesBonuses().size(), count) << NameOf(id);
        // A prize is made more frequent by repeating it in the list: three of the 14 entries are
        // this one, so an even draw gives it 3 times in 14.
        EXPECT_EQ(
            std::ranges::count(LocationTypeData::Type(ELocation::V1Test)->PrisesBonuses(), EBonus::UHydrophobicTent),
            3);
    }

    TEST(LocationTest, Bosses)
    {
        using enum ELocation;
        for (const auto& [id, bosses] : {std::pair{L5Kovcheg2, std::vector{EMob::BugBossSpider}},
                                         {L5Kovcheg5, {EMob::EnemyBossSharp}},
                                         {L5More, {EMob::BossCyborg}},
                                         {Base, {}}})
            EXPECT_EQ(LocationTypeData::Type(id)->GetAllBosses(), bosses) << NameOf(id);
    }

    TEST(LocationTest, TargetGrowsWithTheTask)
    {
        LocationTask task;
        task.Level = 10;
        const auto location = LocationTypeData::Type(ELocation::L5Kovcheg);
        // Without a task the location falls back on 60; a task of level 10 raises that to 100.
        EXPECT_EQ(location->GetTargetCount(nullptr), 60);
        EXPECT_EQ(location->GetTargetCount(&task), 100);
    }

    TEST(PlayerLocationsTest, TasksFollowEachOther)
    {
        PlayerLocations locations;
        const auto row = LocationTypeData::Type(ELocation::L5Kovcheg1);
        const auto first = locations.GetNextTask(*row);
        const auto progress = locations.Finish(row->Id, 3);
        // The progress belongs to locations, so writing LastTask here is what moves the next
        // GetNextTask on to a higher level.
        progress->LastTask = first;
        EXPECT_GT(LocationTasksData::GetLocationTask(locations.GetNextTask(*row))->Level,
                  LocationTasksData::GetLocationTask(first)->Level);
        // A worse second result still counts as a game, but the best rating stays 3.
        locations.Finish(row->Id, 2);
        EXPECT_EQ(std::pair(progress->Count, progress->MaxRating), std::pair(2, 3));
    }
}
