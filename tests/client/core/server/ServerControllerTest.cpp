/*
 * Plays logins, losses of the connection and refusals against a scripted server and looks at what
 * the client sends and keeps. Until runs the loop until a condition holds; then the order of codes
 * in Server_->Requests and the sent names and passwords in Logins are compared. A loss has fixed
 * steps: Disconnect, wait for the window, Close it, and only then does the client log in again.
 * Setting Refusal makes the server reject logins, and taking OnGame away leaves them unanswered.
 * Login, password and options are also read from storage, since they have to outlive the session.
 */
#include "client/core/server/ServerController.h"

#include <gmock/gmock.h>

#include <algorithm>

#include "client/LoginFixture.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/server/FirstAccount.h"
#include "client/ui/DisconnectController.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "common/player/GameState.h"
#include "common/player/PlayerOptions.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/ESubScreen.h"
#include "platform/files/Files.h"
#include "platform/files/SealedFiles.h"

namespace Trelvane::Client
{
    namespace
    {
        using testing::ElementsAre;
        using testing::MatchesRegex;

        class ServerControllerTest : public LoginFixture
        {
        protected:
            // The name in the answer is hero77 whatever login was sent, so a new device learns its
            // real login from here. Only the id tells the accounts apart: 8a for other, 7f for the
            // rest.
            Player Known(const std::string& login) const override
            {
                Player player("hero77", "");
                player._id = login == "other" ? "8a" : "7f";
                player.Characters = {MakeRef<Character>()};
                player.Characters[0]->Name = "Iva";
                return player;
            }

            // Keeps the order of arrival, because the tests check the sequence and not just which
            // codes came.
            std::vector<Op> Codes() const
            {
                std::vector<Op> codes;
                for (const auto& request : Server_->Requests)
                    codes.push_back(ScriptedServer::CodeOf(request));
                return codes;
            }
        };
    }

    TEST_F(ServerControllerTest, ANewDeviceGetsAnAccountAndKeepsItOverALostConnection)
    {
        ASSERT_TRUE(Until([this] { return Server_->Requests.size() == 2; }));
        EXPECT_THAT(Codes(), ElementsAre(Op::Login, Op::Time));
        ASSERT_EQ(Logins.size(), 1u);
        // A device without an account sends the login Log and a password of twelve characters that
        // it has made up; 0 and 1 do not occur in it.
        EXPECT_THAT(Logins[0], MatchesRegex("Log [a-z2-9]{12}"));
        EXPECT_EQ(ServerController::GetUserId(), "7f");
        EXPECT_EQ(PlayerModel::I->Character->Name, "Iva");

        // Only the requests are cleared. Logins keeps the first entry, so the login after the loss
        // is found at index 1.
        Server_->Requests.clear();
        Server_->Disconnect(Server_->Last);
        ASSERT_TRUE(Until([] { return UIObjects::Disconnect()->IsActive(); }));
        EXPECT_EQ(ServerController::I->CurrentState, Network::EClientState::Disconnected);
        EXPECT_EQ(PlayerModel::I->Character->Name, "Iva"); // the state stays while nobody answers

        UIObjects::Disconnect()->Close();
        ASSERT_TRUE(Until([this] { return Server_->Requests.size() == 3; }));
        // SelectCharacter now stands between the two codes of the first login, since the player
        // already had a character before the loss.
        EXPECT_THAT(Codes(), ElementsAre(Op::Login, Op::SelectCharacter, Op::Time));
        // Cutting the four characters of "Log " leaves the password: it is the same as before, now
        // under the name that the server gave.
        EXPECT_EQ(Logins[1], "hero77 " + Logins[0].substr(4));
    }

    TEST_F(ServerControllerTest, TheFirstLoginOutlivesALostConnection)
    {
        // Without OnGame the login arrives but gets no answer, so the connection is lost in the
        // middle of it. The handler is put back before the window is closed, or the second login
        // would wait as well.
        const auto answer = std::exchange(Server_->OnGame, nullptr);
        ASSERT_TRUE(Until([this] { return Server_->Requests.size() == 1; }));
        Server_->Disconnect(Server_->Last);
        ASSERT_TRUE(Until([] { return UIObjects::Disconnect()->IsActive(); }));
        Server_->OnGame = answer;
        UIObjects::Disconnect()->Close();
        ASSERT_TRUE(Until([] { return PlayerModel::IsPlayer; }));
        // The logout marks the end of the list. Anything the client sends by itself goes before
        // it, so a SelectCharacter would take the fourth place and fail the comparison.
        ServerController::Game->SendLogout(); // behind what is sent by itself
        ASSERT_TRUE(Until([this] { return Server_->Requests.size() == 4; }));
        EXPECT_THAT(Codes(), ElementsAre(Op::Login, Op::Login, Op::Time, Op::Logout)) << "nobody has come back";
    }

