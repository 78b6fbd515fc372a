/*
 * Checks what a player gathers over time: reward levels and medals, the history of goods, the
 * ladder of pyramid rewards, titles and achievements. The classes are tried alone, without a
 * player or a terrain around them. Tables of cases sit close to the thresholds, where an error of
 * one would show.
 */
#include <gtest/gtest.h>

#include "common/HeardLog.h"
#include "common/player/progress/History.h"
#include "common/player/progress/PlayerAchivements.h"
#include "common/player/progress/PlayerRating.h"
#include "common/player/progress/TotalResults.h"
#include "common/player/rewards/Pyramida.h"

namespace Trelvane::Common
{
    TEST(TotalResultsTest, TotalsBecomeRewards)
    {
        // Below the first level the share counts, so 25 of 50 is 0.5. Above it progress is not
        // linear: 70 already gives 2.
        for (const auto& [total, level] : {std::pair(25, 0.5f), {50, 1.0f}, {70, 2.0f}})
            EXPECT_NEAR(TotalResults::GetRewards(total, 50), level, 0.00001f) << total;
        EXPECT_EQ(TotalResults::GetRewardsCost(1), 50);
        EXPECT_NEAR(TotalResults::GetRewardsCost(2), 630.957f, 0.01f);

        TotalResults results;
        results.ApostateLevel = 2;
        // Lvl3 is open at ApostateLevel 2 while the number 3 is not: the name and the number of a
        // level differ.
        EXPECT_TRUE(results.IsApostateLevelOpen(EApostateLevel::Lvl3));
        EXPECT_FALSE(results.IsApostateLevelOpen(3));
        results.AddMedal(EMedal::TargetMain);
        results.AddMedal(EMedal::TargetMain);
        EXPECT_EQ(results.Medals.size(), 1u);
        EXPECT_EQ(results.GetMedal(EMedal::TargetMain)->Count, 2);
    }

    TEST(BaseHistoryTest, TheLatestEntriesComeFirst)
    {
        BaseHistory history;
        auto& log = history.History["CraftArmor"];
        for (const auto& [time, count] : {std::pair(100, 1), {200, -5}, {300, 7}})
        {
            log.emplace_back(0, count);
            log.back().T = time;
        }
        const auto last = history.GetLast(EHistory::CraftArmor, 150);
        ASSERT_EQ(last.size(), 2u);
        EXPECT_EQ(last[0].T, 300);
        // From 150 on there are -5 and 7, but expenses are left out, so the sum is 7. The overload
        // with a condition counts them: 1 - 5 = -4.
        EXPECT_EQ(history.GetSum(EHistory::CraftArmor, 150), 7);
        EXPECT_EQ(history.GetSum(EHistory::CraftArmor, [](const History& entry) { return entry.T < 300; }, 0), -4);
        EXPECT_EQ(history.GetCount(EHistory::CraftMelt, 0), 0);
    }

    TEST(PyramidaTest, TheLadderIsClimbedToItsEnd)
    {
        HeardLog log;
        Pyramida pyramid;
        // A new pyramid has the second row of the table as its next reward, hence the subspan.
        for (const auto& reward : PyramidRewardsList::Rewards().subspan(1))
        {
            EXPECT_EQ(pyramid.GetNextReward(), reward.RewardType);
            pyramid.AddRevard(pyramid.GetNextReward());
        }
        EXPECT_EQ(log.Errors, "");
        EXPECT_EQ(pyramid.GetNextReward(), EBonus::EndPiramida);
        pyramid.AddRevard(EBonus::Heart);
        EXPECT_EQ(pyramid.ToString(), "Kristall Teleport Modules Heart DroneKing Chariot TimeSphere");
    }

