/*
 * Squares of two by two cells are laid out and the figures that the board finds in them are
 * checked: boosts from kindred elements, slots from chips. Figures are found when the board is
 * recalculated or changed by a move, a placement or an engraving, and FiguresList then holds the
 * present ones. Figures that share cells are rivals until one is sealed. What a slot gives is read
 * from the recipe, in Slots and Casing.
 */
#include "client/craft/rules/BoardFixture.h"

namespace Trelvane::Client
{
    using FigureTest = BoardFixture;
    using enum EElementState;

    TEST_F(FigureTest, ThreeKindredOfFourMakeABoost)
    {
        // Three reds and a blue match by colour, three small letters and a capital by form. Two
        // and two match by neither, and an empty cell or a chip can't be the fourth. The last row
        // has four alike but lacks the perk.
        const struct
        {
            Rows Board;
            std::optional<FigureCompareTypes> Boost;
            const char* Perk = "BoostsSlots";
        } cases[] = {
            {{"rR", "Rb"}, FigureCompareTypes::Color},
            {{"rb", "yB"}, FigureCompareTypes::Form},
            {{"rR", "bB"}, std::nullopt},
            {{"rr", "r."}, std::nullopt},
            {{"rr", "rc"}, std::nullopt},
            {{"rr", "rr"}, std::nullopt, "Slot1"},
        };
        for (const auto& [rows, boost, perk] : cases)
        {
            SCOPED_TRACE(testing::PrintToString(rows));
            // The comma makes Open run before board is read, so the list belongs to the new board
            // and not to that of the row before.
            const auto& figures = (Open(rows, {perk}).Recalculate(), board->FiguresList);
            EXPECT_EQ(figures.empty() ? std::nullopt : std::optional(figures.front()->FigureCompareType), boost);
        }
    }

    TEST_F(FigureTest, RivalsWaitForTheHammerAndTheChosenOneKeepsTheirCells)
    {
        // The middle cell completes two squares at once, left and right, which share the middle
        // column.
        Open({"rrr", "r.r", "..."}, {"BoostsSlots", "Add", "Move"}).TryPlace({2, 2}, "MetallRed");
        ASSERT_EQ(board->FiguresList.size(), 2u);
        EXPECT_TRUE(std::ranges::all_of(board->FiguresList, &Figure::IsChoose));

        const auto chosen = board->FiguresList.back();
        board->SealFigure(chosen);
        board->Recalculate();
        EXPECT_THAT(board->FiguresList, testing::ElementsAre(chosen));
        EXPECT_EQ(chosen->FigureCondition, FigureConditions::Seal);

        // The chosen square is the right one, and this takes a corner from it. The left one, whose
        // first cell is {1, 3}, is still whole and can return.
        board->TryMove({3, 2}, {3, 1});
        ASSERT_EQ(board->FiguresList.size(), 1u) << "it is gone, and its rival is back";
        EXPECT_EQ(Board::PlaceOf(*board->FiguresList.front()->CellList.front()), (Position{1, 3}));
    }

    TEST_F(FigureTest, OneThatIsLaidAgainTellsThatItHasNoRivals)
    {
        Open({"cc", "cc"}, {"Slot1"});
        int told = 0;
        // ReturnTo makes the figures anew, so the listener has to be attached while the figure is
        // being made. One attached to the old figure would hear nothing.
        board->OnFigureMade.Add([&told](const Ref<Figure>& figure) { figure->OnChoose.Add([&told] { ++told; }); });
        board->ReturnTo(board->Remember());
        EXPECT_EQ(told, 1) << "it would have the frame of a rival";
    }

    TEST_F(FigureTest, ASlotIsFedByTheStrongestOfEachKindBesideIt)
    {
        const auto recipe = DrawnRecipe({" rr ", "bccy", "bccR", " B  "}, {"Slot1"});
        GiveSide(*recipe, {3, 4}, EvilSleep, 2); // in place of the neutral one
        GiveSide(*recipe, {1, 3}, GoodAwake, 3);
        GiveSide(*recipe, {1, 2}, EvilAwake, 1); // weaker than the other of its kind
        Lay(*recipe, CraftSpellTypes::ThreeLineGlassBlock, {4, 2});
        Open(recipe);
        EXPECT_EQ(recipe->Slots, 1);
        // The evil 2 is taken off and the good 3 is added, which makes 41. If the weaker evil 1
        // counted too, it would be 40.
        EXPECT_EQ(recipe->Casing, 4 * 10 - 2 + 3);
    }

    TEST_F(FigureTest, ChipsAreEngravedForAStepAndTakenOutByATap)
    {
        EXPECT_FALSE(Open({"cc", "c."}, {"Slot1"}).TryEngrave({2, 1}));
        EXPECT_FALSE(board->TryRemoveModule({1, 1}));

        EXPECT_TRUE(Open({"cc", "c."}, {"Slot2", "Add"}).TryEngrave({2, 1}));
        EXPECT_FALSE(board->TryPlace({2, 1}, "MetallRed")) << "while the chip opens";
        board->Settle();
        EXPECT_EQ(Steps(), 9);
        EXPECT_EQ(board->Recept->Slots, 1);
        // The tapped chip is not the engraved one, but the slot needs its whole square and goes
        // with it.
        EXPECT_TRUE(board->TryRemoveModule({1, 1}));
        EXPECT_EQ(board->Recept->Slots, 0);
    }
}
