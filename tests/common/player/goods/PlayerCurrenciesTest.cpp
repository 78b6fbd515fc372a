/*
 * Exercises the wallet and the gold day. AddMoney is the common way in for gold, crystals, drones,
 * keys and lives, but each keeps its own rule for running short: some stop at zero, while drones
 * are paid in other colours. Lives and the gold day depend on Times::Now, a global clock that the
 * fixture sets before each test and puts back to zero afterwards.
 */
#include "common/player/goods/PlayerCurrencies.h"

#include <gtest/gtest.h>

#include "common/HeardLog.h"
#include "common/player/Player.h"
#include "common/player/Times.h"

namespace Trelvane::Common
{
    class PlayerCurrenciesTest : public testing::Test
    {
    protected:
        void SetUp() override { Times::Now = 100'000; }
        void TearDown() override { Times::Now = 0; }

        void SetDrones(int yellow, int red, int blue)
        {
            wallet.DronYellow = yellow;
            wallet.DronRed = red;
            wallet.DronBlue = blue;
        }
        std::vector<int> GetDrones() const { return {wallet.DronYellow, wallet.DronRed, wallet.DronBlue}; }

        PlayerCurrencies wallet;
    };

    TEST_F(PlayerCurrenciesTest, NobodyOwesMoneyNorLosesItByHavingMuch)
    {
        wallet.Gold = 200;
        wallet.AddMoney(ECurrency::Gold, -500);
        EXPECT_EQ(wallet.Gold, 0);
        wallet.Gold = 2'000'000'000;
        wallet.AddMoney(ECurrency::Gold, 2'000'000'000);
        // The sum of 4'000'000'000 does not fit into an int, so the balance stops at the largest
        // value instead of turning negative.
        EXPECT_EQ(wallet.Gold, 2'147'483'647);

        wallet.Crystals = 150;
        wallet.AddMoney(ECurrency::Crystal, -100);
        EXPECT_EQ(wallet.Crystals, 50);
        EXPECT_EQ(wallet.SpentCrystals, 100);
        EXPECT_EQ(wallet.GetMoney(ECurrency::Like), 2);
    }

    TEST_F(PlayerCurrenciesTest, DronesOfOneColourArePaidInOthers)
    {
        struct Case
        {
            std::vector<int> Held;
            ECurrency Colour;
            int Worth; // in that colour
            std::vector<int> AfterOne;
        };
        // Amounts stand in the order yellow, red, blue. A drone of the asked colour goes first:
        // {1, 3, 1} pays red with a red. Without one, others stand in, and a red then costs four
        // yellow.
        const Case cases[] = {
            {{0, 1, 0}, ECurrency::DronYellow, 1, {0, 0, 0}}, {{0, 0, 1}, ECurrency::DronYellow, 1, {0, 0, 0}},
            {{4, 0, 0}, ECurrency::DronRed, 1, {0, 0, 0}},    {{1, 3, 1}, ECurrency::DronRed, 4, {1, 2, 1}},
            {{3, 3, 3}, ECurrency::DronBlue, 4, {3, 3, 2}},   {{1, 1, 2}, ECurrency::DronYellow, 5, {0, 1, 2}},
        };
        for (const auto& c : cases)
        {
            SetDrones(c.Held[0], c.Held[1], c.Held[2]);
            EXPECT_EQ(wallet.GetFloatMoney(c.Colour), c.Worth) << testing::PrintToString(c.Held);
            wallet.AddMoney(c.Colour, -1);
            EXPECT_EQ(GetDrones(), c.AfterOne) << testing::PrintToString(c.Held);
        }

        SetDrones(2, 2, 2);
        wallet.AddMoney(ECurrency::Drons, -5);
        // Drones of no stated colour are taken yellow first, then red, then blue: 2 + 2 + 1 = 5.
        EXPECT_EQ(GetDrones(), (std::vector{0, 0, 1}));
        wallet.AddMoney(ECurrency::Drons, 5);
        EXPECT_EQ(wallet.GetMoney(ECurrency::Drons), 6);
    }

    TEST_F(PlayerCurrenciesTest, SpecialCurrenciesHaveTheirPlacesInAList)
    {
        HeardLog log;
        wallet.SetKeys(0);
        EXPECT_TRUE(wallet.Specials.empty());
        // Setting a currency to zero that has no place yet is logged and does not lengthen the
        // list.
        EXPECT_EQ(log.Errors, "Special currency zero: Keys=0\n");
        wallet.AddMoney(ECurrency::Keys, 3);
        // Keys have the fifth place, so the list grows to it and the places before are filled with
        // zeros.
        EXPECT_EQ(wallet.Specials, (std::vector{0, 0, 0, 0, 3}));
        const auto copy = wallet.GetClone();
        wallet.AddMoney(ECurrency::Keys, -5);
        EXPECT_EQ(wallet.Keys(), 0);
        // The clone has a list of its own, and spending from the wallet does not reach it.
        EXPECT_EQ(copy.Keys(), 3);
        EXPECT_EQ(wallet.GetSpecials(true).back().Currency, ECurrency::ChaosRing);
        EXPECT_THROW(wallet.GetSpecial(ECurrency::Gold), std::invalid_argument);
    }

    TEST_F(PlayerCurrenciesTest, LivesComeBackOneByOne)
    {
        struct Case
        {
            int Lifes, Ago; // when the last one came
            int After, LastAdd;
        };
        // A life takes 1200. After 1300 one has come and the clock moves by 1200 only, from 98'700
        // to 99'900, so the spare 100 count for the next. With all three lives the clock is set to
        // now.
        for (const auto& c :
             {Case{1, 2500, 3, 100'000}, {1, 1300, 2, 99'900}, {1, 1199, 1, 98'801}, {3, 5000, 3, 100'000}})
        {
            wallet = {};
            wallet.SetLifes(c.Lifes);
            wallet.LastLifeAdd = Times::Now - c.Ago;
            // GetLifes also credits the lives that are due, so it has to run before LastLifeAdd is
            // read.
            EXPECT_EQ(wallet.GetLifes(), c.After) << c.Ago;
            EXPECT_EQ(wallet.LastLifeAdd, c.LastAdd) << c.Ago;
        }
        EXPECT_EQ(wallet.GetLifeRestoreFull(), 0);
        wallet.AddMoney(ECurrency::Life, -2);
        Times::Now += 100;
        EXPECT_EQ(wallet.GetLifeRestore(), 1100);
        // Two lives are missing: 1100 for the one under way and 1200 for the other.
        EXPECT_EQ(wallet.GetLifeRestoreFull(), 2300);
        wallet.AddMoney(ECurrency::Life, -9);
        EXPECT_EQ(wallet.GetLifes(), 0);
        EXPECT_EQ(wallet.LifeString(), "0"); // of those that are left, one is being lived
    }

    TEST_F(PlayerCurrenciesTest, TheGoldDayPaysInSteps)
    {
        Player player;
        auto& day = player.CurrenciesNds;
        day.OnNewTerra();
        EXPECT_EQ(day.DayBonusesNext.size(), 2u);
        day.DayGold = 4900;
        // Gold spent arrives as a negative change and counts towards the day: 4900 + 5200 =
        // 10'100.
        day.OnGoldChanged(player, -5200); // over two thresholds at once
        EXPECT_EQ(day.GetDayGoldStep(), 2);
        EXPECT_EQ(day.DayBonuses.size(), 2u);
        EXPECT_EQ(day.DayBonusesNext.size(), 3u);
        day.AddNextBonus(4);
        EXPECT_TRUE(day.DayBonusesNext.empty());
        EXPECT_EQ(day.GetCrystalGold(), 520);

        player.Currencies.Gold = 1000;
        day.DronProcent = 10;
        day.AllyProcent = 5;
        day.OnGoldChanged(player, 1000);
        // The gold is already in the wallet when the change is reported, so the shares are taken
        // out afterwards: 10 and 5 per cent of 1000 leave 850.
        EXPECT_EQ(player.Currencies.Gold, 850);
        EXPECT_EQ(day.Full(), 150);

        day.DayBox = 2;
        EXPECT_EQ(day.DayBoxOpenChance(), 56);
        day.TryEndGoldDay();
        // The next day begins 86'400 seconds, one full day, after the present time.
        EXPECT_EQ(day.NextDay, Times::Now + 86'400);
        EXPECT_EQ(day.DayBoxOpenChance(), 100);
    }
}
