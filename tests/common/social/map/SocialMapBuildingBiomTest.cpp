/*
 * Checks how the building of a biome rises, loses strength, trades and sets tasks. A spaceport
 * rises by donations and a tower by bricks, and both must have enough strength first; a tower also
 * draws on the points in Pull, which belong to the map. The tests write level, strength and bricks
 * directly and then call the method in question. Offers and tasks are often compared as pointers,
 * since the question is whether the same object has stayed.
 */
#include "common/social/map/SocialMapBuildingBiom.h"

#include "common/equipment/combat/EParamType.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapTask.h"
#include "common/social/map/SocialMapInfo.h"

namespace Trelvane::Common
{
    namespace
    {
        void Donate(SocialMapBuildingBiom& spaceport, int times)
        {
            for (int i = 0; i < times; ++i)
                spaceport.LevelUpSpaceport();
        }

        // Sets the fields without calling Check, so nothing has risen or been drawn from the pool
        // yet. The tasks are there already, from the constructor.
        SocialMapBuildingBiom Tower(int level, int strength, int bricks)
        {
            SocialMapBuildingBiom tower(EBiom::One, ESocMapBuilding::Tower1, EParamType{});
            tower.LevelBuilding = level;
            tower.building->CountStrength = strength;
            tower.Brick = bricks;
            return tower;
        }
    }

    TEST(SocialMapBuildingBiomTest, GoldRaisesASpaceportThatIsWhole)
    {
        SocialMapBuildingBiom port(EBiom::Nine, ESocMapBuilding::Spaceport, EParamType{});
        // One short of the ten donations that the first level takes.
        Donate(port, 9);
        port.LevelDownSpaceport(10); // takes nothing of what was given for the first level
        EXPECT_EQ(port.LevelBuilding, 0);
        // This is the tenth, and it would not be enough if the damage above had cost any.
        Donate(port, 1);
        EXPECT_EQ(port.LevelBuilding, 1);
        EXPECT_EQ(port.CountLevel, 0);
        EXPECT_EQ(port.building->CountStrength, 50);
        ASSERT_EQ(port.ListExchangesGold.size(), 1u);
        ASSERT_EQ(port.ListExchangesCrystal.size(), 1u);
        EXPECT_EQ(port.ListExchangesGold[0]->From->Count, 50);
        EXPECT_FALSE(port.ListExchangesGold[0]->From->IsEqual(*port.ListExchangesGold[0]->To));

        // With 48 of 50 points the port is damaged, and even twelve donations do not raise it.
        port.LevelDownSpaceport(2);
        Donate(port, 12);
        EXPECT_EQ(port.LevelBuilding, 1);
        // Back at 50, it rises with the very next donation.
        port.StrenghtUpSpacePort(2);
        Donate(port, 1);
        EXPECT_EQ(port.LevelBuilding, 2);
        EXPECT_EQ(port.CountGold, 8000);

        // The damage costs one level and no more: level 1 begins whole, with 50 of 50 points,
        // which shows as 1.
        port.LevelDownSpaceport(100);
        EXPECT_EQ(port.LevelBuilding, 1);
        EXPECT_EQ(port.building->CountStrength, 50);
        EXPECT_EQ(port.building->Strength, 1);
    }

