/*
 * Stocks a weapon market, sells copies of its goods, trades weapons into loot boxes and guards the
 * state of a lot. A Market fills its four places when it is built with a number of players, and a
 * static counter carries the rotation of kinds from one market to the next. Exchanges draw on
 * budgets in the market and in the item.
 */
#include "common/player/shop/Market.h"

#include <gtest/gtest.h>

#include "common/equipment/EquipmentFeature.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/Times.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/shop/Lot.h"

namespace Trelvane::Common
{
    TEST(MarketTest, TheKindsOfWeaponsTakeTurns)
    {
        Times::Now = 1000;
        // The stock is a third of the players, kept between 5 and 1000: 17 gives 5, 18 gives 6,
        // and 4000 would give 1333.
        for (const auto& [players, stock] : {std::pair(0, 5), {17, 5}, {18, 6}, {4000, 1000}})
            EXPECT_EQ(Market(players).Items[3].Count, stock) << players;

        // The markets built above have moved the shared counter, so it is set here to make the
        // kinds predictable. Four items take it from 3 to 7.
        Market::Count() = 3;
        const Market market(0);
        EXPECT_EQ(Market::Count(), 7);
        EXPECT_EQ(market.Date, 1000 + 604'800);
        std::string kinds;
        for (const auto& item : market.Items)
            kinds += NameOf(item.Item->Market) + " " + NameOf(item.Item->Rarety) + " ";
        EXPECT_EQ(kinds, "ArmHp Rare FateInverter Rare XP Regular Vision Regular ");
        Times::Now = 0;
    }

    TEST(MarketTest, BuyersGetCopiesForTwoCurrencies)
    {
        const Market market(0);
        const auto weapon = market.Items[2].InitMarketItem();
        EXPECT_NE(weapon->_id, market.Items[2].Item->_id);
        EXPECT_FALSE(weapon->Complects.empty());
        EXPECT_TRUE(market.Items[2].Item->Complects.empty());
        EXPECT_GT(weapon->Price, 90'000);

        auto item = market.Items[1];
        item.Item->Price = 149;
        EXPECT_EQ(item.GetMarketCost().ToString(), "2 Crystal");
        // Index decides the currency: the same price is asked in crystals at place 1 and in gold
        // at place 2.
        item.Index = 2;
        EXPECT_EQ(item.GetMarketCost().ToString(), "149 Gold");
    }

    TEST(MarketTest, AWeaponInABoxIsExchangedWithinTheBudget)
    {
        Market market(0);
        Lootbox box;
        for (const auto rarety : {ERarety::Legend, ERarety::Regular})
        {
            const auto weapon = MakeRef<BaseWeapon>();
            weapon->Rarety = rarety;
            box.Items.emplace_back(weapon, 1);
        }
        // Holding the old weapon keeps it alive, so a new one cannot reuse its address and look
        // unchanged.
        const auto before = box.Items[1].Item;
        market.Items.erase(market.Items.begin(), market.Items.begin() + 3);
        market.ToLoot = 5;
        market.Items[0].ToLoot = 2;
        EXPECT_FALSE(market.TryAddMarketItem(box));
        market.Items[0].ToLoot = 5;
        EXPECT_TRUE(market.TryAddMarketItem(box));
        EXPECT_NE(box.Items[1].Item, before);
        // An exchange takes 3 from both budgets, leaving 2 and 2. That is why 2 was too little
        // before and why the next try fails.
        EXPECT_EQ(market.ToLoot + market.Items[0].ToLoot, 4);
        EXPECT_FALSE(market.TryAddMarketItem(box));
        EXPECT_FALSE(Market().TryAddMarketItem(box));
    }

    TEST(LotTest, ALotHasAnOwnerAndAPrice)
    {
        Times::Now = 1000;
        Lot lot;
        const auto weapon = MakeRef<BaseWeapon>();
        EXPECT_THROW(lot.Put(weapon, "", 5), std::invalid_argument);
        EXPECT_FALSE(lot.Put(weapon, "bob", 0));
        EXPECT_FALSE(lot.Entity);
        EXPECT_TRUE(lot.Put(weapon, "bob", 5));
        EXPECT_FALSE(lot.TryChangePrice(-1));
        EXPECT_EQ(lot.ToString(),
                  "name:BaseWeapon; item id:" + lot._id + "; price:5; owner:bob: publish datetime:1000");

        lot.StartVidacha(false);
        Times::Now = 1599;
        EXPECT_TRUE(lot.IsInVidacha());
        // The 600 seconds run from 1000, and their end no longer belongs to them.
        Times::Now = 1600;
        EXPECT_FALSE(lot.IsInVidacha());
        EXPECT_TRUE(lot.TryChangeState(ELotState::Buyed));
        EXPECT_FALSE(lot.TryChangeState(ELotState::Normal)); // it is sold
        Times::Now = 0;
    }
}
