/*
 * Plays rounds of a sample map through SocialRound::Play and checks what they leave: raised
 * towers, pay, offers, clocks, deeds and places. Play gets the number of the round and returns
 * gains, each with the id of a player and an item. The tests pass rising numbers, and a jump
 * between two of them stands for rounds that nobody played. Where a test needs a certain state, it
 * writes the fields of the map directly before the round that should react to them.
 */
#include "common/social/actions/SocialRound.h"

#include <gtest/gtest.h>

#include "common/player/Times.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/SocialMapPack.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/Titan.h"
#include "common/social/TitanPart.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/map/SocialMapSample.h"
#include "common/terra/ELocation.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int RoundsOfDay = 144;

        TEST(SocialRoundTest, WhoIsInATowerRaisesItAndIsPaid)
        {
            const auto map = SocialMapSample::Create(ELocation::L5Kovcheg, 1);
            auto& tower = *map->GetBuilding(EBiom::Fourteen);
            // From nothing, so that the bricks of the five rounds below are the only ones.
            tower.LevelBuilding = tower.Brick = 0;
            map->Pull = 10;
            auto& player = *map->Players[0]->Players[0];
            player.Id = "me";
            auto& person = *player.Persons[0];
            person.IdPlayer = "me";
            // He is at rest in the biome, and the id on the next line puts him inside the tower;
            // both are set by hand instead of playing his journey.
            person.Position = person.Next = EBiom::Fourteen;
            person.PositionInBiom = tower.building->_id;

            int paid = 0;
            // He lays a brick a round, and the first level takes five, so the tower rises once in
            // this loop and pays him once.
            for (int round = 0; round < 5; ++round)
                for (const auto& gain : SocialRound::Play(*map, round))
                    paid += gain.PlayerId == "me";
            EXPECT_EQ(tower.LevelBuilding, 1);
            EXPECT_EQ(person.Bricks, 5);
            EXPECT_EQ(paid, 1);
            EXPECT_EQ(map->Players[0]->Brigada.Towers, 1);

            SocialRound::Play(*map, 5);
            tower.Brick = 10;
            // This rise happens between two rounds. The next Play must still notice it and pay for
            // it, exactly once.
            tower.Check(*map); // a task that a player has done lays the last brick
            ASSERT_EQ(tower.LevelBuilding, 2);
            const auto gains = SocialRound::Play(*map, 6);
            EXPECT_EQ(std::ranges::count(gains, "me", &SocialRound::Gain::PlayerId), 1);
        }

        TEST(SocialRoundTest, WhileTheServerRestsTheNeighboursGoOnAndTheClocksAreRight)
        {
            const auto map = SocialMapSample::Create(ELocation::L5Kovcheg);
            // Only two rounds are played, a whole day apart, so everything expected below must be
            // made up for within the second call.
            constexpr int begin = 1000, next = begin + RoundsOfDay;
            SocialRound::Play(*map, begin);
            auto& neighbour = *map->Players[0]->Players[0];
            neighbour.ListExchanges.clear(); // somebody has taken them
            auto& port = *map->GetBuilding(SocialMapBiomData::GetPlace(0));
            // As low as this, any repair by the neighbours shows in the comparison below.
            port.building->CountStrength = 1;
            map->Monsters.clear(); // who could strike it down
            auto& place = *map->MineOrLair[0];
            // A clock at zero must be set anew, to a time that is still to come.
            place.TimerLife = 0;
            SocialRound::Play(*map, next);
            EXPECT_EQ(neighbour.ListExchanges.size(), 2u);
            EXPECT_GT(port.building->CountStrength, 1);
            EXPECT_GT(place.TimerLife, Times::Now);
            EXPECT_TRUE(std::ranges::any_of(map->Players[0]->Titan->Parts,
                                            [](const auto& part) { return part->IsCompleted(); }));
        }

        TEST(SocialRoundTest, AMissedRoundRenewsWhatHeMayDoAsWell)
        {
            constexpr int begin = 1000, used = 0;

            // From round 1000, the rounds up to 1004 renew nothing and 1005 does. The jump to 1060
            // passes over 1005 without playing it, and the renewal must happen all the same.
            for (const auto& [passed, isRenewed] : {std::pair{1, false}, {4, false}, {5, true}, {60, true}})
            {
                const auto map = SocialMapSample::Create(ELocation::L5Kovcheg);
                // Marks this round as the last one played, without playing it.
                map->Round = begin;
                auto& player = *map->Players[0]->Players[0];
                // With no action left, a renewal shows as any number above zero.
                player.LimitOfAction = used;
                SocialRound::Play(*map, begin + passed);
                EXPECT_EQ(player.LimitOfAction > used, isRenewed) << passed;
            }
        }

        TEST(SocialRoundTest, ARewardThatNobodyHasWonComesBack)
        {
            const auto map = SocialMapSample::Create(ELocation::L5Kovcheg, 1);
            auto& place = *map->MineOrLair[0];
            // Round 1 leaves the place one more round to live, and round 2 ends it, which is when
            // the pack goes back to "me".
            place.TimeLife = 2;
            place.PackForClean->AddItems("me", {EBonus::UniSeal, 2});
            SocialRound::Play(*map, 1);
            EXPECT_EQ(place.TimerLife, SocialRound::NextRound(Times::Now)) << "its clock names its last round";
            const auto gains = SocialRound::Play(*map, 2);
            const auto mine = std::ranges::find(gains, "me", &SocialRound::Gain::PlayerId);
            // Stops here if there is no such gain, since the next line reads through the iterator.
            ASSERT_NE(mine, gains.end());
            EXPECT_TRUE(mine->Item.GetBonus() == EBonus::UniSeal && mine->Item.Count == 2);
        }

        TEST(SocialRoundTest, NeighboursOfAnOldMapGetDeedsOnce)
        {
            const auto map = SocialMapSample::Create(ELocation::L5Kovcheg, 1);
            auto& neighbour = *map->Players[0]->Players[0];
            // No medals and no progress: this is how a neighbour looks who has not been given
            // deeds yet.
            neighbour.Medals.clear();
            neighbour.TargetProgress = 0;
            SocialRound::Play(*map, 1);
            EXPECT_FALSE(neighbour.Medals.empty());
            const int progress = neighbour.TargetProgress;
            EXPECT_GT(progress, 0);
            // One more than the round gave serves as a mark: if round 2 handed out deeds again,
            // the mark would be lost.
            neighbour.TargetProgress = progress + 1;
            SocialRound::Play(*map, 2);
            EXPECT_EQ(neighbour.TargetProgress, progress + 1);
        }

        // A day of rounds on a map that lives on: it breeds, its places change, and its neighbours leave a part of the
        // titan to the one real player.
        TEST(SocialRoundTest, ADayLeavesALivingMap)
        {
            const auto map = SocialMapSample::Create(ELocation::L5Kovcheg);
            auto& group = *map->Players[1];
            // The changed id makes him the real player of this group, whose part of the titan the
            // neighbours must leave open.
            group.Players[0]->Id = "me";
            size_t most = 0;
            for (int round = 0; round < RoundsOfDay; ++round)
            {
                SocialRound::Play(*map, round);
                // Measured after each round, because monsters also perish and the last round alone
                // says nothing about the highest number.
                most = std::max(most, map->Monsters.size());
            }
            EXPECT_GT(most, 0u);
            EXPECT_LE(most, 30u);
            EXPECT_GE(map->MineOrLair.size(), 6u);
            EXPECT_LE(map->MineOrLair.size(), 8u);
            const auto& parts = group.Titan->Parts;
            // Three parts are finished by the neighbours, and the check below finds one that still
            // belongs to nobody.
            EXPECT_EQ(std::ranges::count_if(parts, [](const auto& part) { return part->IsCompleted(); }), 3);
            EXPECT_TRUE(std::ranges::any_of(parts, [](const auto& part) { return part->PlayerId.empty(); }));
        }
    }
}