    TEST_F(ServerControllerTest, ATypedLoginIsSentAgainAfterALostConnectionAndKeptOnceAccepted)
    {
        ASSERT_TRUE(Until([this] { return Server_->Requests.size() == 2; }));
        // Lets the first login settle before the server falls silent for the second one.
        Loop.RunFor(0.1F);
        const auto answer = std::exchange(Server_->OnGame, nullptr);
        ServerController::I->DoLogIn("other", "typed");
        ASSERT_TRUE(Until([this] { return Server_->Requests.size() == 3; }));
        Server_->Disconnect(Server_->Last);
        ASSERT_TRUE(Until([] { return UIObjects::Disconnect()->IsActive(); }));
        // A typed password is not stored before the server accepts it, yet it has to survive the
        // loss in memory, for the login is repeated with it.
        EXPECT_NE(ServerController::GetPassword(), "typed");
        Server_->OnGame = answer;
        UIObjects::Disconnect()->Close();
        ASSERT_TRUE(Until([] { return !ServerController::I->IsTryingLogin(); }));
        EXPECT_EQ(PlayerModel::Id(), "8a");
        EXPECT_EQ(Logins.back(), "other typed");
        EXPECT_EQ(ServerController::GetPassword(), "typed");
    }

    // A ring may point at something there.
    TEST_F(ServerControllerTest, WhoComesBackIsStillOnTheSocialMap)
    {
        ASSERT_TRUE(Until([this] { return Server_->Requests.size() == 2; }));
        auto& screens = Object::Create().AddComponent<UIController>();
        screens.SetStatus(ESubScreen::SocialMap);
        // The help only lies over the map. What the server is told has to be the screen
        // underneath, not the one on top.
        screens.LieOver(*ServerController::I, ESubScreen::OuterHelp);
        Server_->Requests.clear();
        Server_->Disconnect(Server_->Last);
        ASSERT_TRUE(Until([] { return UIObjects::Disconnect()->IsActive(); }));
        UIObjects::Disconnect()->Close();
        // Time is the last thing sent after a return, so by then the status has gone out too. The
        // number of requests is not fixed here, hence the search for the code.
        ASSERT_TRUE(Until([this] { return std::ranges::count(Codes(), Op::Time) > 0; }));
        ESubScreen told{};
        for (const auto& request : Server_->Requests)
            if (ScriptedServer::CodeOf(request) == Op::GameStatus)
                told = Serialization::FromBsonA<GameState>(
                           *Network::Find<Network::Bytes>(request.Parameters, ToNumber(EParameterCode::BsonData)))
                           ->SubScreen;
        EXPECT_EQ(told, ESubScreen::SocialMap);
    }

    TEST_F(ServerControllerTest, ALockedKeyringCostsNobodyHisPassword)
    {
        ASSERT_TRUE(Until([] { return ServerController::GetLogin() == "hero77"; }));
        Credentials::Remove(ServerController::Password); // a locked one knows nothing either
        EXPECT_EQ(ServerController::GetPassword(), "");
        // An empty answer must not make the client create a password and store it: once the
        // keyring opens, that one would have replaced the real one.
        EXPECT_FALSE(Credentials::Read(ServerController::Password)) << "another one would have taken its place";
    }

    TEST_F(ServerControllerTest, BesideAnotherGameALoginKeepsItsPassword)
    {
        ASSERT_TRUE(Until([] { return ServerController::GetLogin() == "hero77"; }));
        const auto password = ServerController::GetPassword();
        // Writing past the client changes the files but not what it holds in memory, just as a
        // second game with the same folders would.
        const auto stored = Folders::Data() + "/preferences";
        Files::Write(stored, std::string(ServerController::Login) + "\tbob\n");
        SealedFiles(Folders::Data() + "/credentials", Folders::Keys() + "/credentials.key")
            .Write(ServerController::Password, "bob's");
        EXPECT_EQ(ServerController::GetPassword(), password) << "by it he comes back after a lost connection";
        // The login has not changed for this client, but the file now says bob, so it has to be
        // written all the same. Skipping equal values by a look at memory would leave bob there.
        ServerController::SaveLogin("hero77", password);
        EXPECT_THAT(*Files::ReadText(stored), testing::HasSubstr("\thero77\n"));
    }

    // Nobody knows the password of the first one.
    TEST_F(ServerControllerTest, AnAccountThatIsMadeWhileTheKeyringIsLockedLeavesTheFirstOne)
    {
        ASSERT_TRUE(Until([] { return ServerController::GetLogin() == "hero77"; }));
        // Read before the store is emptied, to compare it at the end with what the first account
        // has kept.
        const auto password = ServerController::GetPassword();
        Credentials::Remove(ServerController::Password);
        ServerController::I->DoLogIn("other", "typed");
        // The typed password appears in the store only after the login was accepted, so this waits
        // for the change of account.
        ASSERT_TRUE(Until([] { return ServerController::GetPassword() == "typed"; }));
        const auto first = FirstAccount::Get();
        ASSERT_TRUE(first);
        EXPECT_EQ(first->Login + " " + first->Password, "hero77 " + password);
    }

