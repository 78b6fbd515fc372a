/*
 * Checks that a victory outlasts the run in which it was won. KeepWin stores it in the preferences
 * under a key that ends in the player's id, and ShowsWinAnew plays the next start by forgetting
 * the result in memory and opening the lobby again. The test goes through another player, the
 * closing of the window and damaged entries.
 */
#include "client/lobby/LobbyController.h"

#include <cstdlib>

#include "client/ClientFixture.h"
#include "client/lobby/rewards/LobbyWinController.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/rewards/WinResult.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    class LobbyControllerTest : public ClientFixture
    {
    protected:
        LobbyControllerTest()
        {
            ::setenv("TRELVANE_KEYS", keys_.Path().c_str(), 1);
            PlayerModel::IsPlayer = true;
            Model().Player->Currencies.SetLifes(1); // without one the lobby shows when the next comes
            Clone(Templates::Find("UI/UIController"));
        }

        // As in the next run of the game.
        static bool ShowsWinAnew()
        {
            // With the static result dropped, whatever the lobby shows next must have been read
            // from the preferences.
            LobbyController::WinResult = nullptr;
            UIController::I->SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyRegistration, false);
            for (int i = 0; i < 1000 && !UIController::I->IsSettled(); ++i)
                FrameLoop::Current().RunFrame();
            // Both must hold: a result was restored, and its window is really on the screen.
            return LobbyController::WinResult && UIObjects::IsActive<LobbyWinController>();
        }

    private:
        const TemporaryFolder keys_;
        const Input input_;
        const Interface screen_{{1280, 720}};
    };

    TEST_F(LobbyControllerTest, AVictoryIsShownInALaterGameUntilItsWindowIsClosed)
    {
        auto won = MakeRef<WinResult>();
        won->Location = ELocation::L5Kovcheg1;
        won->Prizes = {{ECurrency::Gold, 3}};
        LobbyController::KeepWin(won);
        // Copied while the entry is still whole, to cut a damaged one from it further down. The
        // key is "WinResult" followed by the player's id "me".
        const auto stored = Preferences::GetText("WinResultme");
        EXPECT_TRUE(ShowsWinAnew());
        // The victory of "me" must neither be shown to another player nor be lost through his
        // start: the next check, under the old id, still finds it.
        Model().Player->_id = "another";
        EXPECT_FALSE(ShowsWinAnew());
        Model().Player->_id = "me";
        EXPECT_TRUE(ShowsWinAnew());
        // Closing the window is what ends the showing; the three starts before it must leave the
        // entry of "me" in place.
        LobbyController::I->CloseWin();
        EXPECT_FALSE(ShowsWinAnew());

        // What lies on a disk may be damaged.
        for (const auto& damaged : {stored.substr(0, stored.size() / 2), std::string("{}"), std::string()})
        {
            // Each damaged entry must be reported with its key, and the start goes on without the
            // window, the first time as well as the second.
            ExpectError("WinResultme");
            Preferences::SetText("WinResultme", damaged);
            EXPECT_FALSE(ShowsWinAnew()) << damaged;
            EXPECT_FALSE(ShowsWinAnew()) << damaged;
        }
    }
}
