/*
 * Small drawn boards are played through the shared fixture, and the state and power of their
 * elements are read back. A recipe is filled in first (sides, marks, perks), then Open lays it,
 * and from there on board is what was opened last. Positions are column first and row second, both
 * from 1, with the last drawn row at the bottom. The same recipe and seed are meant to give the
 * same play, so chance is tested by counting over many seeds.
 */
#include "client/craft/rules/BoardFixture.h"

namespace Trelvane::Client
{
    using ElementStatesTest = BoardFixture;
    using enum EElementState;

    TEST_F(ElementStatesTest, ANewElementWakesByItsAnomalyAndOnlyWithAPerk)
    {
        const auto wakings = [&](const char* perk, const Rows& rows, const char* name = "")
        {
            int count = 0;
            // Seeds 0 to 399 are fixed, so the count doesn't change from run to run.
            for (uint64_t seed = 0; seed < 400; ++seed)
            {
                const auto recipe = DrawnRecipe(rows, {perk});
                recipe->Name = name;
                recipe->ElementsList = {"CrystalRed"}; // 30 of 100
                Open(recipe, seed).TryPlace({1, 1}, "CrystalRed");
                board->Settle();
                count += board->ElementAt({1, 1})->IsAwake();
            }
            return count;
        };
        EXPECT_EQ(wakings("Add", {"."}), 0);
        // 30 of 100 over 400 seeds is 120. The margin of 30 is a little more than three standard
        // deviations, which are about 9 each.
        EXPECT_NEAR(wakings("Add2", {"."}), 120, 30);
        EXPECT_EQ(wakings("Add2", {".c"}), 0) << "beside a chip, for a player who does not win too often";
        EXPECT_EQ(wakings("Add2", {"."}, "Quest3_1"), 400);
    }

    TEST_F(ElementStatesTest, WhoWakesOnTheWeakerSideMakesUpForItsLag)
    {
        // With both perks the result is 3 and not 5, so Power2 doesn't simply win over Power or
        // add to it.
        for (const auto& [perks, power] :
             {std::pair<Perks, int>{{}, 1}, {{"Power"}, 3}, {{"Power2"}, 5}, {{"Power", "Power2"}, 3}})
        {
            const auto recipe = DrawnRecipe({"r.b"}, perks);
            GiveSide(*recipe, {3, 1}, EvilAwake, 5);
            const auto element = Open(recipe).ElementAt({1, 1});
            element->ChangeState(GoodAwake);
            EXPECT_EQ(element->Elem->Power, power);
            EXPECT_EQ(board->GoodPowerS, power);

            // Falling asleep has to take back what waking gave, durability included, or the
            // element would keep strength without a side.
            element->ChangeState(NeutralSleep);
            EXPECT_EQ(element->Elem->Power, 0);
            EXPECT_EQ(element->Elem->Durability, 0);
        }
    }

    TEST_F(ElementStatesTest, AlliesAddTheirNumberUpToTheCap)
    {
        // The middle one has 1 of its own and four allies, which makes 5: Power caps it at 3,
        // Power2 lets it through, and without either it stays 1.
        for (const auto& [perk, power] : {std::pair("Power", 3), {"Power2", 5}, {"Move", 1}})
        {
            const auto recipe = DrawnRecipe({" r ", "byb", ".r."}, {"AliancePower", "Move", perk});
            for (const Position at : {Position{2, 3}, {1, 2}, {3, 2}, {2, 1}, {2, 2}})
                GiveSide(*recipe, at, GoodSleep, 1);
            Open(recipe).Recalculate();
            board->Recalculate();
            EXPECT_EQ(PowerAt({2, 2}), power) << perk;
            // One ally leaves for the corner, so the sum is 1 + 3 = 4. It comes out only if
            // counting starts again from the element's own 1, not from the 5 reached before.
            board->TryMove({2, 1}, {1, 1});
            EXPECT_EQ(PowerAt({2, 2}), std::min(power, 4)) << perk;
        }
    }

    TEST_F(ElementStatesTest, CorrosionComesWithTheFourthMoveSpreadsAndYieldsToALine)
    {
        const auto recipe = DrawnRecipe({"y..", "...", "rb."}, {"Move", "Chronograph"}, 20);
        recipe->StageList.front()->Marks = {{1, 1, CraftQuestMarkTypes::Move3}};
        Open(recipe);
        // There and back, so that two moves are spent and the drawing stays as it was. The second
        // is tried only if the first was accepted.
        const auto moveTwice = [&] { return board->TryMove({1, 3}, {2, 3}) && board->TryMove({2, 3}, {1, 3}); };
        ASSERT_TRUE(moveTwice());
        EXPECT_EQ(StateAt({1, 1}), NeutralSleep);
        ASSERT_TRUE(moveTwice());
        EXPECT_EQ(StateAt({1, 1}), Corrosion);
        ASSERT_TRUE(moveTwice() && moveTwice());
        EXPECT_EQ(StateAt({2, 1}), Corrosion);

        // The bottom row becomes three reds: the first was red, the second is recoloured and the
        // third is put into the empty cell. ThreeLine is called directly, so no move changes
        // Steps() between the two readings.
        board->ElementAt({2, 1})->ChangeColor(EElementColor::Red);
        board->PrimalCreateElement({3, 1}, "MetallRed", NeutralSleep, 0, false);
        const int before = Steps();
        board->ThreeLine();
        EXPECT_EQ(StateAt({1, 1}), NeutralSleep);
        EXPECT_EQ(Steps(), before + 1) << "the line counts once";
    }
}
