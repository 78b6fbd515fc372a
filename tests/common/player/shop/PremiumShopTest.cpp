/*
 * Builds a player's daily offer of two bonuses and reads the table from which such bonuses are
 * chosen. GenerateItems sets the cost, the items and the time of the next change; TryGenerateItems
 * does so again only once that time has passed. PremiumShopData is looked up by four groups and a
 * style, and reports bad rows and lookups to the log, which HeardLog collects.
 */
#include "common/player/shop/PremiumShop.h"

#include <gtest/gtest.h>

#include "common/HeardLog.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/heroes/PlayerArchetype.h"
#include "common/player/shop/PremiumShopData.h"

namespace Trelvane::Common
{
    class PremiumShopTest : public testing::Test
    {
    protected:
        void SetUp() override { Times::Now = 100'000; }
        void TearDown() override { Times::Now = 0; }

        Player player;
        PlayerArchetype archetype;
        PremiumShop shop;
    };

    TEST_F(PremiumShopTest, AnOfferIsWorthItsPriceAndLastsUntilMidnight)
    {
        for (const auto& [monetary, cost] : {std::pair(0, 30), {220, 100}})
        {
            archetype.Monetary = monetary;
            shop.GenerateItems(player, &archetype);
            EXPECT_EQ(shop.Cost, cost);
            ASSERT_EQ(shop.Items.size(), 2u);
            for (const auto& item : shop.Items)
            {
                EXPECT_GE(item.Count, 1);
                const int worth = item.Count * BonusData::Type(item.GetBonus()).Summ;
                // The items of one kind may be worth up to three and a half times the price, 105
                // at a cost of 30. A single bonus may exceed that, because the count cannot go
                // below 1.
                EXPECT_TRUE(worth <= cost * 7 / 2 || item.Count == 1) << item.Count;
            }
        }
        // Day one began at 86,400, so the next midnight is 2 * 86,400.
        EXPECT_EQ(shop.Next, 172'800);
        // One item is removed as a mark: if two are there again, the offer was made anew. At Next
        // itself the old offer still stands, and a second later it is replaced.
        shop.Items.resize(1);
        Times::Now = shop.Next;
        shop.TryGenerateItems(player, &archetype);
        EXPECT_EQ(shop.Items.size(), 1u);
        ++Times::Now;
        shop.TryGenerateItems(player, &archetype);
        EXPECT_EQ(shop.Items.size(), 2u);
    }

    TEST_F(PremiumShopTest, ThereIsAnOfferWithoutAnArchetype)
    {
        HeardLog log;
        shop.GenerateItems(player, nullptr);
        EXPECT_EQ(shop.Cost, 50);
        EXPECT_EQ(shop.Items.size(), 2u);
        EXPECT_NE(log.Errors, "");
    }

    TEST(PremiumShopDataTest, StylesOfCraftGoByCraftSkill)
    {
        HeardLog log;
        PremiumShopData data;
        data.Parse("craft\tcombat\tactivity\tstanding\tsharp\twarrior\n"
                   "1;2;3;4;HealBox;ZBox,Nonsense\n"
                   "6;1;1;1;HealBox\n"
                   "1;1;1;1;HealBox;HealBox;HealBox\n"
                   "1;1;1;1\n");
        // Get takes standing, activity, combat and craft, the reverse of the columns, and counts
        // from 0 where the table counts from 1. So the row 1;2;3;4 is found as 3, 2, 1, 0. The
        // unknown name is not dropped: PackArmor takes its place.
        EXPECT_EQ(*data.Get(3, 2, 1, 0, "warrior"), (std::vector{EBonus::ZBox, EBonus::PackArmor}));
        EXPECT_EQ(data.Get(3, 2, 1, 0, "sharp")->front(), EBonus::HealBox);
        EXPECT_FALSE(data.Get(3, 2, 0, 1, "sharp"));
        EXPECT_FALSE(data.Get(0, 0, 0, 0, "warrior"));
        EXPECT_NE(log.Errors.find("ParseShop: Nonsense not bonus\n"), std::string::npos);
        EXPECT_EQ(std::ranges::count(log.Errors, '\n'), 3);
        // The result does not matter here. Group 5 lies past the last one, 4, and must add one
        // line to the log.
        data.Get(0, 0, 5, 0, "warrior");
        EXPECT_EQ(std::ranges::count(log.Errors, '\n'), 4);
    }

    TEST(PremiumShopDataTest, TheGameOffersEverySegmentSomethingForEveryStyle)
    {
        HeardLog log;
        const auto& data = PremiumShopData::I();
        std::vector<std::string> styles{"sharp", "bestseller"};
        for (const auto style : ValuesOf<EArchetype>())
            styles.push_back(NameOf(style));
        for (int segment = 0; segment < 125; ++segment)
            for (const auto& style : styles)
            {
                // Both skills get the same group, so a style finds its row whether it goes by
                // combat or by craft. That leaves 5 * 5 * 5 segments.
                const int skill = segment % 5;
                const auto* bonuses = data.Get(segment / 25, segment / 5 % 5, skill, skill, style);
                ASSERT_TRUE(bonuses) << segment << style;
                for (const auto bonus : *bonuses)
                    EXPECT_EQ(BonusData::Type(bonus).Currency, ECurrency::Crystal) << NameOf(bonus);
            }
        EXPECT_EQ(log.Errors + log.Warnings, "");
    }
}
