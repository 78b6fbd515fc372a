/*
 * Checks a player's stock of bonuses, those that are running, the crystals that are banked later
 * and the price tables behind them. Tests write the lists directly to put entries just before and
 * just after a boundary, with the clock fixed at 100'000. For some kinds Stop is a moment in time
 * and for others a small count, and both activation and clean-up must tell them apart.
 */
#include "common/player/bonuses/PlayerBonuses.h"

#include <gtest/gtest.h>

#include "common/HeardLog.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/Times.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusUnlockData.h"
#include "common/player/heroes/Character.h"

namespace Trelvane::Common
{
    class PlayerBonusesTest : public testing::Test
    {
    protected:
        void SetUp() override { Times::Now = 100'000; }
        void TearDown() override { Times::Now = 0; }

        PlayerBonuses bonuses;
    };

    TEST_F(PlayerBonusesTest, ARunningBonusIsProlonged)
    {
        // A running bonus is prolonged from its end, giving 100 + 3600. One that ended 50 seconds
        // ago starts afresh from now, so the lost seconds are not charged to the player.
        bonuses.ActiveBonuses = {{EBonus::UskorBox, Times::Now + 100}, {EBonus::UskorGold, Times::Now - 50}};
        EXPECT_EQ(bonuses.Activate(EBonus::UskorBox, nullptr, 3600).Stop, Times::Now + 3700);
        EXPECT_EQ(bonuses.Activate(EBonus::UskorGold, nullptr, 3600).Stop, Times::Now + 3600);
        bonuses.Activate(EBonus::ProgressAP, nullptr, 3600);
        // Here Stop is a count and the duration plays no part: two activations of ProgressAP add
        // up to 4.
        EXPECT_EQ(bonuses.Activate(EBonus::ProgressAP, nullptr, 3600).Stop, 4);
        EXPECT_EQ(bonuses.Activate(EBonus::PLoyalistsForce, nullptr, 3600).Stop, 1);

        Character hero;
        hero.CombatProfile->Common.Extension.P = 100;
        hero.CombatProfile->Common.Extension.V = 50;
        // The hero's values lengthen the bonus by half: 3600 * 1.5 = 5400.
        EXPECT_EQ(bonuses.Activate(EBonus::UskorTask, &hero, 3600).Stop, Times::Now + 5400);
    }

    TEST_F(PlayerBonusesTest, WhatIsOverGoes)
    {
        bonuses.ActiveBonuses = {{EBonus::UskorBox, Times::Now},
                                 {EBonus::UskorGold, Times::Now - 1},
                                 {EBonus::ProgressAP, 1},
                                 {EBonus::PLoyalistsForce, 0}};
        // The 1 of ProgressAP lies far below the clock, so comparing it with Times::Now as if it
        // were a moment would wrongly drop it.
        bonuses.RemoveOld();
        EXPECT_EQ(bonuses.ActiveBonuses.size(), 2u);
        EXPECT_FALSE(bonuses.IsActive(EBonus::UskorBox)); // ends in this second
        EXPECT_TRUE(bonuses.GetActiveBonus(EBonus::ProgressAP));
    }

