/*
 * Brings up the client by hand for each pair of language and window size, four rounds in all, and
 * leads the lobby through login, registration, realm list and a question. After each step the
 * texts below LobbyController are measured, and a picture is saved if a folder was given. One test
 * holds all rounds, so everything with state is made anew inside the loop.
 */
#include <cstdlib>

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/LobbyController.h"
#include "client/lobby/RegistrationController.h"
#include "client/lobby/StartMenuController.h"
#include "client/ui/MessageBox.h"
#include "client/ui/UIController.h"
#include "common/protocol/ESubScreen.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "platform/files/Folders.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"

// The lobby's registration page as a person sees it, in both languages and on both kinds of screens: no text leaves its
// place. With SHOTS=folder in the environment its pictures are kept there, to be looked at.
namespace Trelvane::Client
{
    namespace
    {
        using EView = RegistrationController::EView;

        // Compares the size a text takes with the area it was given, allowing one unit for
        // rounding. In an area 200 wide, a text of 200.6 passes and one of 201.5 fails.
        void CheckTexts(const std::string& page)
        {
            for (auto* text : LobbyController::I->GetComponentsBelow<Text>())
            {
                const auto room = text->Area().Size();
                const auto size = text->Layout().Size();
                EXPECT_LE(size.X, room.X + 1) << page << ": " << text->Content;
                EXPECT_LE(size.Y, room.Y + 1) << page << ": " << text->Content;
            }
        }
    }

    TEST(LobbyPageTest, EveryTextHasItsPlace)
    {
        const TemporaryFolder folder;
        ::setenv("TRELVANE_KEYS", folder.Path("keys").c_str(), 1);
        Folders::SetData(folder.Path("data"));
        TextLocalExt::Init(&FileResource::Load);
        // Null when the variable isn't set; then the texts are checked and no picture is written.
        const auto* shots = std::getenv("SHOTS");
        for (const auto* language : {"En", "Ru"})
            for (const auto& [width, height] : {std::pair{1280, 720}, {800, 1024}})
            {
                // Set before the interface is cloned, so that its texts are made in this language
                // from the start.
                TextLocalExt::SetCurrentLanguage(language);
                const auto window = Window::Open({"Lobby", width, height, true});
                ASSERT_TRUE(window) << window.Error();
                // The order of these locals matters: they are destroyed from last to first, so the
                // interface goes before the window it was given.
                FrameLoop loop(0.25f);
                Input input;
                Interface interface(**window);
                // The game client is static and would carry over from the round before, so each
                // round puts a new one in its place.
                ServerController::Game = MakeRef<GameClient>();
                Object::Create().AddComponent<PlayerModel>();
                Clone(Templates::Find("UI/UIController"));
                UIController::I->SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyRegistration, false);
                for (int i = 0; i < 1000 && !UIController::I->IsSettled(); ++i)
                    loop.RunFrame();
                auto& panel = *RegistrationController::I;
                const auto keep = [&](const std::string& view)
                {
                    // Gives the view time to settle before it is measured and its picture taken.
                    loop.RunFor(0.5f);
                    // Gives names such as "Login-En-1280", used for the failure message and for
                    // the file. The width is enough to tell the two sizes apart.
                    const auto page = fmt::format("{}-{}-{}", view, language, width);
                    CheckTexts(page);
                    if (shots)
                        EXPECT_TRUE((*window)->Read().SavePng(fmt::format("{}/{}.png", shots, page)));
                };
                keep("Login");
                panel.SwichView(EView::Register);
                keep("Register");
                // The steps build on each other: the realm window opens from the registration
                // view, and the question comes while that window is still open.
                panel.OpenRealmWindow();
                keep("Realms");
                MessageBox::I().Show(TextResource::ВыУвереныЧтоХотитеПропуститьТуториал, [] {}, TextResource::Да);
                keep("Question");
            }
        // The data folder is a global setting and would otherwise go on pointing into this test's
        // temporary folder.
        Folders::SetData("");
    }
}
