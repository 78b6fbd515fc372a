/*
 * Works the recipe editor through its own windows and then plays what was laid out there. The
 * first test changes one cell, saves it, spoils the recipe in memory, loads it back, reads the
 * files anew and starts the board with it. The second takes the other way out of the same
 * preloader screen, to the furnaces. The helpers share the one CraftEditorController, so
 * OpenEditor has to run before Choose, PlaceOf or Editor.
 */
#include "client/craft/editor/CraftEditorController.h"
#include "client/craft/session/CraftController.h"
#include "client/ui/UIController.h"
#include "common/protocol/EScreen.h"
#include "roads/ForgeRoad.h"

namespace Trelvane::Roads
{
    using namespace Client;

    class CraftEditorRoadTest : public ForgeRoad
    {
    protected:
        // Dereferences the singleton unasked, so it may be called only after OpenEditor has waited
        // for it.
        static CraftEditorController& Editor() { return *CraftEditorController::I; }

        static void OpenEditor(ScriptedPlayer& player, const std::string& folder)
        {
            UIController::I->SwitchScreen(EScreen::CraftPreloaderUI, false, ESubScreen::None, false);
            player.Tap("Editor");
            player.Await("the editor", [] { return CraftEditorController::I != nullptr; });
            // The controller must exist before it can be given a folder, and this comes before
            // anything is saved, so the files land in the folder of the test.
            Editor().Recipes.Folder = folder;
            player.Await("#RecipeRows");
        }

        static Vector2 PlaceOf(Cell at)
        {
            // Cells are found by name, {4, 5} as "Cell_4_5". The depth is dropped because a press
            // takes a point on the screen.
            return Editor().CellUI->FindBelow(fmt::format("Cell_{}_{}", at.X, at.Y))->GetTransform().Position().XY();
        }

        static void Choose(ScriptedPlayer& player, const std::string& recipe)
        {
            // The name gives the _id, and the _id finds the recipe in the editor's own list, which
            // is the object that will be edited.
            Editor().SelectReciept(Editor().Recipes.Find(Base::FindReciept(recipe)->_id));
            player.Tap("#Close");
            player.Wait(0.5F);
        }
    };

    TEST_P(CraftEditorRoadTest, ARecipeIsLaidOutSavedAndPlayed)
    {
        constexpr Cell added{4, 5};

        Server.AddDeveloper(MakeVeteran("Veledra", [](auto&, auto&) {}));
        // Lives outside the play, so the folder outlasts everything that writes into it.
        const TemporaryFolder folder;
        const auto files = folder.Path("recipes");
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenLobby(player);
                OpenEditor(player, files);
                player.Look("Recipes");
                Choose(player, "Quest0_1");
                player.Look("Board");

                player.Press(PlaceOf(added)); // a cell's window
                player.Await("#CellPanel");
                Editor().AddInfoPanel->CellStatus->Select("Free");
                Editor().AddInfoPanel->GridCellType->Select("Element");
                Editor().AddInfoPanel->Elements->Select("MetallRed");
                player.Look("Cell");
                // There are two Save buttons, told apart by their parent: this one keeps the
                // cell's choices, the one under #Tools writes the recipe.
                player.Tap("#CellPanel/Save");
                player.Wait(0.2F);
                player.Look("Changed");
                player.Tap("#Tools/Save");
                player.Await("Saved: Quest0_1");

                // Goes through Editor().Reciept on each call instead of keeping the cell, since
                // loading may put other objects in its place.
                const auto statusOfAdded = [&]
                {
                    const auto& cells = Editor().Reciept->StageList.at(0)->GridList;
                    return std::ranges::find_if(cells, [&](const auto& cell) { return Cell{cell.X, cell.Y} == added; })
                        ->Status;
                };
                // This change is never saved. Load must therefore bring back Free, the status that
                // was written before, and not UnUse.
                player.Strike(EKey::I); // all cells out of use
                EXPECT_EQ(statusOfAdded(), std::vector{GridStatusTypes::UnUse});
                player.Tap("#Tools/Load");
                player.Wait(0.5F);
                EXPECT_EQ(statusOfAdded(), std::vector{GridStatusTypes::Free});

                ASSERT_FALSE(Editor().Recipes.ReloadReciepts());
                const auto recipe = Editor().Recipes.Find(Editor().Reciept->_id);
                // Same _id but another object: only then does the check of the element below speak
                // of what was read from the files and not of the recipe still being edited.
                ASSERT_TRUE(recipe && recipe != Editor().Reciept);
                EXPECT_TRUE(recipe->StageList.at(0)->Elements[added.X][added.Y]);

                player.Tap("#Play");
                AwaitBoard(player, "Quest0_1");
                // The cell added in the editor has to hold its element on the played board as
                // well.
                EXPECT_TRUE(CraftController::I->ElementAt(added));
                player.Look("Played");
            }));
    }

    TEST_P(CraftEditorRoadTest, TheFurnacesAreOneTapAway)
    {
        // The scheme is in the profile before the play begins, since the script goes on to melt.
        Server.AddDeveloper(
            MakeVeteran("Veledra", [](Player& player, PlayerInventory& inventory) { GiveScheme(player, inventory); }));
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                OpenLobby(player);
                UIController::I->SwitchScreen(EScreen::CraftPreloaderUI, false, ESubScreen::None, false);
                player.Tap("Furnaces");
                player.Await("#Melt");
                player.Look("Furnaces", 3);
                Melt(player);
                player.Tap("#BarBack");
                AwaitMenu(player);
            }));
    }

    WALK(CraftEditorRoadTest, Twice)
}
