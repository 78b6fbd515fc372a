/*
 * Checks how a player's drons are held: which colour may still be opened within the number of
 * lines, how many drons the passing of time brings, and what level and form do for a single dron.
 * The time test sets the shared clock Times::Now before it builds anything, because the due moment
 * is set relative to it.
 */
#include "common/terra/holding/PlayerDrons.h"

#include "common/player/Player.h"
#include "common/player/Times.h"

namespace Trelvane::Common
{
    TEST(PlayerDronsTest, LinesOpenOneByOne)
    {
        PlayerDrons drons;
        drons.Lines = 1;
        EXPECT_TRUE(drons.CanAddLine(ECurrency::DronRed));
        drons.DronYellow().Open = true;
        EXPECT_FALSE(drons.CanAddLine(ECurrency::DronRed));
        drons.Lines = 2;
        EXPECT_TRUE(drons.CanAddLine(ECurrency::DronRed));
        drons.DronRed().Open = true;
        drons.Lines = 3;
        // A third line is free, yet red is refused because it is open already.
        EXPECT_FALSE(drons.CanAddLine(ECurrency::DronRed));
        EXPECT_THROW(drons.GetDronType(ECurrency::Gold), std::out_of_range);
    }

    TEST(PlayerDronsTest, ComeWithTimeInAnOpenColour)
    {
        Times::Now = 100'000;
        PlayerDrons drons;
        drons.Limit = 5;
        drons.NextAdd = Times::Now - 1200;
        drons.DronBlue().Open = true;
        Player player;
        player.Currencies.DronBlue = player.Currencies.DronRed = player.Currencies.DronYellow = 0;
        // With false the call only counts: the next one still finds the same 2, pays them out in
        // blue, the one open colour, and leaves nothing for the third.
        EXPECT_EQ(drons.AddByTime(player, false), 2);
        EXPECT_EQ(drons.AddByTime(player, true), 2);
        EXPECT_EQ(player.Currencies.GetMoney(ECurrency::DronBlue), 2);
        EXPECT_EQ(drons.AddByTime(player, true), 0);
    }

    TEST(PlayerDronsTest, LevelsBringEffects)
    {
        PlayerDron dron;
        dron.Lvl = 3;
        // Level 3 alone gives no chance; the dron must have a form as well.
        EXPECT_EQ(dron.GetCollectionChance(), 0);
        dron.Form = 1;
        EXPECT_EQ(dron.GetCollectionChance(), 25);
        EXPECT_EQ(dron.ToStringMelt(2), "\uE941 25%\n\uE92B +2 25%");
        PlayerDrons drons;
        EXPECT_TRUE(drons.SetNextForm(ECurrency::DronRed));
        drons.DronRed().Lvl = 3;
        EXPECT_FALSE(drons.SetNextForm(ECurrency::DronRed));
        EXPECT_EQ(drons.DronRed().Form, 1);
    }
}