    TEST(PlayerRatingTest, TwoHalvesMakeATitle)
    {
        struct Case
        {
            int Lich, Color;
            EZvanie Title;
        };
        for (const auto& c : {Case{8, 2, EZvanie::Medals02}, {16, 16, EZvanie::Medals33}, {0, 3, EZvanie::Medals10}})
            EXPECT_EQ(PlayerRating::GetZvanie(c.Lich, c.Color), c.Title) << c.Lich;
        // The numbers cannot be computed from the digits as 4 * tens + ones: that gives 12 for
        // Medals30, which is 9, though it fits the 15 of Medals33.
        EXPECT_EQ(ToNumber(EZvanie::Medals30), 9);
        EXPECT_EQ(ToNumber(EZvanie::Medals33), 15);

        // Places 0 and 19 lie outside the rewarded range, and 3 and 4 on the two sides of a change
        // of reward.
        const std::pair<int, ECurrency> places[] = {{0, ECurrency::None},
                                                    {3, ECurrency::ChaosRing},
                                                    {4, ECurrency::ChaosComplect},
                                                    {18, ECurrency::ChaosTrigger},
                                                    {19, ECurrency::None}};
        for (const auto& [place, reward] : places)
            EXPECT_EQ(PlayerRating::GetChaos(place), reward) << place;

        RatingParametr days;
        days.Set(10);
        days.Set(4);
        days.Clear();
        days.Add(3);
        // Clear empties the current value but keeps the highest, so 3 stands beside the 10 of the
        // first Set.
        EXPECT_EQ(days.ToString(), "0: 3/10");
    }

    TEST(PlayerAchivementsTest, DeedsReachThreeLevels)
    {
        struct Case
        {
            int Count, Level;
            const char* Text;
        };
        // Levels begin at 50, 500 and 5000. The text runs one ahead of the level and stays at III
        // for level 3.
        for (const auto& c : {Case{49, 0, "I"}, {50, 1, "II"}, {500, 2, "III"}, {4999, 2, "III"}, {5000, 3, "III"}})
        {
            const PlayerAchivement demons{c.Count, EAchivement::DestroyDemons};
            EXPECT_EQ(demons.GetLevel(), c.Level) << c.Count;
            EXPECT_EQ(demons.GetLevelStr(), c.Text) << c.Count;
            EXPECT_EQ(demons.OpenBonus(), c.Level == 3);
        }
        // An unknown kind has no thresholds to reach, so even a huge count stays at level 0.
        EXPECT_EQ((PlayerAchivement{1 << 30, EAchivement(99)}).GetLevel(), 0);
    }

    TEST(PlayerAchivementsTest, TheLastLevelOpensAStartBonus)
    {
        PlayerAchivements deeds;
        deeds.ListAchivements = {
            {5, EAchivement::WinPvp}, {50, EAchivement::SliceWeapons}, {500, EAchivement::FindWeapon}};
        EXPECT_EQ(deeds.GetCountStarCurrency(), 6);
        deeds.ChangeAchivement({499, EAchivement::AidToFriend});
        EXPECT_FALSE(deeds.AddFirstBonus(EAchivement::AidToFriend));
        deeds.ChangeAchivement({500, EAchivement::AidToFriend});
        EXPECT_TRUE(deeds.AddFirstBonus(EAchivement::AidToFriend));
        // A repeated call grants the bonus again, hence the 2 below; a caller that wants it once
        // must call once.
        EXPECT_TRUE(deeds.AddFirstBonus(EAchivement::AidToFriend));
        EXPECT_EQ(deeds.GetCount(EStartMapBonus::ExtraClone), 2);
        EXPECT_FALSE(deeds.AddFirstBonus(EAchivement::Auction));
        deeds.InitAchivement1();
        EXPECT_EQ(deeds.GetCountActivStartBonus(), 1);
        deeds.InitAchivementDebug();
        EXPECT_EQ(deeds.ListAchivements.size(), 36u);
        EXPECT_EQ(deeds.GetCountActivStartBonus(), 1); // new counters begin below their first level
    }
}
