/*
 * Checks which lines of colour count, what they pay, and what they do to golden cubes and to the
 * cubes and glass beside them; shredders and triggers follow at the end. ThreeLine and Recalculate
 * each set off a scan, and Settle lets the cascade after it run out. Tests that want the winnings
 * of a single scan therefore read the steps before they settle.
 */
#include "client/craft/rules/BoardFixture.h"

namespace Trelvane::Client
{
    using BoardLinesTest = BoardFixture;
    using enum CraftSpellTypes;
    using enum GridStatusTypes;

    TEST_F(BoardLinesTest, OneScanWinsStepsByTheLengthOfEachLine)
    {
        // A line of 3, 4 or 5 wins 1, 2 or 3 steps, and one of 6 wins none. The golden cube g fits
        // in with its neighbours, so rgr is a line and rgb is not, while p does not join b. The
        // last row shows that a line pays nothing without the perk.
        const struct
        {
            Rows Board;
            int Steps;
            const char* Perk = "Chronograph";
        } cases[] = {
            {{"rrr"}, 1},
            {{"rRr"}, 1},
            {{"r", "r", "r", "r"}, 2},
            {{"rrrrr"}, 3},
            {{"rrrrrr"}, 0},
            {{"rr.r"}, 0},
            {{"ppp"}, 1},
            {{"pbb"}, 0},
            {{"rgr"}, 1},
            {{"rgb"}, 0},
            {{"grr"}, 1},
            {{"grb"}, 0},
            {{"ggrb"}, 2},
            {{"rrr", "bbb"}, 2},
            {{"r..", "r..", "rrr"}, 1},
            {{"..r", "..r", "rrr"}, 1},
            {{"rrr"}, 0, "Move"},
        };
        for (const auto& [rows, steps, perk] : cases)
        {
            SCOPED_TRACE(testing::PrintToString(rows));
            Open(rows, {perk}, 0).Recalculate();
            EXPECT_EQ(Steps(), steps);
        }
    }

    TEST_F(BoardLinesTest, ACornerWinsForItsArmAndLeavesAGoldenCube)
    {
        for (const auto& [rows, corner] : {std::pair<Rows, Position>{{"r..", "r..", "rrr"}, {1, 1}},
                                           {{"..r", "..r", "rrr"}, {3, 1}},
                                           {{"rrr", "..r", "..r"}, {3, 3}},
                                           {{"rrr", "r..", "r.."}, {1, 3}}})
        {
            SCOPED_TRACE(testing::PrintToString(rows));
            // Chronograph2 pays 2 for a shape that earns 1 under Chronograph. The optional stays
            // empty if no cube is made, and then the check fails.
            std::optional<int> stepsAtCube; // the cube is a joker, and may win more at once
            Open(rows, {"Chronograph2"}, 0).OnElementMade.Add([&](const Board::Elem&) { stepsAtCube = Steps(); });
            board->ThreeLine();
            EXPECT_EQ(stepsAtCube, 2);
            EXPECT_TRUE(board->ElementAt(corner)->IsGoldCube());
        }
    }

    TEST_F(BoardLinesTest, AGoldenCubeThatBreaksInACornerLeavesANewOne)
    {
        Open({"r..", "r..", "grr"}, {"Chronograph2"}, 0);
        // The old cube is held here so that it can still be asked once another lies in its cell.
        // With 2 lines behind it, the next one breaks it.
        const auto worn = board->ElementAt({1, 1});
        worn->count3line = 2;
        board->ThreeLine();
        EXPECT_FALSE(worn->IsSealed());
        ASSERT_TRUE(board->ElementAt({1, 1}));
        EXPECT_TRUE(board->ElementAt({1, 1})->IsGoldCube());
    }

    TEST_F(BoardLinesTest, ACascadeGoesOnUntilNoLineIsLeftAndColoursStayInTheirGroup)
    {
        Open({"rrrrr", "bbbbb", "ppppp"}, {"Chronograph"}).Recalculate();
        board->Settle();
        const int settled = Steps();
        // A scan of a settled board has to win nothing; a line left standing would raise the
        // steps.
        board->ThreeLine();
        EXPECT_EQ(Steps(), settled);
        // The row at y = 1 was drawn with p, whose group begins at BlueRed in the enum. The other
        // two rows have to stay below that.
        for (const auto& element : board->Elements())
            EXPECT_EQ(element->Elem->ColorType >= EElementColor::BlueRed, element->Place().Y == 1);
    }

