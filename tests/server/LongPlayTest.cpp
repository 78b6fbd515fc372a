/*
 * Plays one location to its end, forges armour with the gold, and checks that the armour survives
 * the landing on the next location, where a day of play must win land.
 */
#include "server/LongPlay.h"

namespace Trelvane::Server
{
    namespace
    {
        class LongPlayTest : public LongPlay
        {
        };
    }

    TEST_F(LongPlayTest, HeFinishesALocationForgesAnArmourAndLandsOnTheNextOne)
    {
        constexpr int patience = 7; // days

        SkipTheStory();
        LiveADay();
        Land({"", ELocation::L5Kovcheg1});
        int days = 0;
        // Days stays below patience only if both the targets and the price were reached in time.
        for (; days < patience && (!Holding().Targets->IsTargetCompleted() || Gold() < ArmorCosts); ++days)
            LiveADay();
        ASSERT_LT(days, patience) << Gold() << " gold, " << Holding().Counters.TerraCount << " lands";
        FinishLocation();
        LearnToForge();
        ForgeArmor();
        const auto armor = Me().Characters[0]->Equipment->Armor->_id;
        Land({"", ELocation::L5Kovcheg2});
        EXPECT_EQ(Me().Characters[0]->Equipment->Armor->_id, armor);
        LiveADay();
        EXPECT_GT(Holding().Counters.TerraCount, 1);
    }
}
