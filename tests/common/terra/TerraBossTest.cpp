/*
 * Checks a boss's timing, his bribe and the limits of his progress, on bosses that stand alone
 * without a map.
 */
#include "common/terra/TerraBoss.h"

#include "common/util/CLog.h"

namespace Trelvane::Common
{
    TEST(TerraBossTest, StrongerBossTakesLongerSteps)
    {
        for (const auto& [force, least] : {std::pair{1, 600}, {3, 1080}})
            for (int i = 0; i < 50; ++i)
            {
                TerraBoss boss;
                boss.Force = force;
                boss.SetTimeToAction();
                EXPECT_GE(boss.TimeToAction, least);
                EXPECT_LT(boss.TimeToAction, least + 120);
                EXPECT_GE(boss.Podkup, ECollection::T2Altheorum);
                EXPECT_LE(boss.Podkup, ECollection::T2Spice);
            }
    }

    TEST(TerraBossTest, BribeSetsHimBackToTheStartOfHisStep)
    {
        TerraBoss boss;
        boss.Target = EMainTargetGroup::Save;
        boss.CurTimeToAction = 100;
        boss.TimeToAction = 600;
        EXPECT_EQ(boss.GetTimeToNextEvent(), 8500);
        EXPECT_EQ(boss.GetTimeToPodkup(), 7300);
        for (const auto& [before, after] : {std::pair{20, 15}, {28, 29}})
        {
            // With Save as the target, the bribe moves TargetSave: 20 drops to 15 but 28 becomes
            // 29, so this is no fixed subtraction.
            boss.TargetSave = before;
            boss.DoPodkup();
            EXPECT_EQ(boss.TargetSave, after);
        }
    }

    TEST(TerraBossTest, ProgressStaysInItsBounds)
    {
        TerraBoss boss;
        boss.TargetMain = 80;
        // 80 + 50 is cut to 100, and 100 - 190 is then raised to 0; the value returned is the
        // bounded one.
        EXPECT_EQ(boss.AddProgress(EMainTargetGroup::Main, 50), 100);
        EXPECT_EQ(boss.AddProgress(EMainTargetGroup::Main, -190), 0);
        EXPECT_EQ(boss.AddProgress(EMainTargetGroup::None, 5), 0);
    }
}
