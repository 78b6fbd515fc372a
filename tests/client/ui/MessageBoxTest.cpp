/*
 * Drives a message box by its handlers and a simulated clock, and checks how often its callback
 * runs, when it goes away and which pages it brings up. The fixture clones the controller and sets
 * the lobby page before it starts to listen, so Pages holds only what follows in the test itself.
 * Frames are run before a test looks whether an answered box has gone.
 */
#include "client/ui/MessageBox.h"

#include <gmock/gmock.h>

#include "TemporaryFolder.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/UIController.h"
#include "common/protocol/ESubScreen.h"
#include "platform/files/Folders.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        using testing::ElementsAre;

        class MessageBoxTest : public testing::Test
        {
        protected:
            MessageBoxTest()
            {
                Clone(Templates::Find("UI/UIController"));
                UIController::I->SetStatus(ESubScreen::LobbyLobby);
                GameEvents::OnScreenChange.Add([this](ESubScreen page, EScreen) { Pages.push_back(page); });
            }
            // The handler holds this fixture; left in the shared event it would write to Pages
            // after they are gone.
            ~MessageBoxTest() override { GameEvents::OnScreenChange.Clear(); }

            FrameLoop Loop{0.05f};
            Input Keys;
            Interface Screen{{1280, 720}};
            std::vector<ESubScreen> Pages;
        };
    }

    TEST_F(MessageBoxTest, ADoubleTapAnswersOnce)
    {
        int answers = 0;
        auto& box = MessageBox::I().Show("Sure?", [&] { ++answers; }, "Yes");
        Loop.RunFor(0.5f);
        box.OnClick(); // beside the buttons
        EXPECT_TRUE(box.IsActive());
        box.OnOkClick();
        // No frame runs between the taps, so the box has to refuse the second answer at once, not
        // only when it is out of sight.
        box.OnOkClick();
        box.OnCancelClick();
        Loop.RunFor(0.5f);
        EXPECT_EQ(answers, 1);
        EXPECT_FALSE(box.IsActive());
        EXPECT_THAT(Pages, ElementsAre(ESubScreen::MessageBox, ESubScreen::LobbyLobby));
    }

    TEST_F(MessageBoxTest, AnAnswerMayAskTheNextQuestion)
    {
        auto& box = MessageBox::I();
        // The callback shows the same box again while its first answer is still being handled, so
        // the end of the first question must not close the second.
        box.Show("First?", [&] { box.Show("Second?", [] {}, "Yes"); }, "Yes");
        box.OnOkClick();
        Loop.RunFor(1);
        EXPECT_TRUE(box.IsActive());
        EXPECT_EQ(box.Caption->Content, "Second?");
    }

    // The first one's end takes the box away; the second one's changes nothing more.
    TEST_F(MessageBoxTest, MessagesGoByThemselvesWhateverThePace)
    {
        Clock::SetScale(1.5f);
        auto& box = MessageBox::I().Show("First", 3);
        Loop.RunFor(1.5f);
        box.Show("Second", 3);
        // At scale 1.5 the time since First is 1.5 + 2.7 = 4.2, or 2.8 real seconds, just under
        // its 3. With 0.9 more it is 3.4 and the box goes, though Second alone would have lasted
        // until 1 + 3 = 4.
        Loop.RunFor(2.7f); // 2.8 seconds of real time
        EXPECT_TRUE(box.IsActive());
        Loop.RunFor(0.9f);
        EXPECT_FALSE(box.IsActive());
        Loop.RunFor(3);
        EXPECT_THAT(Pages, ElementsAre(ESubScreen::MessageBox, ESubScreen::LobbyLobby));
    }

    TEST_F(MessageBoxTest, APasswordIsAskedFor)
    {
        const TemporaryFolder folder;
        ::setenv("TRELVANE_KEYS", folder.Path("keys").c_str(), 1);
        Folders::SetData(folder.Path("data"));
        ServerController::SaveLogin("iva", "right");
        int answers = 0;
        auto& box = MessageBox::I().Show("Sure?", [&] { ++answers; }, "Yes", true);
        Loop.RunFor(0.2f);
        // A wrong password neither runs the callback nor closes the box, so the next try goes to
        // the same one.
        box.Password->SetContent("wrong");
        box.OnOkClick();
        Loop.RunFor(0.5f);
        EXPECT_TRUE(box.IsActive());
        EXPECT_EQ(answers, 0);
        box.Password->SetContent("right");
        box.OnOkClick();
        Loop.RunFor(0.5f);
        EXPECT_EQ(answers, 1);
        EXPECT_EQ(box.Password->Content(), "");
        EXPECT_FALSE(box.IsActive());
        Folders::SetData("");
    }
}
