/*
 * Checks how a list of art bonuses merges, expires and gains slots. Merging and removal go by
 * index, so positions matter: the first six entries are at work and those from index 6 on are
 * storage, which alone expires. Tests fill the list through Add and then edit entries directly to
 * set up times.
 */
#include "common/player/bonuses/ArtBonuses.h"

#include <gtest/gtest.h>

#include "common/equipment/ERarety.h"
#include "common/player/Times.h"
#include "common/player/bonuses/ArtBonusData.h"

namespace Trelvane::Common
{
    class ArtBonusesTest : public testing::Test
    {
    protected:
        void SetUp() override { Times::Now = 1000; }
        void TearDown() override { Times::Now = 0; }

        void Fill(int count, EBonus kind = EBonus::UPact, ERarety rarety = ERarety::Rare)
        {
            for (int i = 0; i < count; ++i)
                set.Add(kind, rarety);
        }

        ArtBonuses set;
    };

    TEST_F(ArtBonusesTest, ThreeNeighboursBecomeABetterOne)
    {
        Fill(1, EBonus::UTightCrystal);
        Fill(3);
        // The mark of 7 shows which entry survives: the merge asked for at index 2 leaves its
        // result at index 0, with the Time of the first of the three.
        set.Bonuses[0].Time = 7;
        const auto& first = set.Bonuses[1].Id == EBonus::UPact ? set.Bonuses[1] : set.Bonuses[0];
        EXPECT_EQ(first.Id, EBonus::UPact);
        ASSERT_TRUE(set.TryCombine(2));
        ASSERT_EQ(set.Bonuses.size(), 2u);
        EXPECT_EQ(set.Bonuses[0].Rarety, ERarety::Epic);
        EXPECT_EQ(set.Bonuses[0].Time, 7);
        EXPECT_EQ(set.Bonuses[0].GetEffectMultipliler(), 4);

        set.Bonuses.clear();
        Fill(3, EBonus::UPact, ERarety::Legend);
        EXPECT_FALSE(set.TryCombine(1));
        for (const int outside : {-1, 3, 99})
        {
            EXPECT_FALSE(set.TryCombine(outside));
            EXPECT_FALSE(set.Remove(outside));
        }
    }

    TEST_F(ArtBonusesTest, NothingCombinesAcrossTheBorder)
    {
        Fill(5, EBonus::UTightCrystal, ERarety::Legend);
        Fill(3);
        // The three equal entries at 5, 6 and 7 straddle the border between work and storage, so
        // they do not merge. A fourth at index 8 makes 6, 7 and 8 a full group in storage, and the
        // answer is its first index.
        for (int i = 5; i < 8; ++i)
            EXPECT_EQ(set.IsCanCombine(i), -1) << i;
        Fill(1);
        EXPECT_EQ(set.IsCanCombine(8), 6);
        EXPECT_EQ(set.IsCanCombine(5), -1);
    }

    TEST_F(ArtBonusesTest, StorageExpires)
    {
        Fill(8);
        // Both times have passed, but entry 2 is at work and stays, while entry 7 lies in storage
        // and goes, leaving seven.
        set.Bonuses[2].Time = set.Bonuses[7].Time = 999;
        EXPECT_TRUE(set.TryChange());
        EXPECT_EQ(set.Bonuses.size(), 7u);
        Times::Now = 1300;
        EXPECT_FALSE(set.TryChange());
        Times::Now = 1301;
        EXPECT_TRUE(set.Remove(0)); // the last one moves up to work before it expires
        EXPECT_EQ(set.Bonuses.size(), 6u);
    }

    TEST_F(ArtBonusesTest, SlotsAreBoughtUpToTheLimit)
    {
        std::vector<int> costs;
        // The price is noted before each attempt, so the list also holds the one asked when TryBuy
        // refuses; it is cut to the first seven for comparison.
        do
            costs.push_back(set.GetBuyCost());
        while (set.TryBuy());
        EXPECT_EQ(set.Limit, 18);
        costs.resize(7);
        EXPECT_EQ(costs, (std::vector{10, 20, 30, 40, 70, 100, 170}));
        Fill(18);
        EXPECT_FALSE(set.Add(EBonus::UPact, ERarety::Rare));
        EXPECT_EQ(ArtBonusData::GetArtBonusProcent(EBonus::UTightCrystal), 10);
    }
}
