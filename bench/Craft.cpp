// The craft board's rules on the largest board there can be, with all perks: a move with its scan and statistics has
// to stay below 1 ms, laying the stage below 100 ms. On the screen, a frame of that board at rest has 3 ms.

#include <cstdio>

#include "Measure.h"
#include "TemporaryFolder.h"
#include "client/core/Dock.h"
#include "client/core/player/FolderSave.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/Base.h"
#include "client/craft/DrawnRecipe.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/quests/tips/CraftSmallTyps.h"
#include "client/craft/session/CraftController.h"
#include "client/ui/UIController.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/NewHero.h"
#include "common/terra/EMob.h"
#include "common/util/Saver.h"
#include "platform/files/Folders.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        // No line anywhere, and one free cell at the lower left.
        template <class Kind = BaseQuestReciept>
        Ref<BaseReciept> FullBoard()
        {
            std::vector<std::string> rows;
            for (int y = 0; y < Board::SizeY - 1; ++y)
            {
                auto& row = rows.emplace_back();
                // The index grows by one with each step to the right or down, so neighbours in a
                // row or column always differ: the first row starts rByRbY, the second ByRbYr.
                for (int x = 0; x < Board::SizeX - 1; ++x)
                    row += "rByRbY"[(x + y) % 6];
            }
            // The free cell makes a move possible. It is Position{1, 1}, where the first move in
            // Run goes.
            rows.back()[0] = '.';
            const auto recipe = DrawnRecipe<Kind>(
                rows, {"Add3", "Move", "Chronograph2", "BoostsSlots", "Slot2", "AliancePower", "Power2", "Abilitys4"},
                1'000'000);
            // Starts at 4 and gives every third place the evil kind: 6 and 9 are evil, while 4, 5,
            // 7 and 8 are good.
            for (uint8_t x = 4; x < Board::SizeX; ++x)
                GiveSide(*recipe, {x, 5}, x % 3 ? EElementState::GoodSleep : EElementState::EvilSleep, 2);
            return recipe;
        }

        // What the game does for the screen, without the drawing itself.
        double FrameOnScreen()
        {
            const auto window = Window::Open({"Craft", 1280, 720, true});
            // A failure returns 1e9 microseconds, far above the limit of 3000, so Run fails
            // without a separate error path.
            if (!window)
                return std::puts(window.Error().c_str()), 1e9;
            FrameLoop loop(1.0f / 60);
            Input input;
            // Made from the window, which is the earlier local and so is destroyed after it.
            Interface interface(**window);
            Clone(Templates::Find("Looks"));
            const TemporaryFolder folder;
            // The data folder is set before FolderSave::Init is called. The temporary folder is a
            // local and outlives the measuring.
            Folders::SetData(folder.Path());
            FolderSave::Init();
            ServerController::Game = MakeRef<GameClient>();
            auto& model = Object::Create().AddComponent<PlayerModel>();
            model.Character = *NewHero{"Veledra", EMob::Geox, EHeroClass::Ranger}.AddTo(*model.Player);
            model.Inventory = MakeRef<PlayerInventory>();
            Object::Create().AddComponent<Dock>();
            Object::Create().AddComponent<UIController>();
            Object::Create().AddComponent<Base>();
            Object::Create().AddComponent<PreCraftController>();

            const auto recipe = FullBoard<BaseCustomReciept>();
            recipe->StageList.front()->Marks.emplace_back(); // no obstacles come by chance
            // The recipe is handed over before the craft screen is cloned and
            // CraftController::Init is called.
            PreCraftController::I->Recept = recipe;
            Saver::I->SaveString(CraftSmallTyps::Seen, "+");
            Clone(Templates::Find("UI/CraftUI"));
            CraftController::I->Init();
            interface.IsDrawing = false;
            loop.RunFor(15); // the entrance
            FrameLoop::SetMostFramesASecond(0);
            // Checked after the entrance has run its time: a screen that never opened would
            // otherwise give a meaningless frame time.
            if (!CraftController::I->Initiated)
                return std::puts("the screen did not open"), 1e9;
            return Microseconds([&] { loop.RunFrame(1.0f / 60); });
        }

        int Run()
        {
            const auto recipe = FullBoard();
            // Each call opens a fresh Board, so its making and destruction are in the time. The
            // recipe is built once, outside it.
            const double opened = Microseconds([&] { Board().Open(recipe); });

            Board board;
            board.Open(recipe);
            // The two places change roles after each move. The piece goes from {2, 1} to {1, 1}
            // and then back, so there is a free cell to move into however many turns the measuring
            // takes.
            Position from{2, 1}, to{1, 1};
            bool isMoving = true;
            const double moved = Microseconds(
                [&]
                {
                    // One refused move leaves this false for good. A refusal might be quick and
                    // look like a good time, so Run fails on it. Since &= does not short-circuit,
                    // TryMove is still called on every later turn.
                    isMoving &= board.TryMove(from, to);
                    board.Settle();
                    std::swap(from, to);
                });
            const double frame = FrameOnScreen();
            // The measured values are microseconds and are divided by 1000 for printing. A screen
            // that failed to open shows as 1000000 ms.
            std::printf("%-20s %8.3f ms of 100\n%-20s %8.3f ms of 1\n%-20s %8.3f ms of 3\n", "opening a stage",
                        opened / 1000, "a move", moved / 1000, "a frame", frame / 1000);
            // The limits are in microseconds here: 100'000 is 100 ms. All three have to hold, and
            // every move must have succeeded, for the exit code 0.
            return isMoving && opened < 100'000 && moved < 1000 && frame < 3000 ? 0 : 1;
        }
    }
}

int main()
{
    return Trelvane::Client::Run();
}
