/*
 * Checks how days are spent on unlocks, which prizes are offered next, that nothing is unlocked
 * twice, and how shop features keep values, prices and deadlines. In an unlock entry Form is the
 * number of finished stages and Progress the share done of the next one. Init fills the lists of
 * buildings, allies and drones, so it has to run before an entry is looked up through Get.
 */
#include "common/player/bonuses/PlayerUnlock.h"

#include <gtest/gtest.h>

#include "common/HeardLog.h"
#include "common/player/Times.h"
#include "common/player/progress/PlayerFeatures.h"

namespace Trelvane::Common
{
    TEST(PlayerUnlockTest, DaysPayForProgress)
    {
        PlayerUnlock unlock;
        unlock.Init();
        const AnyItem turret(EBuilding::DTurret, 0);
        // Half of the first stage is done, so finishing it takes 5 days, and 30 become 25. With no
        // days at all the call returns null. The second stage then costs the full 15.
        unlock.Builds.Get(EBuilding::DTurret)->Progress = 0.5f;
        EXPECT_FALSE(unlock.AddDaysToProgress(turret));
        unlock.Days = 30;
        ASSERT_TRUE(unlock.AddDaysToProgress(turret));
        EXPECT_EQ(unlock.Days, 25);
        EXPECT_EQ(unlock.NextNeed, 15);
        const auto* done = unlock.AddDaysToProgress(turret);
        ASSERT_TRUE(done);
        EXPECT_EQ(done->Form, 2);
        EXPECT_EQ(unlock.Days, 10);
        EXPECT_EQ(unlock.NextNeed, 23);

        // Seven days do not finish the stage, so null comes back, yet they are spent and kept as
        // progress on the entry. A null result therefore does not mean that Days is unchanged.
        unlock.Days = 7;
        EXPECT_FALSE(unlock.AddDaysToProgress({ECurrency::DronRed, 0}));
        EXPECT_EQ(unlock.Days, 0); // all that was spent is taken
        EXPECT_EQ(unlock.Drons.Get(ECurrency::DronRed)->ToAnyItem().Count, 30);
        EXPECT_FALSE(unlock.AddDaysToProgress({EMob::Geox, 0}));
    }

    TEST(PlayerUnlockTest, PrizesBeginWithTheFirstOfEachKind)
    {
        PlayerUnlock unlock;
        unlock.Init();
        // One prize is offered per kind, with the building first and the drone last.
        auto prizes = unlock.GetNextPrizes();
        ASSERT_EQ(prizes.size(), 3u);
        EXPECT_EQ(prizes[0], unlock.Builds.Get(EBuilding::DTurret));
        EXPECT_EQ(prizes[2], unlock.Drons.Get(ECurrency::DronRed));
        // Form 2 is the last stage. With every ally finished that kind drops out, leaving two
        // prizes, and the finished turret gives way to another building.
        for (auto& ally : unlock.Allies.Progress)
            ally.Form = 2;
        unlock.Builds.Get(EBuilding::DTurret)->Form = 2;
        prizes = unlock.GetNextPrizes();
        ASSERT_EQ(prizes.size(), 2u);
        EXPECT_NE(prizes[0], unlock.Builds.Get(EBuilding::DTurret));

        auto& dron = *unlock.Drons.Get(ECurrency::DronRed);
        dron.Form = 1;
        dron.Progress = 0.4f;
        // Stages up to Form count as full, the one after it shows Progress, and later ones are 0.
        EXPECT_EQ(dron.GetProgress(1), 1);
        EXPECT_EQ(dron.GetProgress(2), 0.4f);
        EXPECT_EQ(dron.GetProgress(3), 0);
        EXPECT_EQ(unlock.GetProgress(&dron), &dron);
    }

    TEST(PlayerUnlockTest, NothingIsUnlockedTwice)
    {
        HeardLog log;
        PlayerUnlock unlock;
        unlock.AddHero(EMob::Geox);
        // A repeated unlock is logged as an error and leaves the list as it was, so one hero and
        // one skin remain.
        unlock.AddHero(EMob::Geox);
        unlock.AddSkin(EBuilding::DTurret);
        unlock.AddSkin(EBuilding::DTurret);
        EXPECT_EQ(unlock.Heroes.size() + unlock.Skins.size(), 2u);
        EXPECT_EQ(log.Errors, "Try add existing hero: Geox\nEVictoryPrizeType.Building: DTurret exist in DTurret\n");
    }

    TEST(PlayerFeaturesTest, FeaturesHaveDefaultsAndPrices)
    {
        PlayerFeatures features;
        // A feature without an entry still has its default value. The price follows what was
        // added: 100 for the first slot and 200 for the second.
        EXPECT_EQ(features.GetFeatureValue(EShopItem::HeroSlots), 2);
        EXPECT_EQ(features.GetFeatureCost(EShopItem::HeroSlots).ToString(), "100 Crystal");
        features.AddFeature(EShopItem::HeroSlots, 1);
        EXPECT_EQ(features.GetFeatureCost(EShopItem::HeroSlots).Ammount, 200);
        EXPECT_EQ(features.GetFeatureCost(EShopItem::LandingAegis).Ammount, 3000);
        EXPECT_FALSE(features.HasFeature(EShopItem::LandingAegis));
    }

    TEST(PlayerFeaturesTest, SomeFeaturesAreDeadlines)
    {
        Times::Now = Times::ToGlobalSecond(DateTime::Of(2024, 12, 30, 15));
        PlayerFeatures features;
        // A deadline that was never set counts as past.
        EXPECT_TRUE(features.IsFeatureTimeoutFinishedTime(EShopItem::StarterPack));
        // This refers to the stored entry, so the later calls for StarterPack show through it.
        auto& pack = features.SetFeatureTimeoutTime(EShopItem::StarterPack, 10);
        EXPECT_FALSE(features.IsFeatureTimeoutFinishedTime(EShopItem::StarterPack));
        // The later of two moments wins. The new month is 33 hours, or 118'800 seconds, away: 3600
        // seconds would end before it, so 1 January is taken, while 200'000 reach beyond it and
        // are kept.
        features.SetTimeInNextMonth(EShopItem::StarterPack, 3600);
        EXPECT_EQ(pack.Value, Times::ToGlobalSecond(DateTime::Of(2025, 1, 1)));
        features.SetTimeInNextMonth(EShopItem::StarterPack, 200'000);
        EXPECT_EQ(pack.Value, Times::Now + 200'000);
        pack.SetZavtra();
        EXPECT_EQ(pack.Time, Times::ToGlobalSecond(DateTime::Of(2024, 12, 31)));
        // There is no fixture here to restore the clock, so the test does it itself.
        Times::Now = 0;
    }
}