    TEST_F(ServerControllerTest, WhoPlaysOnOnAnotherDeviceIsNotThrownOutThere)
    {
        ASSERT_TRUE(Until([this] { return Server_->Requests.size() == 2; }));
        // The event comes before the loss and tells the client that it is no ordinary one.
        Server_->SendEvent(Server_->Last, ToNumber(EventCode::GameServerOffline), {});
        Server_->Disconnect(Server_->Last);
        ASSERT_TRUE(Until([] { return UIObjects::Disconnect()->IsActive(); }));
        // After twice the ShowSeconds the window is still open, so no login has started by itself.
        // Such a login would end the game on the other device.
        Loop.RunFor(2 * DisconnectController::ShowSeconds);
        EXPECT_TRUE(UIObjects::Disconnect()->IsActive());

        UIObjects::Disconnect()->Close(); // he comes back to this one
        EXPECT_TRUE(Until([this] { return Logins.size() == 2; }));
    }

    TEST_F(ServerControllerTest, ARefusedLoginIsToldOnce)
    {
        ExpectError("UserBlocked");
        // Set before the loop first runs, so the very first login already meets it.
        Refusal = ToNumber(EErrorCode::UserBlocked);
        std::vector<EErrorCode> reasons;
        ServerController::Game->OnLoggedFailed.Add([&](EErrorCode code) { reasons.push_back(code); });
        ASSERT_TRUE(Until([&] { return !reasons.empty(); }));
        EXPECT_THAT(reasons, ElementsAre(EErrorCode::UserBlocked));
        EXPECT_EQ(ServerController::GetUserId(), "");
    }

    TEST_F(ServerControllerTest, EachPlayerOfADeviceHasHisOwnSettings)
    {
        // A reference to the one options object: it sees the change of player only if the options
        // are loaded into that object and not into a new one.
        auto& infoSeconds = PlayerOptions::I().InfoCloseTime;
        const auto logIn = [this](const char* login, const char* id)
        {
            ServerController::I->DoLogIn(login, "password");
            // The id alone is not enough, for the try may still be under way when it changes.
            return Until([id] { return PlayerModel::Id() == id && !ServerController::I->IsTryingLogin(); });
        };
        ASSERT_TRUE(Until([] { return PlayerModel::IsPlayer; }));
        infoSeconds = 3;
        PlayerOptions::I().Save();
        ASSERT_TRUE(logIn("other", "8a"));
        // The 3 is saved for 7f. 8a has nothing saved and goes on with 3, then saves 5; back at 7f
        // the value is 3 again, so the 5 has not reached the other player.
        EXPECT_EQ(infoSeconds, 3) << "who is new keeps what he sees";
        infoSeconds = 5;
        PlayerOptions::I().Save();
        ASSERT_TRUE(logIn("hero77", "7f"));
        EXPECT_EQ(infoSeconds, 3);
    }

    TEST_F(ServerControllerTest, ABusyServerIsAskedAgain)
    {
        ExpectError("ServerFull");
        Refusal = ToNumber(EErrorCode::ServerFull);
        ASSERT_TRUE(Until([&] { return Logins.size() == 1; }));
        // Nobody logs in by hand from here on: the second login is the client's own, and it is
        // accepted.
        Refusal = 0;
        ASSERT_TRUE(Until([] { return PlayerModel::IsPlayer; }));
        EXPECT_EQ(Logins.size(), 2u);
    }

    TEST_F(ServerControllerTest, WhoIsRefusedAfterALossIsLoggedOut)
    {
        ExpectError("UserBlocked");
        ASSERT_TRUE(Until([] { return PlayerModel::IsPlayer; }));
        // Set only after the first login, so that the return is refused. Unlike a mere loss, which
        // leaves the player's state in place, this ends with IsPlayer false.
        Refusal = ToNumber(EErrorCode::UserBlocked);
        Server_->Disconnect(Server_->Last);
        ASSERT_TRUE(Until([] { return UIObjects::Disconnect()->IsActive(); }));
        UIObjects::Disconnect()->Close();
        ASSERT_TRUE(Until([] { return !PlayerModel::IsPlayer; }));
    }

    TEST_F(ServerControllerTest, TheRealmsGoRoundAndAreRemembered)
    {
        Loop.RunFrame();
        auto& server = *ServerController::I;
        // Each pair fits (from + 1) modulo 3: 2 wraps round to 0, 0 goes on to 1, and 3, which is
        // past the last realm, lands on 1. The choice has to be in the preferences at once.
        for (const auto& [from, to] : {std::pair{2, 0}, {0, 1}, {3, 1}})
        {
            server.ServerHost = static_cast<EServerHosts>(from);
            server.ChangeRealm();
            EXPECT_EQ(ToNumber(server.ServerHost), to);
            EXPECT_EQ(Preferences::GetInt(ServerController::Realm), to);
        }
    }
}
