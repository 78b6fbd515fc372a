/*
 * Checks who is blamed for a fall: the enemy who did the last harm, nobody once the hero's
 * vitality is spent, or the killer who is passed in.
 */
#include "client/battle/hero/LastHarm.h"

#include "client/battle/Arena.h"

namespace Trelvane::Client
{
    using LastHarmTest = Arena;

    TEST_F(LastHarmTest, AFallIsNobodysWhenHisStrengthRanOut)
    {
        const auto& hero = *PutHero({}).Person;
        const auto& enemy = PutMob(EMob::BugTank, EFraction::Enemy, {0, 0, 3});
        LastHarm::By(enemy);
        LastHarm::OnFall(nullptr); // as by a trap
        const auto name = LastHarm::OfFall();
        EXPECT_FALSE(name.empty());

        // Taking off the maximum leaves nothing, whatever he had before.
        hero.Vitality->Add(-PersonEnergy::Max);
        LastHarm::OnFall(nullptr);
        EXPECT_EQ(LastHarm::OfFall(), "");
        LastHarm::OnFall(&enemy);
        EXPECT_EQ(LastHarm::OfFall(), name);
    }
}
