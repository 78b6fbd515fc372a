/*
 * Tests spells that are bound to cells of a board and answer events. Matches and moves are raised
 * through the static ActionsController events, while a dropped element comes through the OnUse of
 * its cell. The fixture fills the whole board with free cells before a spell is built, because a
 * spell changes the status of its cells on construction. Destroyed counts the OnDestroy events of
 * the spells passed to Count.
 */
#include "common/craft/CraftSpell.h"

#include <gtest/gtest.h>

#include "common/craft/ActionsController.h"
#include "common/craft/CraftCommon.h"
#include "common/craft/ElementController.h"
#include "common/craft/Shreder.h"
#include "common/craft/ThreeLineCube.h"

namespace Trelvane::Common
{

    namespace
    {
        struct CraftSpellTest : testing::Test
        {
            Ref<CraftBoard> Board = MakeRef<CraftBoard>();
            int Destroyed = 0;

            CraftSpellTest()
            {
                for (uint8_t x = 0; x < Position::Columns; ++x)
                    for (uint8_t y = 0; y < Position::Rows; ++y)
                    {
                        auto& cell = (*Board)[x][y] = MakeRef<GridController>();
                        // A match event carries just the element, so its place has to be found
                        // through the cell that holds it.
                        cell->Grid.X = x;
                        cell->Grid.Y = y;
                        cell->Grid.Status = {GridStatusTypes::Free};
                    }
            }

            // Callers must stay inside the board: the cast would turn a negative coordinate into a
            // huge index.
            GridController& At(int x, int y) { return *(*Board)[static_cast<size_t>(x)][static_cast<size_t>(y)]; }

            Ref<ElementController> ElementAt(int x, int y)
            {
                auto element = MakeRef<ElementController>();
                CraftCommon::MoveToGrid(element, At(x, y));
                return element;
            }

            void MatchAt(int x, int y) { ActionsController::OnThreeLine(ElementAt(x, y)); }

            void Count(CraftSpell& spell)
            {
                spell.OnDestroy.Add([this] { ++Destroyed; });
            }
        };
    }

    TEST_F(CraftSpellTest, ACubeBreaksOnceBesideAMatchUntilItIsRefreshed)
    {
        ThreeLineCube cube({{0, 4}}, Board);
        Count(cube);
        EXPECT_TRUE(At(0, 4).HasStatus(GridStatusTypes::Block));
        MatchAt(2, 4); // not beside it
        // One column and one row away: touching at a corner is not enough.
        MatchAt(1, 5);
        EXPECT_EQ(Destroyed, 0);
        MatchAt(1, 4);
        // Also beside the cube, but it was broken by the match at (1, 4), so the count stays at 1
        // until Refresh.
        MatchAt(0, 3);
        EXPECT_EQ(Destroyed, 1);
        cube.Refresh();
        cube.Refresh(); // listens once all the same
        MatchAt(0, 5);
        EXPECT_EQ(Destroyed, 2);
    }

    TEST_F(CraftSpellTest, StrongGlassTakesTwoMatchesAndFreesOneOfTwoBlocks)
    {
        // Each of the two spells adds its own Block to the same cell, so the status list holds
        // Block twice.
        ThreeLineCubeBlock under({{3, 3}}, Board);
        ThreeLineGlassBlock glass({{3, 3}}, Board);
        glass.IsStrongGlass = true;
        Count(glass);
        under.Died = true; // only the glass is tried here
        const auto blocks = [&] { return std::ranges::count(At(3, 3).Grid.Status, GridStatusTypes::Block); };
        // The first hit on strong glass raises OnDestroy but leaves both blocks in place.
        MatchAt(4, 3);
        EXPECT_EQ(Destroyed, 1);
        EXPECT_EQ(blocks(), 2);
        glass.IsStrongGlass = false; // as its view does after the first hit
        MatchAt(2, 3);
        // The match before this one broke the glass and removed its Block. This one must change
        // nothing: the count stays at 2 and the block of the spell underneath remains.
        MatchAt(2, 3);
        EXPECT_EQ(Destroyed, 2);
        EXPECT_EQ(blocks(), 1);
    }

    TEST_F(CraftSpellTest, AShrederEatsWhatIsDroppedUnlessItIsClosedAndLeavesNothingBehind)
    {
        // Declared outside the inner scope, so it can still be read once the shreder is gone.
        int eaten = 0;
        {
            Shreder shreder({{5, 5}, {6, 5}}, Board);
            shreder.OnExecuteElement.Add([&](Ref<ElementController> element) { eaten += element != nullptr; });
            EXPECT_TRUE(At(6, 5).HasStatus(GridStatusTypes::ApplyMagic));
            EXPECT_FALSE(At(6, 5).HasStatus(GridStatusTypes::Free));

            shreder.IsClosed = true;
            At(6, 5).OnUse(ElementAt(1, 1));
            // While closed, the shreder leaves the element in the cell it came from; once open, it
            // empties that cell and reports the element.
            EXPECT_NE(At(1, 1).Cell, nullptr);
            shreder.IsClosed = false;
            At(6, 5).OnUse(At(1, 1).Cell);
            EXPECT_EQ(At(1, 1).Cell, nullptr);
            EXPECT_EQ(eaten, 1);
        }
        // The end of the scope destroyed the shreder, which must take itself off its cells and
        // their OnUse.
        EXPECT_TRUE(At(5, 5).SpellOn.empty());
        At(5, 5).OnUse(ElementAt(1, 1)); // nobody is left to answer
        EXPECT_EQ(eaten, 1);
    }

    TEST_F(CraftSpellTest, ATriggerFiresWhenAnElementLeavesItsCell)
    {
        ActionTriggerCreateModule trigger({{7, 7}}, Board);
        Count(trigger);
        // The positions decide, not the cell the element stands in. Moving to {7, 7} does nothing;
        // moving from it fires, and just once, so the second such move leaves the count at 1.
        ActionsController::OnMoveElement(ElementAt(1, 1), {1, 1}, {7, 7});
        EXPECT_EQ(Destroyed, 0);
        ActionsController::OnMoveElement(ElementAt(1, 1), {7, 7}, {1, 1});
        ActionsController::OnMoveElement(ElementAt(1, 1), {7, 7}, {1, 1});
        EXPECT_EQ(Destroyed, 1);
    }
}
