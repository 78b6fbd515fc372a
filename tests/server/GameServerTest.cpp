/*
 * Drives a game server from the outside: test clients connect, send operations and check both the
 * return code of the reply and the events the server pushes to them. The fixture shared by the
 * tests holds the server, its settings, its data folder and the clients, so a test can stop the
 * server, alter one of these and call Start() again on the same data. Replies are waited for by
 * the asking helpers, while what reaches another client comes on its own connection and is polled
 * for with Until. The tests about time shift Times::GlobalStart and Uptime::Skipped instead of
 * sleeping.
 */
#include "server/GameServer.h"

#include <filesystem>

#include "common/equipment/CharacterEquipment.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/ChatMessages.h"
#include "common/protocol/people/ChatMessagesList.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/requests/SocialAuth.h"
#include "common/protocol/requests/UserListQuery.h"
#include "common/protocol/results/ListContainers.h"
#include "common/protocol/results/UserListResult.h"
#include "server/ServerTest.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using GameServerTest = ServerTest;

    // One connection goes through the whole life of an account, so the order matters: the login
    // that fails before registration is the very one that succeeds after it.
    TEST_F(GameServerTest, WhoRegistersLogsInWithThatPasswordOnly)
    {
        auto& client = Connect();
        EXPECT_EQ(Ask(client, OperationCode::GetProfile), EErrorCode::OperationDenied);
        EXPECT_EQ(Login(client, "Ann", "password"), EErrorCode::OperationDenied);
        EXPECT_EQ(Register(client, "Ann", "pass"), EErrorCode::OperationInvalid) << "too short";
        EXPECT_EQ(Register(client, "Log", "password"), EErrorCode::OperationInvalid) << "the login of new devices";
        EXPECT_EQ(Register(client, "Ann", "password"), EErrorCode::Ok);
        // Logins are compared without regard to case, so "ann" collides with "Ann". The password
        // here is long enough, which leaves the name as the ground for the refusal.
        EXPECT_EQ(Register(client, "ann", "another one"), EErrorCode::OperationDenied) << "taken";
        // Passwords, unlike logins, do depend on case.
        EXPECT_EQ(Login(client, "Ann", "Password"), EErrorCode::OperationDenied);
        // Neither the refused attempts nor the registration itself pushed an event; the profile
        // comes only with the login below.
        EXPECT_TRUE(client.Events.empty());

        EXPECT_EQ(Login(client, "Ann", "password"), EErrorCode::Ok);
        const auto player = client.Event<Player>(EventCode::PlayerProfile, EParameterCode::ProfileData);
        EXPECT_EQ(player.Account.Login, "Ann");
        EXPECT_EQ(player.Account.Password, "");

        // Logging out ends the session but not the connection: the next request is still answered,
        // with a denial.
        EXPECT_EQ(Ask(client, OperationCode::Logout), EErrorCode::Ok);
        EXPECT_EQ(Ask(client, OperationCode::GetProfile), EErrorCode::OperationDenied);
    }

    TEST_F(GameServerTest, ANewDeviceGetsALoginAndFindsItsAccountAgain)
    {
        // Reads the login the server chose from the profile event, as the reply code does not
        // carry it.
        const auto login = [&](TestClient& client)
        { return client.Event<Player>(EventCode::PlayerProfile, EParameterCode::ProfileData).Account.Login; };
        auto& first = Connect();
        EXPECT_EQ(Login(first, "Log", "kfmwpqrtnbcd"), EErrorCode::Ok);
        const auto own = login(first);
        EXPECT_NE(own, "Log");

        auto& again = Connect(); // the answer got lost
        EXPECT_EQ(Login(again, "Log", "kfmwpqrtnbcd"), EErrorCode::Ok);
        EXPECT_EQ(login(again), own);
        // The second login with the same secret takes the account over, and the server drops the
        // first connection. That happens apart from the reply to the second client, hence the
        // wait.
        EXPECT_TRUE(Until([&] { return !first.IsConnected(); })) << "one place at a time";

        auto& other = Connect();
        EXPECT_EQ(Login(other, "Log", "another secret"), EErrorCode::Ok);
        EXPECT_NE(login(other), own);

        // This login by name is the turning point: the same secret sent with "Log" on the next
        // line opens another account instead of this one.
        EXPECT_EQ(Login(again, own, "kfmwpqrtnbcd"), EErrorCode::Ok);
        EXPECT_EQ(Login(other, "Log", "kfmwpqrtnbcd"), EErrorCode::Ok);
        EXPECT_NE(login(other), own) << "who knows his login is not found by the password alone";

        EXPECT_EQ(Ask(again, OperationCode::ChangeLogin, {{Key::LoginReg, "ann@here.net"}, {Key::Password, "changed"}}),
                  EErrorCode::Ok);
        // Changing the login retires the old pair at once; the account is reached by the new login
        // and password only.
        EXPECT_EQ(Login(other, own, "kfmwpqrtnbcd"), EErrorCode::OperationDenied);
        EXPECT_EQ(Login(other, "ann@here.net", "changed"), EErrorCode::Ok);
    }

    TEST_F(GameServerTest, TwoPlayersTalkAndBecomeFriends)
    {
        auto& ann = Play("Ann");
        auto& bob = Play("Bob");
        const auto annId = ProfileOf(ann)._id, bobId = ProfileOf(bob)._id;

        // The message claims a false sender on purpose: Bob's id as owner and a made-up name.
        ChatMessage message;
        message.Type = EMessageType::Private;
        message.Reciver = bobId;
        message.OwnerId = bobId; // the sender is who he is, whatever he says
        message.Name = "Argus";
        // The control character at the end must be gone when Bob receives the text, so the wait
        // below compares with the bare word.
        message.Text = "привет\x01";
        EXPECT_EQ(AskWith(ann, OperationCode::ChatMessage, message), EErrorCode::Ok);
        // Ann's reply does not prove that Bob's event has arrived, so it is polled for. ASSERT
        // stops the test here, as the lines below read that event.
        ASSERT_TRUE(Until([&] { return bob.Event<ChatMessage>(EventCode::ChatMessage).Text == "привет"; }));
        const auto heard = bob.Event<ChatMessage>(EventCode::ChatMessage);
        // Joining id and name checks both in one comparison: the server has put Ann's own in place
        // of the forged ones.
        EXPECT_EQ(heard.OwnerId + heard.Name, annId + "Ann");

        const FriendCommand addBob(bobId, EFriendCommand::Add, ERatingOrder::Friends);
        const FriendCommand addAnn(annId, EFriendCommand::Add, ERatingOrder::Friends);
        EXPECT_EQ(AskWith(ann, OperationCode::FriendCommand, addBob), EErrorCode::Ok);
        EXPECT_EQ(AskWith(ann, OperationCode::FriendCommand, addBob), EErrorCode::OperationFailed) << "asked already";
        // Bob's Add in return for Ann's is what makes them friends; the list checked at the end
        // says Friend, not merely asked.
        EXPECT_EQ(AskWith(bob, OperationCode::FriendCommand, addAnn), EErrorCode::Ok);

        // While Bob is away, messages wait for him.
        EXPECT_EQ(Ask(bob, OperationCode::Logout), EErrorCode::Ok);
        // Type and receiver are still set from the first message; only the text is new.
        message.Text = "still there?";
        EXPECT_EQ(AskWith(ann, OperationCode::ChatMessage, message), EErrorCode::Ok);
        EXPECT_EQ(Login(bob, "Bob", "password"), EErrorCode::Ok);
        const auto missed = bob.Event<ChatMessagesList>(EventCode::ChatMessages).Messages;
        // Exactly one: the message Bob already heard while he was online is not delivered again.
        ASSERT_EQ(missed.size(), 1u);
        EXPECT_EQ(missed[0]->Text, "still there?");
        EXPECT_EQ(FriendListExt::GetFriendState(bob.Event<FriendList>(EventCode::Friends).Friends, annId),
                  EFriendState::Friend);
    }

    TEST_F(GameServerTest, WhoLogsInOnAnotherDeviceIsToldSoOnTheFirst)
    {
        auto &first = Play("Ann"), &second = Connect();
        const auto isTold = [](const auto& event) { return event.Code == ToNumber(EventCode::GameServerOffline); };
        EXPECT_EQ(Login(second, "Ann", "password"), EErrorCode::Ok);
        // Waiting for the disconnection first means that a notice sent before it is already among
        // the events when they are searched.
        ASSERT_TRUE(Until([&] { return first.State() == Network::EClientState::Disconnected; }));
        EXPECT_TRUE(std::ranges::any_of(first.Events, isTold));
        EXPECT_FALSE(std::ranges::any_of(second.Events, isTold));
    }

    TEST_F(GameServerTest, TheStateOutlivesTheServer)
    {
        auto& ann = Play("Ann");
        EXPECT_EQ(Ask(ann, OperationCode::HeroMessage, {{Key::Id, "I was here"}}), EErrorCode::Ok);
        const auto before = ProfileOf(ann);

        // As a killed process leaves it: what lies in the folder now.
        TemporaryFolder copy;
        // The copy is taken while the server still runs. Whatever an orderly shutdown writes in
        // Server.reset() is then thrown away with the folder and replaced by this copy.
        std::filesystem::copy(Folder.Path(), copy.Path(), std::filesystem::copy_options::recursive);
        Server.reset();
        std::filesystem::remove_all(Folder.Path());
        // remove_all took the folder itself as well; the recursive copy creates it anew.
        std::filesystem::copy(copy.Path(), Folder.Path(), std::filesystem::copy_options::recursive);
        // SQLite removes its write-ahead log on a clean close, so its presence shows that the
        // start below really has to recover from an interrupted state.
        ASSERT_TRUE(std::filesystem::exists(Folder.Path("server.db-wal")));
        Start();

        Reconnect(ann); // the key is the same
        EXPECT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
        const auto after = ProfileOf(ann);
        ASSERT_EQ(after.Characters.size(), 1u);
        EXPECT_EQ(after.Characters[0]->Message, "I was here");
        EXPECT_EQ(Serialization::ToJson(after.Characters), Serialization::ToJson(before.Characters));
    }

    // Setting the start of the game's time back or forth is as good as setting the machine's clock.
    TEST_F(GameServerTest, TheGameFollowsTheClockForthAndNeverBack)
    {
        // The jump is 8 hours; 12 minutes is how long must pass before DoChores keeps the time for
        // the next start.
        constexpr int night = 8 * Times::Hour, untilKept = 12 * Times::Minute;
        constexpr int slack = 5 * Times::Minute; // a busy machine takes its time, too
        const int evening = Times::Now;
        // An earlier start means a later present: taking 8 hours off the start puts the game 8
        // hours ahead.
        Times::GlobalStart -= night;
        Server->Run(0);
        EXPECT_NEAR(Times::Now, evening + night, slack);

        Pass(untilKept), Server->DoChores(), Server->Run(0);
        const int morning = Times::Now;
        // The clock now reads about 8 hours less than the game's time. The game stands still at
        // morning instead of following it back.
        Times::GlobalStart += night;
        Server->Run(0);
        EXPECT_EQ(Times::Now, morning);
        Server.reset();
        Start();
        EXPECT_NEAR(Times::Now, morning, slack) << "also after a restart";
        // The machine has run 8 hours longer while the clock is still behind, so the game gains
        // half of that, about 4 hours.
        Uptime::Skipped += night;
        Server->Run(0);
        EXPECT_NEAR(Times::Now, morning + night / 2, slack) << "half as fast, so that nobody waits for ever";
        Uptime::Skipped -= night;
        Server->Run(0);
        // The clock passes morning again by the 5 minutes of slack. Only a lower bound is checked,
        // since the step before may have brought the game further than that.
        Times::GlobalStart -= night + slack;
        Server->Run(0);
        EXPECT_GE(Times::Now, morning + slack);
    }

    // They count on by themselves, and would offer what is not ready.
    TEST_F(GameServerTest, GamesHearTheTimeWhenItNoLongerGoesAsTheirs)
    {
        auto& ann = Connect();
        // Tells whether one wake of the server sends this client a Time event. Old events are
        // cleared first, so an earlier notice cannot count twice.
        const auto hears = [&]
        {
            ann.Events.clear();
            Server->Wake();
            Server->Run(0);
            // The client never logged in, so this is denied, but its reply comes after the events
            // sent earlier on the connection and so serves as a barrier.
            Ask(ann, OperationCode::GetProfile); // what was sent before has come by then
            return std::ranges::find(ann.Events, ToNumber(EventCode::Time), &Network::Message::Code) !=
                   ann.Events.end();
        };
        EXPECT_FALSE(hears());
        Times::GlobalStart -= Times::Hour;
        EXPECT_TRUE(hears()) << "the clock was set forth";
        EXPECT_FALSE(hears());
        // One hour forth and two back leave the clock two hours behind the game's time. The game
        // then runs slower than the clients count, so they are told again on each wake, not just
        // once.
        Times::GlobalStart += 2 * Times::Hour;
        EXPECT_TRUE(hears()) << "it was set back";
        EXPECT_TRUE(hears()) << "until then the game goes slowly";
    }

    TEST_F(GameServerTest, AClockThatWasFarAheadIsForgottenByTheNextStart)
    {
        // Three years, against the 8 hours of the test above that survive a restart: a lead this
        // large is dropped, whether or not it had been kept.
        constexpr int years = 3 * 365 * Times::Day, slack = 5 * Times::Minute;
        const int now = Times::Now;
        for (const int moment : {0, 12 * Times::Minute}) // the longer one is kept
        {
            Times::GlobalStart -= years;
            Server->Run(0);
            Pass(moment), Server->DoChores(), Server->Run(0);
            EXPECT_GE(Times::Now, now + years);
            // Takes back the jump and also the moment that Pass let go by, so that the clock reads
            // about the same as at the beginning and both rounds can compare with it.
            Times::GlobalStart += years + moment;
            Server.reset();
            Start();
            EXPECT_NEAR(Times::Now, now, slack);
        }
    }

    TEST_F(GameServerTest, RefusesWhatAPlayerMayNotDo)
    {
        auto& ann = Play("Ann");
        // Snapshot of the heroes, compared again once Eve has come and gone: a refused request
        // that changed something after all would show up there.
        const auto before = Serialization::ToJson(ProfileOf(ann).Characters);
        EXPECT_EQ(Ask(ann, OperationCode::SaveTerra), EErrorCode::OperationInvalid) << "no answer";
        EXPECT_EQ(Ask(ann, OperationCode::ChangeNick), EErrorCode::OperationInvalid) << "a value is missing";
        EXPECT_EQ(Ask(ann, OperationCode::SelectCharacter, {{Key::Name, "Bob"}}), EErrorCode::OperationInvalid);
        EXPECT_EQ(Ask(ann, OperationCode::AddAbility, {{Key::Id, 1}, {Key::Position, 1'000'000}}),
                  EErrorCode::OperationInvalid);
        EXPECT_EQ(CreateHero(ann, "Ann"), EErrorCode::OperationDenied) << "the name is taken";
        EXPECT_EQ(CreateHero(ann, "Eve"), EErrorCode::Ok);
        // Two heroes fill this account, so the third is refused although the name is free.
        EXPECT_EQ(CreateHero(ann, "Liz"), EErrorCode::OperationDenied) << "no room";
        // Ann is selected and Eve removed to get back to the heroes of the snapshot.
        EXPECT_EQ(Ask(ann, OperationCode::SelectCharacter, {{Key::Name, "Ann"}}), EErrorCode::Ok);
        EXPECT_EQ(Ask(ann, OperationCode::RemoveCharacter, {{Key::Name, "Eve"}}), EErrorCode::Ok);
        EXPECT_EQ(Serialization::ToJson(ProfileOf(ann).Characters), before);

        auto& bob = Play("Bob");
        EXPECT_EQ(Ask(ann, OperationCode::ChangeNick, {{Key::Id, "Anna"}}), EErrorCode::Ok);
        // Nicknames are unique without regard to case, across players: "ANNA" is the "Anna" that
        // Ann has just taken.
        EXPECT_EQ(Ask(bob, OperationCode::ChangeNick, {{Key::Id, "ANNA"}}), EErrorCode::OperationDenied);
    }

    TEST_F(GameServerTest, WhoSendsHisHeroAwayPlaysTheNextOne)
    {
        auto& ann = Play("Ann");
        ASSERT_EQ(CreateHero(ann, "Eve"), EErrorCode::Ok);
        Arrange(ann, [](Profile& profile) { profile.Player->GetCharacterByName("Eve")->Level = 5; });
        // Eve must be the selected hero when she is removed; otherwise nobody would have to take
        // her place.
        ASSERT_EQ(Ask(ann, OperationCode::SelectCharacter, {{Key::Name, "Eve"}}), EErrorCode::Ok);
        ASSERT_EQ(ProfileOf(ann).Account.NickName, "Eve");
        ASSERT_EQ(Ask(ann, OperationCode::RemoveCharacter, {{Key::Name, "Eve"}}), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(ann).Account.NickName, "Ann") << "the others see nobody who is gone";
        const auto told =
            ann.Event<CharactersListContainer>(EventCode::UpdateCharacterList, EParameterCode::CharactersListData);
        ASSERT_EQ(told.Characters.size(), 1u);
        EXPECT_TRUE(told.Characters[0]->IsSelected());
        EXPECT_EQ(told.Characters[0]->OwnerId, ProfileOf(ann)._id) << "others ask him for his heroes by it";
        // Requests that work on the current hero still succeed after the removal.
        EXPECT_EQ(Ask(ann, OperationCode::GetInventory), EErrorCode::Ok);
    }

    TEST_F(GameServerTest, NobodyGetsInByNamingAnotherPlayer)
    {
        Play("Ann");
        auto& stranger = Connect();
        EXPECT_EQ(AskWith(stranger, OperationCode::SocialAuth, SocialAuth{.Email = "Ann@here.net", .Id = "Ann"}),
                  EErrorCode::OperationDenied);
        EXPECT_EQ(Ask(stranger, OperationCode::GetProfile), EErrorCode::OperationDenied);

        // Nor does a list tell the logins of those who have no other name yet.
        EXPECT_EQ(Register(stranger, "bob@here.net", "password"), EErrorCode::Ok);
        // Ann is the first client, made by Play above. The registered stranger has no hero, so the
        // list holds Ann alone, who is the asker herself.
        EXPECT_EQ(AskWith(*Clients[0], OperationCode::UserList, UserListQuery()), EErrorCode::Ok);
        const auto listed = Clients[0]->Event<UserListResult>(EventCode::UserList).Players;
        ASSERT_EQ(listed.size(), 1u);
        EXPECT_EQ(listed[0]->HeroName, "Ann");
    }

    TEST_F(GameServerTest, TheCommandsOfDevelopersWorkForThemAlone)
    {
        auto& ann = Play("Ann");
        auto& boss = PlayOnMap("boss");
        using C = EServerCommand;
        // What this server does not do, and what a new map has neither bosses nor buildings for: it says so.
        const std::set refused{C::SaveDB,           C::SaveDBToGlobal,  C::ClearBD,           C::PushAndWipe,
                               C::SendLogsAll,      C::SendDebugDDoS,   C::ElementByCrystall, C::SendDropRatingCash,
                               C::Podstvolnik,      C::StertResEvent,   C::ConnectToRandom,   C::ConnectToRandomOnline,
                               C::BossCaptureTerra, C::AddBossToSilver, C::BuildsUp,          C::BossCaptureTerraNear};
        // Profile and inventory as one text, without the values that may change though Ann did
        // nothing: the boss's commands run in between and can shift her places in the ratings.
        const auto state = [&](TestClient& client)
        {
            auto player = ProfileOf(client);
            player.Currencies.LastLifeAdd = 0; // follows the clock
            // Places follow from what others do.
            player.Rating.CpMonth.Place = player.Rating.Days.Place = 0;
            for (auto& hero : player.Characters)
                hero->Rating.Cp.Place = 0;
            return Serialization::ToJson(player) + Serialization::ToJson(InventoryOf(client));
        };
        const auto before = state(ann);
        // Ann tries each command before the boss does. For the boss the two sides are truth
        // values: the command succeeds exactly when it is not in the refused set.
        for (const auto& [id, command] : DeveloperCommands())
        {
            EXPECT_EQ(Command(ann, id), EErrorCode::OperationDenied) << NameOf(id);
            // No room may be left for a prize, and no operation may be open today.
            if (id != EServerCommand::AddBigPrize && id != EServerCommand::AddPlayers)
                EXPECT_EQ(Command(boss, id) == EErrorCode::Ok, !refused.contains(id)) << NameOf(id);
        }
        EXPECT_EQ(Ask(ann, OperationCode::SetExperience, {{Key::Experience, 500}}), EErrorCode::OperationDenied);
        // One comparison after the whole loop covers the denied commands: none of them left a
        // trace on Ann.
        EXPECT_EQ(state(ann), before);

        EXPECT_EQ(Ask(boss, OperationCode::SetExperience, {{Key::Experience, 500}}), EErrorCode::Ok);
        const auto hero = boss.Event<Character>(EventCode::Character);
        EXPECT_EQ(hero.Level, 1);
        EXPECT_EQ(hero.Equipment->RightWeapon->Sharpening, 120);
    }

    TEST_F(GameServerTest, WhoAsksTooMuchIsNotAnswered)
    {
        Server.reset();
        // The limits are changed while no server exists, so that Start() begins with them.
        Settings.RequestsAtOnce = 20;
        Settings.RequestsPerSecond = 1;
        Start();
        auto& client = Connect();
        // Sends without waiting for replies: 70 requests against an allowance of 20 at once and 1
        // more per second. The burst must be over well within the 50 seconds it would take to earn
        // the rest.
        for (int i = 0; i < Settings.RequestsAtOnce + 50; ++i)
            client.Ask(OperationCode::Time, {{Key::Id, 0}});
        // A request over the limit still gets a reply, a denial, so the count reaches the full 70.
        ASSERT_TRUE(Until([&] { return std::ssize(client.Replies) == Settings.RequestsAtOnce + 50; }))
            << client.Replies.size();
        EXPECT_EQ(client.Replies.front().ReturnCode, 0);
        EXPECT_EQ(client.Replies.back().ReturnCode, ToNumber(EErrorCode::OperationDenied));
    }
}
