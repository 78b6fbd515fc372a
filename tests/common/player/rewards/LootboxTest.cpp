/*
 * Works out what a loot box is worth, which prizes can be taken from it, when it opens and what it
 * may contain, and sums up the coins of a battle. The box derives its amounts from its current
 * fields on each call, so the tests change a field and ask again. Times::Now is a static clock
 * that the tests set by hand and put back to 0.
 */
#include "common/player/rewards/Lootbox.h"

#include <gtest/gtest.h>

#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/rewards/BattleResult.h"
#include "common/player/rewards/VictoryResults.h"

namespace Trelvane::Common
{
    TEST(LootboxTest, CoinsRaiseTheMoneyAndLowerThePrices)
    {
        Lootbox box;
        box.FarmedCP = 200;
        box.GoldCoins = 5;
        // Five gold coins add 30%: 200 * 1.3 = 260. The argument is taken off the points first, so
        // 200 leaves nothing to raise.
        EXPECT_EQ(box.GetPrizeMoney(0), 260);
        EXPECT_EQ(box.GetPrizeMoney(200), 0);
        EXPECT_EQ(box.GetGoldWithoutLoot(), 260);
        EXPECT_EQ(box.GetGoldCoinsBonusText() + box.GetBlackCoinsBonusText(), "+30%0%");

        box.FarmedCP = 140;
        box.BlackCoins = 10;
        // Ten black coins take 30% off the price, so 140 points buy what costs 140 / 0.7 = 200.
        // The gold coins still in the box have no part in it.
        EXPECT_EQ(box.GetPrizeItemMoneyWithDiscount(), 200);
        // At 3% a coin, 33 coins leave 1% of the price and 34 would push it below zero. The factor
        // must stay positive, since it serves as a divisor.
        for (const int coins : {33, 34, 1000})
        {
            box.BlackCoins = coins;
            EXPECT_GT(box.GetBlackCoinsDiscount(), 0) << coins;
        }
        // Each full hundred of points adds 10 to the cost, which never falls below 50: 599 counts
        // as five hundreds.
        for (const auto& [points, cost] : {std::pair(0, 50), {599, 50}, {600, 60}, {1500, 150}})
        {
            box.FarmedCP = points;
            EXPECT_EQ(box.GetAwardPointsForBuy(), cost);
        }
    }

    TEST(LootboxTest, PrizesArePaidWithThePointsOfTheBox)
    {
        Lootbox box;
        box.AdditionAwardPoints = 250;
        for (int id = 1; id <= 5; ++id)
        {
            auto& prize = box.Items.emplace_back(ECurrency::Crystal, 2); // 100 points
            prize.PrizeId = id;
        }
        box.Items[2].Selected = box.Items[3].Selected = EPrizeSelection::One;
        box.Items[4].Selected = EPrizeSelection::Blocked;
        struct Case
        {
            std::vector<int> Ids;
            // Empty means that the choice is refused, whereas 0 is the valid price of choosing
            // nothing.
            std::optional<int> Spent;
        };
        // Three prizes cost 300 and exceed the 250 points. The pair 3 and 4 would be affordable,
        // but only one prize marked One may be taken.
        const Case cases[] = {{{}, 0},      {{1, 2}, 200}, {{1, 4}, 200}, {{1, 2, 3}, {}},
                              {{1, 1}, {}}, {{3, 4}, {}},  {{5}, {}},     {{7}, {}}};
        for (const auto& c : cases)
            EXPECT_EQ(box.GetSpentAP(c.Ids), c.Spent) << testing::PrintToString(c.Ids);
        box.SetAPToItemsCost();
        EXPECT_EQ(box.GetAwardPoints(), 1250);
    }

    TEST(LootboxTest, ClosedBoxesDelayTheNextOne)
    {
        Times::Now = 100'000;
        Player player;
        player.Lootboxes = 4;
        player.LootboxesOpen = 1;
        Lootbox box;
        box.ServerInit(player);
        EXPECT_EQ(box.Date, 100'540);
        box.Luck = ERarety::Legend;
        // Three of the four boxes are closed. Two count at the Regular rate and this one at the
        // rate of its own Luck.
        EXPECT_EQ(box.GetOpenTime(), 100'540 + 2 * Times::GetBoxOpenRateTime(ERarety::Regular) +
                                         Times::GetBoxOpenRateTime(ERarety::Legend));
        box.Type = ELootboxType::Quest;
        EXPECT_EQ(box.GetOpenTime(), 0);

        player.Results.Buildings = 70; // two per cent
        player.Bonuses.Activate(EBonus::ProgressAP, nullptr, 0);
        box.FarmedCP = 1000;
        // The two bonuses multiply: 1000 * (1.02 * 1.5 - 1) = 530, where adding them would give
        // 520.
        EXPECT_NEAR(box.GetApBonuses(player), 530, 0.1);
        Times::Now = 0;
    }

    TEST(LootboxTest, TellsWhatMayBeInside)
    {
        Lootbox box;
        box.Items.emplace_back(ECurrency::Gold, 1);
        EXPECT_EQ(box.GetLootInfo().size(), 4u);
        box.Type = ELootboxType::Mission;
        EXPECT_EQ(box.GetLootInfo().back(), "Усилитель");
        box.Items.resize(3, box.Items[0]);
        EXPECT_EQ(box.GetLootInfo().size(), 3u);
        const auto sample = Lootbox::GetOpros();
        EXPECT_TRUE(sample->Items[0].IsSelected());
        EXPECT_EQ(sample->Items[0].Item->Name, "Gladiator");
    }

    TEST(BattleResultTest, CountsWhatTheBattleBrings)
    {
        BattleResult result;
        result.CollectedCP = 100;
        result.Add({{EBattleSkill::Gold, 5}, {EBattleSkill::Luck, 7}, {EBattleSkill::AP, 5}});
        EXPECT_EQ(result.GetGoldWithoutLoot(), 200);
        EXPECT_EQ(VictoryResultsInt{.Luck = result.Luck}.ToVictoryResults().Luck, ERarety::Legend);
        result.Clear();
        // Clear must drop CollectedCP as well as the coins, or the 100 points would still be worth
        // money.
        EXPECT_EQ(result.GetGoldWithoutLoot(), 0);
    }
}
