/*
 * Checks the allies of a player: how they are added and taken away, which slot they get, what they
 * cost, how they come with time and when their form rises. An ally is counted both in the stack
 * and in battle, and the totals cover the two together. The tests keep the reference to a stack
 * they have added and read from it what the later calls have done.
 */
#include "common/terra/holding/PlayerAllies.h"

#include "common/player/Player.h"
#include "common/player/Times.h"

namespace Trelvane::Common
{
    namespace
    {
        // Sets the numbers directly, past the limit and without payment. The slot matters only in
        // the test of free slots, so the others leave all kinds at 0.
        Ref<PlayerAlly> Add(PlayerAllies& allies, EMob id, int inStack, int inBattle = 0, int slot = 0)
        {
            auto ally = allies.AddNewAlly(id, 0, slot);
            ally->InStack = inStack;
            ally->InBattle = inBattle;
            return ally;
        }
    }

    TEST(PlayerAlliesTest, TakingAwayEmptiesTheStackFirst)
    {
        struct Case
        {
            int InBattle, Left;
        };
        for (const auto& [inBattle, left] : {Case{4, 2}, Case{1, 0}})
        {
            PlayerAllies allies;
            const auto ally = Add(allies, EMob::AllyPongo, 3, inBattle);
            // Five are taken: three from the stack and the other two from battle, which leaves 4 -
            // 2 = 2. With one in battle only four can go, and the number stops at zero.
            allies.Add(EMob::AllyPongo, -5);
            EXPECT_EQ(ally->InStack, 0);
            EXPECT_EQ(ally->InBattle, left);
        }
    }

    TEST(PlayerAlliesTest, AnyKindIsTakenInOrder)
    {
        PlayerAllies allies;
        const auto first = Add(allies, EMob::AllyPongo, 3), second = Add(allies, EMob::AllyReuter, 10);
        // Three come from the first kind and the other four from the second, 10 - 4 = 6. The kind
        // touched last is returned.
        EXPECT_EQ(allies.AddRemoveAlly(EMob::Any, -7), second);
        EXPECT_EQ(first->GetAll(), 0);
        EXPECT_EQ(second->GetAll(), 6);
        allies.AddRemoveAlly(EMob::Any, 4);
        EXPECT_EQ(allies.CountAll(), 10);
        // A kind that the player does not have cannot be reduced, and null tells so.
        EXPECT_EQ(allies.AddRemoveAlly(EMob::AllyIroncon, -1), nullptr);
    }

    TEST(PlayerAlliesTest, NewKindTakesTheFirstFreeSlot)
    {
        PlayerAllies allies;
        Add(allies, EMob::AllyPongo, 1, 0, 0);
        Add(allies, EMob::AllyReuter, 1, 0, 1);
        Add(allies, EMob::AllyKnecht, 1, 0, 3);
        // Slots 0, 1 and 3 are taken, so the gap at 2 is filled first and the next kind goes
        // behind the last, to 4.
        EXPECT_EQ(allies.AddToFirstFreeSlot(EMob::AllyIroncon, 2)->Slot, 2);
        EXPECT_EQ(allies.AddToFirstFreeSlot(EMob::AllyWize, 2)->Slot, 4);
    }

    TEST(PlayerAlliesTest, ShareIsFilledInTheirProportions)
    {
        PlayerAllies allies;
        const auto four = Add(allies, EMob::AllyPongo, 4), six = Add(allies, EMob::AllyReuter, 4, 2);
        // Ten are bought and divided as the ten already there, with those in battle counted: 4 to
        // 6. At 100 each this costs 1000.
        const auto bought = allies.GetBuyAllyProcentCost(20, 50, 0);
        EXPECT_EQ(bought.BuyAllyCount.at(four), 4);
        EXPECT_EQ(bought.BuyAllyCount.at(six), 6);
        EXPECT_EQ(bought.Cost, 1000);
        EXPECT_TRUE(allies.GetBuyAllyProcentCost(10, 100, 0).BuyAllyCount.empty());
    }

    TEST(PlayerAlliesTest, PlayerPaysForWhatHeGets)
    {
        PlayerAllies allies;
        allies.Limit = 12;
        Add(allies, EMob::AllyPongo, 5);
        Add(allies, EMob::AllyReuter, 4);
        Player player;
        // Nine of twelve are there, so three are missing and cost 300. One gold less is refused,
        // and with 1000 there remain 700.
        player.Currencies.Gold = 299;
        EXPECT_FALSE(allies.TryBuyAllyProcent(100, 100, player, 0));
        player.Currencies.Gold = 1000;
        EXPECT_TRUE(allies.TryBuyAllyProcent(100, 100, player, 0));
        EXPECT_EQ(allies.CountAll(), 12);
        EXPECT_EQ(player.Currencies.Gold, 700);
    }

    TEST(PlayerAlliesTest, ComeWithTime)
    {
        Times::Now = 100'000;
        PlayerAllies allies;
        allies.Limit = 5;
        // One ally comes each 1200 seconds. One was due at this moment in the past and one is due
        // right now, which makes two, and the next is set 1200 ahead.
        allies.NextAdd = Times::Now - 1200;
        EXPECT_EQ(allies.AddByTime(true), 2); // nobody is there to be joined
        EXPECT_EQ(allies.NextAdd, Times::Now + 1200);
        Add(allies, EMob::AllyPongo, 1);
        allies.NextAdd = Times::Now - 1200;
        // With false the call only tells how many are due and leaves the time as it was. That is
        // why the next call still finds the same two and adds them: 1 + 2 = 3, within the limit of
        // 5.
        EXPECT_EQ(allies.AddByTime(false), 2);
        EXPECT_EQ(allies.CountAll(), 1);
        EXPECT_EQ(allies.AddByTime(true), 2);
        EXPECT_EQ(allies.CountAll(), 3);
    }

    TEST(PlayerAlliesTest, FormRisesAtItsLevel)
    {
        PlayerAllies allies;
        const auto ally = Add(allies, EMob::AllyPongo, 1);
        ally->Lvl = 2;
        // True means that the form was not raised: level 2 is too low, and at the end the kind is
        // not there at all. At level 3 it rises, and the level starts again from 0.
        EXPECT_TRUE(allies.SetNextForm(EMob::AllyPongo));
        ally->Lvl = 3;
        EXPECT_FALSE(allies.SetNextForm(EMob::AllyPongo));
        EXPECT_EQ(std::tuple(ally->Form, ally->Lvl), std::tuple(1, 0));
        EXPECT_TRUE(allies.SetNextForm(EMob::AllyWize));
    }
}
