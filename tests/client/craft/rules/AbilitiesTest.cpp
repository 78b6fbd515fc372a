/*
 * Plays the abilities of awake elements on small boards: what an element is offered, what a cast
 * does between the two sides, and how evil answers a move by itself. Sided gives elements their
 * side in the recipe before the board opens, and Cast settles the board so that all that follows
 * is done before the checks. Where dice decide, a test runs over many seeds and looks at the
 * outcomes together.
 */
#include "client/craft/rules/BoardFixture.h"

namespace Trelvane::Client
{
    using enum EElementState;
    using enum EElementAbility;

    class AbilitiesTest : public BoardFixture
    {
    protected:
        struct Side
        {
            Position At;
            EElementState State;
            int Power = 1;
        };

        static Ref<BaseReciept> Sided(const Rows& rows, Perks perks, std::vector<Side> sides)
        {
            const auto recipe = DrawnRecipe(rows, perks);
            for (const auto& side : sides)
                GiveSide(*recipe, side.At, side.State, side.Power);
            return recipe;
        }

        // A refused cast leaves this method before the board settles, but the calling test runs
        // on, as ASSERT returns only from here.
        void Cast(Position caster, Position target)
        {
            ASSERT_TRUE(board->Ability.TryCast(caster, target));
            board->Settle();
        }
    };

    TEST_F(AbilitiesTest, EachPerkAddsItsOffer)
    {
        // The list grows over the loop because a higher perk brings the offers of those below it:
        // Abilitys3 alone gives Convert, Attack and Duel. The middle element has a neighbour for
        // each offer: neutral on the left, evil asleep below, evil awake above, good awake on the
        // right.
        std::vector<EElementAbility> expected;
        for (const auto& [perk, added] :
             {std::pair("Abilitys", Convert), {"Abilitys2", Attack}, {"Abilitys3", Duel}, {"Abilitys4", Swap}})
        {
            Open(Sided({" r ", "rrr", " r "}, {perk},
                       {{{2, 2}, GoodAwake}, {{2, 1}, EvilSleep}, {{2, 3}, EvilAwake}, {{3, 2}, GoodAwake}}));
            std::vector<EElementAbility> offered;
            for (const auto& offer : board->Ability.Offers(board->ElementAt({2, 2})))
                offered.push_back(offer.Ability);
            expected.push_back(added);
            EXPECT_EQ(offered, expected) << perk;
        }
        board->Recept->Steps = 0;
        EXPECT_TRUE(board->Ability.Offers(board->ElementAt({2, 2})).empty());
        EXPECT_FALSE(Open(Sided({"rg"}, {"Abilitys4"}, {{{1, 1}, GoodAwake}})).Ability.TryCast({1, 1}, {2, 1}));
    }

    // The side of the sleeper decides what its death brings. An evil one turns the neutral element
    // beside it into an evil sleeper; a good one leaves its neighbour alone and puts one of its
    // kind into the stock.
    TEST_F(AbilitiesTest, AnUnguardedSleeperDiesWithWhatFollowsForItsSide)
    {
        Open(Sided({"rbr"}, {"Abilitys2"}, {{{1, 1}, GoodAwake}, {{2, 1}, EvilSleep}}));
        Cast({1, 1}, {2, 1});
        EXPECT_FALSE(board->ElementAt({2, 1}));
        EXPECT_EQ(StateAt({3, 1}), EvilSleep) << "its wave";
        EXPECT_EQ(Steps(), 9);

        Open(Sided({"rbr"}, {"Abilitys2"}, {{{1, 1}, EvilAwake}, {{2, 1}, GoodSleep}}));
        Cast({1, 1}, {2, 1});
        EXPECT_EQ(StateAt({3, 1}), NeutralSleep);
        EXPECT_EQ(board->Stock("MetallBlue"), 1);
    }

    TEST_F(AbilitiesTest, AFailedAttackCostsPowerInPlaceOfAStep)
    {
        int failures = 0;
        for (uint64_t seed = 0; seed < 40; ++seed)
        {
            Open(Sided({"rbr"}, {"Abilitys2"}, {{{1, 1}, GoodAwake, 2}, {{2, 1}, EvilSleep}, {{3, 1}, EvilAwake, 6}}),
                 seed);
            Cast({1, 1}, {2, 1});
            // A target that is still there means a miss, which takes the power from 2 to 1 and
            // keeps all 10 steps. A hit keeps the power and costs a step.
            const bool hasFailed = board->ElementAt({2, 1}) != nullptr;
            failures += hasFailed;
            EXPECT_EQ(PowerAt({1, 1}), hasFailed ? 1 : 2);
            EXPECT_EQ(Steps(), hasFailed ? 10 : 9);
        }
        EXPECT_GT(failures, 20);
    }

    TEST_F(AbilitiesTest, ADuelLeavesOneWhoGainsAThirdOfTheOthersPower)
    {
        std::set<int> powers;
        for (uint64_t seed = 0; seed < 40; ++seed)
        {
            Open(Sided({"rb"}, {"Abilitys3", "Power2"}, {{{1, 1}, GoodAwake, 2}, {{2, 1}, EvilAwake, 4}}), seed);
            Cast({1, 1}, {2, 1});
            ASSERT_EQ(board->Elements().size(), 1u);
            powers.insert(board->Elements().front()->Balance());
            EXPECT_FALSE(board->Ability.IsFighting());
        }
        // Evil counts as negative, and the set needs both endings to turn up among the seeds. In
        // whole numbers good wins with 2 + 4 / 3 = 3 and evil with 4 + 2 / 3 = 4.
        EXPECT_THAT(powers, testing::ElementsAre(-4, 3));
    }

