#include "client/core/server/ServerController.h"

#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "TemporaryFolder.h"
#include "client/core/ScriptedServer.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/server/GameClient.h"
#include "client/ui/DisconnectController.h"
#include "client/ui/UIObjects.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EventCode.h"
#include "common/protocol/Serialization.h"
#include "platform/files/Credentials.h"
#include "platform/files/Folders.h"
#include "platform/files/Preferences.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        using Common::EParameterCode;
        using Op = Common::OperationCode;
        using testing::ElementsAre;
        using testing::MatchesRegex;

        // The real client between its frames, and a server that knows one player.
        class ServerControllerTest : public testing::Test
        {
        protected:
            ServerControllerTest()
            {
                ::setenv("TRELVANE_KEYS", Folder.Path("keys").c_str(), 1);
                Folders::SetData(Folder.Path("data"));
                Preferences::DeleteAll();
                Platform::Credentials::Remove(ServerController::Password);
                Server_ = ScriptedServer::Start();
                Server_->OnGame = [this](const Network::Message& request) { Answer(request); };
                auto& game = Object::Create("Game");
                game.AddComponent<ServerController>();
                game.AddComponent<PlayerModel>();
            }
            ~ServerControllerTest() override
            {
                ServerController::Game = nullptr;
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
                Common::Player player("hero77", "");
                player._id = "7f";
                player.Characters = {MakeRef<Common::Character>()};
                player.Characters[0]->Name = "Iva";
                Server_->SendEvent(Server_->Last, ToNumber(Common::EventCode::PlayerProfile),
                                   {{ToNumber(EParameterCode::ProfileData), Common::Serialization::ToBsonA(player)}});
            }

            template <class Test>
            bool Until(Test test)
            {
                return Server_->Until([this] { Loop.RunFrame(); }, test);
            }

            std::vector<Op> Codes() const
            {
                std::vector<Op> codes;
                for (const auto& request : Server_->Requests)
                    codes.push_back(ScriptedServer::CodeOf(request));
                return codes;
            }

            TemporaryFolder Folder;
            std::unique_ptr<ScriptedServer> Server_;
            std::vector<std::string> Logins; // with their passwords
            int16_t Refusal = 0;
            FrameLoop Loop{0.01f};
        };
    }

    TEST_F(ServerControllerTest, ANewDeviceGetsAnAccountAndKeepsItOverALostConnection)
    {
        ASSERT_TRUE(Until([this] { return Server_->Requests.size() == 2; }));
        EXPECT_THAT(Codes(), ElementsAre(Op::Login, Op::Time));
        ASSERT_EQ(Logins.size(), 1u);
        EXPECT_THAT(Logins[0], MatchesRegex("Log [a-z2-9]{12}"));
        EXPECT_EQ(ServerController::GetUserId(), "7f");
        EXPECT_EQ(PlayerModel::I->Character->Name, "Iva");

        Server_->Requests.clear();
        Server_->Disconnect(Server_->Last);
        ASSERT_TRUE(Until([] { return UIObjects::Disconnect()->IsActive(); }));
        EXPECT_EQ(ServerController::I->CurrentState, Network::EClientState::Disconnected);
        EXPECT_EQ(PlayerModel::I->Character->Name, "Iva"); // the state stays while nobody answers

        UIObjects::Disconnect()->Close();
        ASSERT_TRUE(Until([this] { return Server_->Requests.size() == 3; }));
        EXPECT_THAT(Codes(), ElementsAre(Op::Login, Op::SelectCharacter, Op::Time));
        EXPECT_EQ(Logins[1], "hero77 " + Logins[0].substr(4));
    }

    TEST_F(ServerControllerTest, ARefusedLoginIsToldOnce)
    {
        ExpectError("UserBlocked");
        Refusal = ToNumber(Common::EErrorCode::UserBlocked);
        std::vector<Common::EErrorCode> reasons;
        ServerController::Game->OnLoggedFailed.Add([&](Common::EErrorCode code) { reasons.push_back(code); });
        ASSERT_TRUE(Until([&] { return !reasons.empty(); }));
        EXPECT_THAT(reasons, ElementsAre(Common::EErrorCode::UserBlocked));
        EXPECT_EQ(ServerController::GetUserId(), "");
    }

    TEST_F(ServerControllerTest, TheRealmsGoRoundAndAreRemembered)
    {
        Loop.RunFrame();
        auto& server = *ServerController::I;
        for (const auto& [from, to] : {std::pair{2, 0}, {0, 1}, {3, 1}})
        {
            server.ServerHost = static_cast<Common::EServerHosts>(from);
            server.ChangeRealm();
            EXPECT_EQ(ToNumber(server.ServerHost), to);
            EXPECT_EQ(Preferences::GetInt(ServerController::Realm), to);
        }
    }
}
