#include "client/lobby/RegistrationController.h"

#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "TemporaryFolder.h"
#include "client/core/ScriptedServer.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/LobbyController.h"
#include "client/ui/UIController.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EventCode.h"
#include "common/protocol/Serialization.h"
#include "common/util/TextResource.h"
#include "platform/files/Credentials.h"
#include "platform/files/Folders.h"
#include "platform/files/Preferences.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        using Common::EParameterCode;
        using Common::ESubScreen;
        using Common::TextResource;
        using EStage = Common::CreateHeroStageE;
        using EView = RegistrationController::EView;
        using Op = Common::OperationCode;
        using testing::ElementsAre;

        // The game from its start to the lobby, with a server that knows a player without heroes.
        class RegistrationControllerTest : public testing::Test
        {
        protected:
            RegistrationControllerTest()
            {
                ::setenv("TRELVANE_KEYS", Folder.Path("keys").c_str(), 1);
                Folders::SetData(Folder.Path("data"));
                Preferences::DeleteAll();
                Platform::Credentials::Remove(ServerController::Password);
                PlayerModel::IsPlayer = false;
                Server_ = ScriptedServer::Start();
                Server_->OnGame = [this](const Network::Message& request) { Answer(request); };
                auto& game = Object::Create("Game");
                game.AddComponent<ServerController>();
                game.AddComponent<PlayerModel>();
                Clone(Platform::Templates::Find("UI/UIController"));
            }
            ~RegistrationControllerTest() override
            {
                ServerController::Game = nullptr;
                PlayerModel::IsPlayer = false;
                Folders::SetData("");
            }

            void Answer(const Network::Message& request)
            {
                if (ScriptedServer::CodeOf(request) != Op::Login)
                    return;
                const auto text = [&](EParameterCode key)
                { return *Network::Find<std::string>(request.Parameters, ToNumber(key)); };
                Logins.push_back(text(EParameterCode::LoginReg) + " " + text(EParameterCode::Password));
                if (Refusal)
                    return Server_->Answer(Op::Login, Refusal);
                Common::Player player(text(EParameterCode::LoginReg), "");
                Server_->SendEvent(Server_->Last, ToNumber(Common::EventCode::PlayerProfile),
                                   {{ToNumber(EParameterCode::ProfileData), Common::Serialization::ToBsonA(player)}});
                Server_->Answer(Op::Login, 0);
            }

            template <class Test>
            bool Until(Test test)
            {
                return Server_->Until([this] { Loop.RunFrame(); }, test);
            }
            bool UntilView(EView view)
            {
                return Until(
                    [view] {
                        return Panel() && Panel()->GetObject().IsActive() && Panel()->State == view &&
                               Panel()->Login->Content() != "";
                    });
            }

            static const Platform::Link<RegistrationController>& Panel() { return RegistrationController::I; }
            static PlayButtonController& Start() { return *Panel()->PlayButton; }

            TemporaryFolder Folder;
            std::unique_ptr<ScriptedServer> Server_;
            std::vector<std::string> Logins; // with their passwords
            int16_t Refusal = 0;
            FrameLoop Loop{0.01f};
            Input Keys;
            Interface Screen{{1280, 720}};
        };
    }

    TEST_F(RegistrationControllerTest, ANewPlayerIsLedToHisFirstHero)
    {
        ASSERT_TRUE(UntilView(EView::Play));
        EXPECT_EQ(UIController::I->SubScreen(), ESubScreen::LobbyRegistration);
        EXPECT_EQ(Start().CurStage, EStage::GotoHeroGenerator);
        EXPECT_EQ(Start().StartButtonText->Content, TextResource::CreateHero);
        EXPECT_TRUE(Start().StartButton->CanPress());
    }

    TEST_F(RegistrationControllerTest, ARefusedLoginIsToldAndNotKept)
    {
        ExpectError("UserBlocked");
        Refusal = ToNumber(Common::EErrorCode::UserBlocked);
        ASSERT_TRUE(UntilView(EView::Login));
        const auto stored = ServerController::GetLogin();
        Panel()->Login->SetContent("iva@trelvane.ru");
        Panel()->Password->SetContent("wrong");
        Logins.clear();
        Start().StartButton->Click();
        Loop.RunFor(0.2f);
        Start().StartButton->Click(); // it waits: nothing is sent twice
        const auto& menu = StartMenuController::I;
        ASSERT_TRUE(Until([&] { return menu->HelpButton->IsActive(); }));
        EXPECT_EQ(menu->HelpText->Content, TextResource::InvalidUserNameOrPassword);
        EXPECT_EQ(ServerController::GetLogin(), stored);

        Refusal = 0;
        Panel()->Password->SetContent("right");
        Loop.RunFor(0.2f);
        Start().StartButton->Click();
        ASSERT_TRUE(UntilView(EView::Play));
        EXPECT_THAT(Logins, ElementsAre("iva@trelvane.ru wrong", "iva@trelvane.ru right"));
        EXPECT_TRUE(Until([] { return ServerController::GetLogin() == "iva@trelvane.ru"; }));
        EXPECT_EQ(ServerController::GetPassword(), "right");
    }

    TEST_F(RegistrationControllerTest, ANewAccountNeedsAnAddressAndAPassword)
    {
        ASSERT_TRUE(UntilView(EView::Play));
        Panel()->SwichView(EView::Register);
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
            EXPECT_EQ(Start().StartButton->IsInteractable, !help);
            EXPECT_EQ(StartMenuController::I->HelpButton->IsActive(), help != nullptr);
            if (help)
                EXPECT_EQ(StartMenuController::I->HelpText->Content, *help);
        }
    }
}