    TEST(SocialMapBuildingBiomTest, SpaceportOffersRenewOnTime)
    {
        SocialMapBuildingBiom port(EBiom::Nine, ESocMapBuilding::Spaceport, EParamType{});
        Times::Now = 10'000;
        port.LevelBuilding = 2;
        port.CreateExchange(0);
        port.CreateExchange(1);
        // The second offer is dated 2'400 after the present.
        EXPECT_EQ(port.ListExchangesGold[1]->TimeCreate, 12'400);

        // Marks the first offer as one to be renewed.
        port.ListExchangesGoldRemove.push_back(port.ListExchangesGold[0]);
        const auto first = port.ListExchangesGold[0];
        // The first round still leaves the marked offer in place; the second one takes it out and
        // adds a new one at the end, so number 1 moves to the front.
        port.Raund();
        EXPECT_EQ(port.ListExchangesGold[0], first);
        port.Raund();
        ASSERT_EQ(port.ListExchangesGold.size(), 2u);
        EXPECT_EQ(port.ListExchangesGold[0]->Number, 1);
        EXPECT_NE(port.ListExchangesGold[1], first);
        EXPECT_TRUE(port.ListExchangesGoldRemove.empty());
    }

    TEST(SocialMapBuildingBiomTest, TowersShareThePoolOfLevels)
    {
        struct Case
        {
            const char* What;
            int Level, Strength, Bricks, Pull;
            int NewLevel, NewPull;
            float Shown;
        };
        // A rise from level 0 takes 5 bricks and one point, and the one from level 1 takes two
        // points, so a pool of 1 ends at -1: it only has to be above zero beforehand. Where
        // nothing rises, Shown is the strength divided by 100, 200 or 400 for levels 1, 2 and 3:
        // 99 of 100 is 0.99, and 100 of 400 is 0.25.
        for (const auto& c : {Case{"no points left", 0, 0, 5, 0, 0, 0, 1},
                              {"rises", 0, 0, 5, 18, 1, 17, 1},
                              {"one point is enough", 1, 100, 10, 1, 2, -1, 2},
                              {"too weak", 1, 99, 10, 18, 1, 18, 0.99f},
                              {"too few bricks", 2, 200, 19, 18, 2, 18, 1},
                              {"complete and damaged", 3, 100, 0, 18, 3, 18, 0.25f}})
        {
            SocialMapInfo map;
            map.Pull = c.Pull;
            auto tower = Tower(c.Level, c.Strength, c.Bricks);
            tower.Check(map);
            EXPECT_EQ(tower.LevelBuilding, c.NewLevel) << c.What;
            EXPECT_EQ(map.Pull, c.NewPull) << c.What;
            EXPECT_FLOAT_EQ(tower.building->Strength, c.Shown) << c.What;
        }

        SocialMapInfo map;
        auto tower = Tower(3, 400, 0);
        // Leaves 150 of 400 points, and the level holds as long as any are left.
        tower.CountStrengthDown(250, map);
        EXPECT_EQ(tower.LevelBuilding, 3);
        // Takes the last 150. The tower drops to level 2 with that level's full 200 points, and
        // points return to the pool.
        tower.CountStrengthDown(150, map);
        EXPECT_EQ(tower.LevelBuilding, 2);
        EXPECT_EQ(tower.building->CountStrength, 200);
        EXPECT_EQ(map.Pull, 21);
    }

    TEST(SocialMapBuildingBiomTest, ATowersLastRiseLosesNothingThatWasDelivered)
    {
        for (const bool isBegun : {false, true})
        {
            SocialMapInfo map;
            map.Pull = 18;
            auto tower = Tower(2, 200, 20);
            const auto task = tower.ListTask.at(1);
            // Four pieces delivered make the task a begun one; with none it may be replaced.
            task->CurrencyCount = isBegun ? 4 : 0;
            tower.Check(map);
            ASSERT_EQ(tower.LevelBuilding, 3);
            // The tower is complete now, and a further check must not throw away the begun task
            // either.
            tower.Check(map);
            EXPECT_EQ(tower.ListTask.at(1) == task, isBegun);
        }
    }

    TEST(SocialMapBuildingBiomTest, AFinishedTaskEarnsOneFlagAndStaysUntilTheTowerSetsNewOnes)
    {
        // Level 1 can still rise and replaces the finished task, while level 3 is the last one and
        // keeps it.
        for (const int level : {1, 3})
        {
            auto tower = Tower(level, 400, 0);
            const auto done = tower.ListTask.at(0);
            done->Done = done->Selected = true;
            done->PlayerId = "Ann";
            tower.CreateTask();
            EXPECT_EQ(tower.ListTask.at(0) == done, level == 3) << "a complete tower keeps its tasks";
            // On the complete tower the finished task is still in the list, so this second call
            // shows that Ann does not earn another flag for it.
            tower.CreateTask();
            EXPECT_EQ(tower.ListPlayersForFlag, std::vector<std::string>{"Ann"});
            EXPECT_EQ(done->PlayerId, "") << "her person is free";
        }

        SocialMapInfo map;
        map.Pull = 18;
        auto rising = Tower(2, 200, 20);
        const auto last = rising.ListTask.at(0);
        last->Done = last->Selected = true;
        last->PlayerId = "Ann";
        // Here the tower becomes complete with a finished task in its list. The rise has to
        // replace that task and still give Ann her flag.
        rising.Check(map);
        EXPECT_NE(rising.ListTask.at(0), last) << "it would block its place for good";
        EXPECT_EQ(rising.ListPlayersForFlag, std::vector<std::string>{"Ann"});
    }

    TEST(SocialMapBuildingBiomTest, ABegunTaskGoesBackWhenItIsForgotten)
    {
        auto tower = Tower(3, 400, 0);
        const auto begun = tower.ListTask.at(1), untouched = tower.ListTask.at(2);
        begun->Selected = true;
        begun->CurrencyCount = 4;

        EXPECT_TRUE(tower.CreateTask().empty());
        EXPECT_EQ(tower.ListTask.at(1), begun);
        EXPECT_EQ(tower.ListTask.at(2), untouched) << "a complete tower keeps it";
        // With the call above, these make nine in which the begun task is kept; the tenth returns
        // it and puts a new one in its place.
        for (int round = 1; round < 9; ++round)
            EXPECT_TRUE(tower.CreateTask().empty());
        EXPECT_EQ(tower.CreateTask(), std::vector{begun}) << "its pieces go back";
        EXPECT_NE(tower.ListTask.at(1), begun);
    }

    TEST(SocialMapBuildingBiomTest, TowerOffersBonusesForRepair)
    {
        struct Case
        {
            int Strength;
            std::vector<int> Bonuses;
            int Left;
        };
        // At level 2 a tower has 200 points, and every 10 that are missing make one bonus. With
        // 170, three are offered and 17 of the 20 are left. With 0, all 20 are split into thirds
        // of 6, and the last offer takes the remainder: 6, 6, 8. A whole tower offers nothing.
        for (const auto& [strength, bonuses, left] : {Case{170, {1, 1, 1}, 17}, {0, {6, 6, 8}, 0}, {200, {}, 20}})
        {
            auto tower = Tower(2, strength, 0);
            EXPECT_EQ(tower.CreateOffer(EBonus::UniLuck), left);
            std::vector<int> offered;
            for (const auto& offer : tower.ListExchangesGold)
            {
                offered.push_back(offer->From->Count);
                EXPECT_EQ(offer->To->Count, 10 * offer->From->Count);
            }
            EXPECT_EQ(offered, bonuses);
        }
    }
}