    TEST_F(BoardLinesTest, WhoLosesOftenGetsMoreLinesThanWhoAlwaysWins)
    {
        const auto deadEnds = [&](int wins, int losses)
        {
            // The corner of the red line gets a new colour. Blue would join the two above it,
            // while yellow is a dead end. An even draw gives 150 / 3 = 50 of those, and the limits
            // of 38 and 80 lie well to either side.
            int count = 0;
            for (uint64_t seed = 0; seed < 150; ++seed)
            {
                Open(DrawnRecipe({"b..", "b..", "rrr"}, {"Chronograph"}), seed).Skill = {.WinsInCraft = wins,
                                                                                         .LooseInCraft = losses};
                board->ThreeLine();
                count += board->ElementAt({1, 1})->Elem->ColorType == EElementColor::Yellow; // it makes no line
            }
            return count;
        };
        EXPECT_LT(deadEnds(0, 10), 38); // by chance alone it would be 50
        EXPECT_GT(deadEnds(1000, 1), 80);
    }

    TEST_F(BoardLinesTest, CubesPayOnceWhenALineFallsBesideThem)
    {
        // The cube at (1, 2) touches the line from above and pays elements, the one at (4, 1)
        // stands at its end and pays steps on top of the 1 for the line. The one at (4, 2) has no
        // side in common with the line and stays.
        const auto recipe = DrawnRecipe({"....", "rrr."}, {"Chronograph"}, 0);
        Lay(*recipe, ThreeLineCube, {1, 2}, "CrystalBlue");
        Lay(*recipe, ThreeLineCubeBlock, {4, 1});
        Lay(*recipe, ThreeLineCubeBlock, {4, 2});
        Open(recipe).ThreeLine();
        EXPECT_EQ(Steps(), 1 + BoardSpell::SilverSteps);
        board->Settle();
        EXPECT_EQ(board->Stock("CrystalBlue"), BoardSpell::CubeElements);
        EXPECT_FALSE(board->Has({1, 2}, Block));
        EXPECT_TRUE(board->Has({4, 2}, Block)) << "only at a corner of the line";
    }

    TEST_F(BoardLinesTest, GlassBreaksBeforeTheCubeBelowItAndStrongGlassTakesTwoLines)
    {
        const auto recipe = DrawnRecipe({"rrr."}, {"Chronograph"});
        Lay(*recipe, ThreeLineCubeBlock, {4, 1});
        Lay(*recipe, ThreeLineGlassBlockStrong, {4, 1});
        Open(recipe);
        for (const auto next : {ThreeLineGlassBlockStrong, ThreeLineGlassBlock, ThreeLineCubeBlock})
        {
            ASSERT_TRUE(board->SpellAt({4, 1}));
            EXPECT_EQ(board->SpellAt({4, 1})->SpellType, next);
            EXPECT_TRUE(board->Has({4, 1}, Block));
            // Elements change colour when their line falls, so they are made red again to give the
            // next scan a line. Each scan then takes one layer: strong glass becomes glass, glass
            // bares the cube, and the cube goes.
            for (const auto& element : board->Elements())
                element->ChangeColor(EElementColor::Red);
            board->ThreeLine();
        }
        EXPECT_THAT(board->CellAt({4, 1}).Grid.Status, testing::ElementsAre(Free));
    }

    TEST_F(BoardLinesTest, AShredderTakesElementsOnceItsLidIsOpen)
    {
        const auto recipe = DrawnRecipe({"r."}, {});
        Lay(*recipe, ShrederSmallClosed, {2, 1});
        const auto shreder = Open(recipe).SpellAt({2, 1});
        EXPECT_FALSE(board->TryMove({1, 1}, {2, 1}));
        EXPECT_TRUE(shreder->StrikeLid());
        EXPECT_FALSE(shreder->StrikeLid());
        shreder->OpenWhenStruck();
        EXPECT_TRUE(board->TryMove({1, 1}, {2, 1}));
        EXPECT_TRUE(board->Elements().empty());
        // The way into the shredder costs 2 of the 10 steps, and it works although the recipe
        // lists no Move perk.
        EXPECT_EQ(Steps(), 8);
    }

    TEST_F(BoardLinesTest, ATriggerMakesAChipWhereItsElementWas)
    {
        const auto recipe = DrawnRecipe({"r."}, {"Move"});
        Lay(*recipe, ActionTriggerCreateModule, {1, 1});
        // The trigger lies under the element and goes off when that leaves, which also uses it up.
        Open(recipe).TryMove({1, 1}, {2, 1});
        board->Settle();
        EXPECT_TRUE(board->HasChip({1, 1}));
        EXPECT_TRUE(board->CraftSpellList.empty());
    }
}