    TEST_F(AbilitiesTest, AnExplosionPushesItsNeighboursOrFeedsThemToAShredder)
    {
        using enum CraftSpellTypes;
        struct Case
        {
            std::vector<CraftSpellTypes> Beyond; // what lies behind the element on the right
            uint8_t EndsIn;
        };
        // The element at (3, 2) is pushed one cell on. An empty or glazed cell takes it, so it
        // ends at x = 4; a cube, even with glass there too, holds it at 3.
        for (const auto& [beyond, endsIn] : {Case{{}, 4}, Case{{ThreeLineGlassBlock}, 4}, Case{{ThreeLineCube}, 3},
                                             Case{{ThreeLineGlassBlock, ThreeLineCube}, 3}})
        {
            const auto recipe =
                Sided({" .  ", " y  ", "rrb.", " B  "}, {"Abilitys4"}, {{{1, 2}, EvilAwake}, {{2, 2}, EvilAwake}});
            Lay(*recipe, ShrederSmallClosed, {2, 4});
            for (const auto spell : beyond)
                Lay(*recipe, spell, {4, 2});
            Open(recipe);
            Cast({1, 2}, {2, 2});
            std::vector<Position> left;
            std::ranges::transform(board->Elements(), std::back_inserter(left), &BoardElement::Place);
            // The target at (2, 2) is gone, the element above it went into the shredder in spite
            // of the lid, and the one below stays because it has no cell behind it.
            EXPECT_THAT(left, testing::ElementsAre(Position{1, 2}, Position{2, 1}, Position{endsIn, 2}));
            EXPECT_EQ(Steps(), 9);
        }
    }

    TEST_F(AbilitiesTest, TwoGoodOnesChangePlaces)
    {
        Open(Sided({"rb"}, {"Abilitys4"}, {{{1, 1}, GoodAwake}, {{2, 1}, GoodAwake}}));
        Cast({1, 1}, {2, 1});
        const auto left = board->ElementAt({1, 1});
        EXPECT_EQ(left->Elem->ID, "MetallBlue");
        EXPECT_EQ(left->Place(), (Position{1, 1}));
        EXPECT_TRUE(left->IsSealed());
    }

    // ---- the evil king ----

    TEST_F(AbilitiesTest, TheKingAnswersAMoveWhileEvilIsNotAhead)
    {
        // Evil has power 2. Against 2 it is not ahead, so the king answers the first move and the
        // second is refused: 10 - 1 = 9 steps, his turn being free. Against 1 no answer comes and
        // both moves count, which leaves 8.
        for (const auto& [good, answers] : {std::pair(2, true), {1, false}})
        {
            Open(Sided({"y.", "  ", "B ", "  ", "rb"}, {"Abilitys", "Move"},
                       {{{1, 1}, EvilAwake, 2}, {{1, 3}, GoodAwake, good}}));
            board->TryMove({1, 5}, {2, 5});
            EXPECT_EQ(board->TryMove({2, 5}, {1, 5}), !answers) << "the board waits for him";
            board->Settle();
            EXPECT_EQ(StateAt({2, 1}), answers ? EvilSleep : NeutralSleep);
            EXPECT_EQ(board->CurrentGameStatus, GameStatus::InProgress);
            EXPECT_FALSE(board->Evil.EvilKingElement) << "evil is ahead now";
            EXPECT_EQ(Steps(), answers ? 9 : 8);
        }
    }

    TEST_F(AbilitiesTest, AKingWhoCannotActHandsOverOrLetsThePlayerGoOn)
    {
        // The king at (1, 1) has nobody beside him to act on. Another evil one of power 2 takes
        // over and turns (5, 1); one of power 1 does not, and play goes on without an answer. The
        // good power of 9 keeps evil behind in both cases.
        for (const auto& [other, acts] : {std::pair(2, true), {1, false}})
        {
            Open(Sided({"y. B ", "     ", "r  rb"}, {"Abilitys", "Move"},
                       {{{1, 1}, EvilAwake, 2}, {{4, 1}, EvilAwake, other}, {{4, 3}, GoodAwake, 9}}));
            board->TryMove({1, 3}, {2, 3});
            board->Settle();
            EXPECT_EQ(StateAt({5, 1}) == EvilSleep, acts);
            EXPECT_EQ(board->Evil.EvilKingElement->Place().X, acts ? 4 : 1);
            EXPECT_EQ(board->CurrentGameStatus, GameStatus::InProgress);
        }
    }

    TEST_F(AbilitiesTest, AKingWhoDiesBeforeHisTurnDoesNotHoldUpTheBoard)
    {
        Open(Sided({"y.B", "   ", "rb "}, {"Abilitys", "Move"}, {{{1, 1}, EvilAwake}, {{3, 3}, GoodAwake, 3}}));
        board->TryMove({1, 3}, {2, 3});
        ASSERT_EQ(board->CurrentGameStatus, GameStatus::IsPause);
        // Nothing has settled since the move, so the king's turn is still to come. His loss has to
        // lift the pause at once, before Settle.
        board->ElementAt({1, 1})->ChangeState(NeutralSleep);
        EXPECT_EQ(board->CurrentGameStatus, GameStatus::InProgress);
        board->Settle();
        EXPECT_EQ(StateAt({2, 1}), NeutralSleep);
    }
}