    TEST_F(PlayerBonusesTest, AnUnlockIsPaidWholeOrNotAtAll)
    {
        const BonusCostUnlock cost{EBonus::UPact, EBonus::UBiosensor, 5, 7};
        bonuses.Add(EBonus::UPact, 5);
        bonuses.Add(EBonus::UBiosensor, 6);
        // There are enough UPact but one UBiosensor too few. Both amounts have to be checked
        // before either is taken, or the five UPact would be gone for nothing.
        EXPECT_FALSE(bonuses.TryBuyByBonus(cost));
        EXPECT_EQ(bonuses.Count(EBonus::UPact), 5);
        // Change sets the count to 8 and returns the difference from the old 6. The payment then
        // leaves 0 and 1, and Remove0 clears away the empty entry.
        EXPECT_EQ(bonuses.Change(PlayerBonus{EBonus::UBiosensor, 8}), 2);
        EXPECT_TRUE(bonuses.TryBuyByBonus(cost));
        bonuses.Remove0();
        ASSERT_EQ(bonuses.Bonuses.size(), 1u);
        EXPECT_EQ(bonuses.Bonuses[0].Count, 1);

        bonuses.Add(EBonus::UPact, 11);
        // With the same kind on both sides the need is 5 + 7 = 12. Eleven would pass each check
        // taken alone, so the two amounts must be added up.
        EXPECT_FALSE(bonuses.TryBuyByBonus({EBonus::UPact, EBonus::UPact, 5, 7}));
        EXPECT_EQ(bonuses.Count(EBonus::UPact), 11);
    }

    TEST_F(PlayerBonusesTest, CrystalsAreBankedAfterADay)
    {
        bonuses.BonusDop = {{EBonus::Crystals1, 2, 0, 1000}};
        Times::Now = 2000;
        // Adding to a pile averages the times by amount: (2 * 1000 + 2 * 2000) / 4 = 1500.
        EXPECT_EQ(bonuses.AddCrystallit(EBonus::Crystals1, 2).Time, 1500);
        EXPECT_EQ(bonuses.BonusDop[0].Now, 4);

        Times::Now = 100'000;
        // At 100'000 the first pile is exactly 86'400 seconds old and is banked, while the second
        // lacks one second. The banked 4 join the 1 already there. A new terra then pays out 5 + 3
        // = 8 whatever the age, and the ZBox entry stays.
        bonuses.BonusDop = {
            {EBonus::Crystals1, 4, 1, 13'600}, {EBonus::Crystals2, 3, 0, 13'601}, {EBonus::ZBox, 9, 0, 0}};
        EXPECT_EQ(bonuses.DropCristallitsDay(), 4);
        EXPECT_EQ(bonuses.DropCristallitsNewTerra(), 8);
        EXPECT_EQ(bonuses.Count(EBonus::Crystals1), 5);
        EXPECT_EQ(bonuses.BonusDop.size(), 1u);
    }

    TEST_F(PlayerBonusesTest, RandomItemsAreWorthTheirPrice)
    {
        // The items are drawn at random, hence the many rounds. A price above 30 divides to 0,
        // which is why the count is raised to at least 1.
        for (int i = 0; i < 200; ++i)
        {
            const auto item = BonusList::GetBonusItem(100, 0, 30, 31);
            const int price = BonusData::Type(item.GetBonus()).Summ;
            EXPECT_EQ(item.Count, std::max(1, 30 / price)) << item.SubType;
            EXPECT_EQ(std::ranges::count(BonusList::PackBonusesTaer3(), BonusList::GetBonus(0, 0)), 1);
        }
    }

    TEST(BonusDataTest, AKindWithoutARowHasTheDefaultPrice)
    {
        HeardLog log;
        const auto& box = BonusData::Type(EBonus::ZBox);
        EXPECT_EQ(box.Group, EBonusGroup::Build);
        EXPECT_EQ(box.Summ, 1000);
        // The log has to be checked before the next lookup, because UStasisSets falls back to the
        // default price and leaves a warning.
        EXPECT_EQ(log.Warnings, "");
        EXPECT_EQ(BonusData::Type(EBonus::UStasisSets).Summ, 10);
        EXPECT_NE(log.Warnings, "");
        EXPECT_EQ(BonusData::LocationPrises().size(), 53u);
        EXPECT_EQ(BonusData::LocationPrises().back(), EBonus::UStasisSets);
        EXPECT_TRUE(BonusUnlockData::GetBonusCostUnlock(EMob::AllyDroidX1).IsRealised);
        EXPECT_EQ(BonusUnlockData::GetBonusCostUnlock(EMob::Geox).Sum1, 0);
    }
}
