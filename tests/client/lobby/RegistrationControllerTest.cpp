/*
 * Plays the start of the client against a scripted server, from the first login to the lobby's
 * registration panel. The tests wait for a view with UntilView, type into the panel's fields and
 * press its one start button, whose meaning changes with the view. What they check is the panel,
 * the login kept by ServerController and the requests that reached the server. Most waits depend
 * on messages going back and forth, so they go through Until and not through a fixed number of
 * frames.
 */
#include "client/lobby/RegistrationController.h"

#include <gmock/gmock.h>

#include "client/LoginFixture.h"
#include "client/lobby/LobbyController.h"
#include "client/ui/UIController.h"
#include "common/player/heroes/Character.h"
#include "common/texts/TextResource.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    namespace
    {
        using EStage = CreateHeroStageE;
        using EView = RegistrationController::EView;
        using testing::ElementsAre;

        // The game from its start to the lobby; the server's player has no heroes.
        class RegistrationControllerTest : public LoginFixture
        {
        protected:
            RegistrationControllerTest()
            {
                // Static, so it is set before the interface is cloned and set back in the
                // destructor; otherwise one test's login would reach into the next.
                PlayerModel::IsPlayer = false;
                Clone(Templates::Find("UI/UIController"));
            }
            ~RegistrationControllerTest() override { PlayerModel::IsPlayer = false; }

            // Waits until the panel exists, is active, stands in the given view and has a login in
            // its field. The order counts: until the page is made the link is empty, and the first
            // test keeps the others from reading through it. The result is that of Until, so
            // callers wrap it in ASSERT_TRUE before they touch the panel.
            bool UntilView(EView view)
            {
                return Until(
                    [view]
                    {
                        return Panel() && Panel()->GetObject().IsActive() && Panel()->State == view &&
                               Panel()->Login->Content() != "";
                    });
            }

            // Returns the static link itself, so each call sees the panel of the moment, or none
            // before the page is there.
            static const Link<RegistrationController>& Panel() { return RegistrationController::I; }
            static PlayButtonController& Start() { return *Panel()->PlayButton; }

            Input Keys;
            Interface Screen{{1280, 720}};
        };
    }

    TEST_F(RegistrationControllerTest, ANewPlayerIsLedToHisFirstHero)
    {
        ASSERT_TRUE(UntilView(EView::Play));
        EXPECT_EQ(UIController::I->SubScreen(), ESubScreen::LobbyRegistration);
        // The server's player has no heroes, so the button leads to the making of one and not into
        // the game.
        EXPECT_EQ(Start().CurStage, EStage::GotoHeroGenerator);
        EXPECT_EQ(Start().StartButtonText->Content, TextResource::CreateHero);
        EXPECT_TRUE(Start().StartButton->CanPress());
    }

    TEST_F(RegistrationControllerTest, ARefusedLoginIsToldAndNotKept)
    {
        ExpectError("UserBlocked");
        // Set before the first wait, so that the login the client tries by itself at the start is
        // refused already and the panel falls back to the Login view.
        Refusal = ToNumber(EErrorCode::UserBlocked);
        ASSERT_TRUE(UntilView(EView::Login));
        const auto stored = ServerController::GetLogin();
        Panel()->Login->SetContent("iva@trelvane.ru");
        Panel()->Password->SetContent("wrong");
        Loop.RunFor(0.5f);
        // Forgets the logins of the start, so that the list checked at the end holds just those
        // typed here.
        Logins.clear();
        Start().StartButton->Click();
        Loop.RunFor(0.2f);
        Start().StartButton->Click(); // it waits: nothing is sent twice
        const auto& menu = StartMenuController::I;
        // The help button appearing is the sign that the refusal has arrived; the text and the
        // stored login are read after it.
        ASSERT_TRUE(Until([&] { return menu->HelpButton->IsActive(); }));
        EXPECT_EQ(menu->HelpText->Content, TextResource::InvalidUserNameOrPassword);
        EXPECT_EQ(ServerController::GetLogin(), stored);

        Refusal = 0;
        Panel()->Password->SetContent("right");
        Loop.RunFor(0.5f);
        Start().StartButton->Click();
        ASSERT_TRUE(UntilView(EView::Play));
        // Three clicks, two logins: the click made while the button was waiting has sent nothing.
        EXPECT_THAT(Logins, ElementsAre("iva@trelvane.ru wrong", "iva@trelvane.ru right"));
        // The login may be stored a little after the view has changed, hence the wait. The
        // password is read once the login is there.
        EXPECT_TRUE(Until([] { return ServerController::GetLogin() == "iva@trelvane.ru"; }));
        EXPECT_EQ(ServerController::GetPassword(), "right");
        EXPECT_TRUE(menu->ProgressButton->CanPress());
    }

    TEST_F(RegistrationControllerTest, WhoGoesBackFindsHisOwnLoginAgain)
    {
        ASSERT_TRUE(UntilView(EView::Play));
        // The login of the start has to be over before the panel is taken to another view.
        ASSERT_TRUE(Until([] { return !ServerController::I->IsTryingLogin(); }));
        // Copies, since the fields themselves are overwritten below.
        const auto own = Panel()->Login->Content(), password = Panel()->Password->Content();
        Panel()->PressLogIn(); // as another player
        ASSERT_EQ(Panel()->State, EView::Login);
        Panel()->Login->SetContent("iva@trelvane.ru");
        Panel()->Password->SetContent("forgotten");
        // Opening the panel again must drop what was typed and never sent, and put the player's
        // own login back.
        Panel()->Show();
        EXPECT_EQ(Panel()->Login->Content(), own);
        EXPECT_EQ(Panel()->Password->Content(), password);
    }

    // Nobody knows the password that was made for him.
    TEST_F(RegistrationControllerTest, AnotherPlayerLeadsBackToTheAccountThatTheDeviceWasGiven)
    {
        ASSERT_TRUE(UntilView(EView::Play));
        ASSERT_TRUE(Until([] { return !ServerController::I->IsTryingLogin(); }));
        // Stands for the account made for the device: its login is not an address, which sets it
        // apart from the two used below.
        ServerController::SaveLogin("player7", "made for it");
        // Two other players in a row, because one would not be enough: a client that remembered
        // just the login before the current one would offer the first sister here and not
        // "player7".
        for (const std::string sister : {"iva@trelvane.ru", "ada@trelvane.ru"})
        {
            Panel()->PressLogIn();
            Panel()->Login->SetContent(sister);
            Panel()->Password->SetContent("hers");
            Loop.RunFor(0.5f);
            Start().StartButton->Click();
            ASSERT_TRUE(Until([&] { return ServerController::GetLogin() == sister; }));
            ASSERT_TRUE(UntilView(EView::Play));
        }
        Panel()->PressLogIn();
        EXPECT_EQ(Panel()->Login->Content(), "player7");
        EXPECT_EQ(Panel()->Password->Content(), "made for it");

        // With an address, it can no longer be reached by the login that it was given.
        ServerController::SaveLogin("player7", "made for it");
        // Called directly, as if the server had accepted the change. From here on the account that
        // the device was given is offered under its new login.
        ServerController::Game->OnChangeLogin("own@trelvane.ru", "chosen");
        Panel()->PressLogIn();
        EXPECT_EQ(Panel()->Login->Content(), "own@trelvane.ru");
    }

    TEST_F(RegistrationControllerTest, ARegistrationWithoutAnswerCanBeSentAgain)
    {
        // Counts the registrations among all requests the server has received so far. The number
        // never starts again, so the second attempt is seen as 2.
        const auto sent = [this]
        {
            return std::ranges::count_if(Server_->Requests, [](const auto& request)
                                         { return ScriptedServer::CodeOf(request) == Op::Registration; });
        };
        ASSERT_TRUE(UntilView(EView::Play));
        Panel()->ShowRegWindow();
        Panel()->Login->SetContent("iva@trelvane.ru");
        Panel()->Password->SetContent("12345");
        Loop.RunFor(0.5f);
        Start().StartButton->Click();
        ASSERT_TRUE(Until([&] { return sent() == 1; }));
        EXPECT_TRUE(Start().StartButton->IsWaiting());
        // The connection breaks in place of an answer. That has to end the button's waiting, or
        // the player could never try again.
        Server_->Disconnect(Server_->Last);
        ASSERT_TRUE(Until([] { return !Start().StartButton->IsWaiting(); }));
        Loop.RunFor(0.5f); // a double tap counts once
        Start().StartButton->Click();
        EXPECT_TRUE(Until([&] { return sent() == 2; }));
    }

    TEST_F(RegistrationControllerTest, ANewAccountNeedsAnAddressAndAPassword)
    {
        ASSERT_TRUE(UntilView(EView::Play));
        Panel()->SwichView(EView::Register);
        // The cases stand on both sides of each rule: five characters of password pass and four
        // don't, spaces around the address do no harm, and a capital letter in it is refused.
        // Where address and password are both wrong, the help speaks of the address.
        const struct
        {
            const char *Login, *Password;
            const std::string* Help; // none: it may be sent
        } cases[] = {
            {"iva@trelvane.ru", "12345", nullptr},
            {" iva@trelvane.ru ", "12345", nullptr},
            {"Iva@trelvane.ru", "12345", &TextResource::УкажитеДействительныйEMail},
            {"iva", "1234", &TextResource::УкажитеДействительныйEMail},
            {"iva@trelvane.ru", "1234", &TextResource::УкажитеПарольДлинойНеМенее5Символов},
        };
        for (const auto& [login, password, help] : cases)
        {
            SCOPED_TRACE(std::string(login) + " " + password);
            Panel()->Login->SetContent(login);
            Panel()->Password->SetContent(password);
            // No frame is run in between: the button and the help must follow the fields as soon
            // as their content is set.
            EXPECT_EQ(Start().StartButton->IsInteractable, !help);
            EXPECT_EQ(StartMenuController::I->HelpButton->IsActive(), help != nullptr);
            if (help)
                EXPECT_EQ(StartMenuController::I->HelpText->Content, *help);
        }
    }
}
