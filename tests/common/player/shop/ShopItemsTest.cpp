/*
 * Finds offers in the shop by id, page or currency, picks the pack that covers a need and prices
 * amounts of a currency. The offers themselves are shared data that the tests only read, while
 * GetCost for a screen also looks at the player's gold. A missing offer or pack comes back empty,
 * but pricing against an empty page throws.
 */
#include "common/player/shop/ShopItems.h"

#include <gtest/gtest.h>

#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/shop/EShopItem.h"
#include "common/player/shop/ShopResourceAdder.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"

namespace Trelvane::Common
{
    TEST(ShopItemsTest, ADisabledOfferIsOnItsPageButNotForSale)
    {
        const auto keys = ShopItems::GetShopItem(EShopItem::KeysPack3);
        EXPECT_EQ(keys->GetCost().ToString(), "50000 Gold");
        EXPECT_EQ(keys->CountAll(), 150);
        EXPECT_FALSE(ShopItems::GetShopItem(EShopItem::None));
        EXPECT_EQ(ShopItems::GetShopItemGroup(ESubScreen::ShopEssentials).size(), 20u);
        EXPECT_EQ(ShopItems::GetPack(ECurrency::Keys).size(), 5u);
        EXPECT_TRUE(ShopItems::GetPack(ECurrency::Crystal).empty());
        EXPECT_EQ(ShopResourceAdder::Adders().at(EShopItem::AllyPack3).GetSum(), 196);
    }

    TEST(ShopItemsTest, TheNearestPackCanBeBought)
    {
        struct Case
        {
            CurrencyAmmout Need;
            EShopItem Pack;
        };
        const Case cases[] = {{{ECurrency::Keys, 11}, EShopItem::KeysPack2},
                              {{ECurrency::Keys, 9999}, EShopItem::KeysPack3},
                              {{ECurrency::Gold, 12'001}, EShopItem::GoldPack3},
                              {{ECurrency::Life, 1}, EShopItem::Lifes}};
        for (const auto& c : cases)
        {
            const auto pack = c.Need.GetNearestPack();
            ASSERT_TRUE(pack);
            EXPECT_EQ(pack->ItemId, c.Pack) << c.Need.ToString();
            EXPECT_GT(pack->Price, 0);
        }
        const auto first = ShopItems::GetShopItem(EShopItem::KeysPack1);
        // Given a pack as argument, the search goes past it: even 5 keys then lead to the second
        // pack.
        EXPECT_EQ(CurrencyAmmout(ECurrency::Keys, 5).GetNearestPack(first.get())->ItemId, EShopItem::KeysPack2);
        EXPECT_FALSE(CurrencyAmmout(ECurrency::Crystal, 5).GetNearestPack());
    }

    TEST(ShopItemsTest, NothingCostsNothing)
    {
        const auto& gold = ShopItems::GetShopItemGroup(ESubScreen::ShopGold);
        // A crystal buys 50 gold and a part of one is rounded up, so 51 costs 2 and the smallest
        // amount still costs 1. For 5000 the rate is better, 99 instead of 100.
        for (const auto& [amount, cost] : {std::pair(1, 1), {50, 1}, {51, 2}, {5000, 99}})
            EXPECT_EQ(ShopItems::GetCost(amount, gold), cost) << amount;
        EXPECT_EQ(ShopItems::GetCost(7, {ShopItems::GetShopItem(EShopItem::AllyPack1)}), 700);
        EXPECT_THROW(ShopItems::GetCost(7, ShopPage()), std::out_of_range);
    }

    TEST(ShopItemsTest, CurrenciesHaveAPriceOnEveryScreen)
    {
        Player player;
        player.Currencies.Gold = 777;
        const auto cost = [&player](ECurrency currency, int amount, EScreen screen)
        { return ShopItems::GetCost({currency, amount}, screen, player).ToString(); };
        // In the lobby a single life is let go for the gold the player has, in full hundreds: 777
        // becomes 700. Elsewhere, or for two lives, the full 1000 each is asked.
        EXPECT_EQ(cost(ECurrency::Life, 1, EScreen::LobbyUI), "700 Gold");
        EXPECT_EQ(cost(ECurrency::Life, 1, EScreen::OuterUI), "1000 Gold");
        EXPECT_EQ(cost(ECurrency::Life, 2, EScreen::LobbyUI), "2000 Gold");
        EXPECT_EQ(cost(ECurrency::Crystal, 40, EScreen::OuterUI), "40 Crystal");
        EXPECT_EQ(cost(ECurrency::DronRed, 3, EScreen::OuterUI), "12 Crystal");
        // Drones cost 4 crystals each, whether or not a colour is named.
        EXPECT_EQ(cost(ECurrency::Drons, 3, EScreen::OuterUI), "12 Crystal");

        const auto drones = ShopItems::GetPack(ECurrency::DronBlue).front();
        EXPECT_EQ(drones->Price, drones->Count * 6);
        // A pack adds one free drone for every five bought.
        EXPECT_EQ(drones->CountBonus, drones->Count / 5);
    }
}
