/*
 * Puts a game server under the load and misuse that a badly behaved client can cause, and checks
 * that it refuses or drops the offender while others are still served. The cases mostly act
 * through test clients and judge by the return codes of the replies; two of them use bare ENet
 * peers, which go through the handshake only as far as the test drives them. Limits live in
 * Settings: a test that lowers them there starts the server afresh so that they count, while
 * others change the running server's own copy through In(). The tests on rates depend on how much
 * time passes between requests, so they move, stop or measure the clock themselves.
 */
#include <thread>

#include <enet/enet.h>
#include <gmock/gmock.h>

#include "UdpProxy.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/ChatMessagesList.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/requests/Ping.h"
#include "common/protocol/requests/RatingQuery.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/protocol/results/UserListResult.h"
#include "common/terra/TerraRewards.h"
#include "platform/network/Conversation.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    namespace
    {
        using namespace std::chrono_literals;
        using testing::HasSubstr;

        // Speaks the protocol by hand, and only as far as he likes.
        class RawPeers
        {
        public:
            // All connections belong to one ENet host, so the server sees them come from one
            // address. Connecting here only begins: nothing is completed until Service is called
            // again and again.
            RawPeers(int port, size_t count) : host_(enet_host_create(nullptr, count, 1, 0, 0))
            {
                // ENet wants the address in network byte order but the port in that of the host,
                // hence only one of them is converted.
                const ENetAddress server{ENET_HOST_TO_NET_32(INADDR_LOOPBACK), static_cast<uint16_t>(port)};
                for (size_t i = 0; i < count; ++i)
                    enet_host_connect(host_, &server, 1, 0);
            }
            ~RawPeers() { enet_host_destroy(host_); }

            // Takes what has arrived and returns without waiting, so a test has to call it in a
            // loop. Not calling it is how a test makes this peer stop reading.
            void Service()
            {
                for (ENetEvent event; enet_host_service(host_, &event, 0) > 0;)
                {
                    Connects += event.type == ENET_EVENT_TYPE_CONNECT;
                    Disconnects += event.type == ENET_EVENT_TYPE_DISCONNECT;
                    if (event.type != ENET_EVENT_TYPE_RECEIVE)
                        continue;
                    // Only a view into the packet: it must be used up before enet_packet_destroy
                    // below.
                    const std::span data(event.packet->data, event.packet->dataLength);
                    // The first packet is the server's answer to the greeting and completes the
                    // handshake; later ones belong to the open conversation. Greet must therefore
                    // come before anything is received, as talk_ is empty until then.
                    if (Received++ == 0)
                        talk_->Finish(data);
                    else
                        talk_->Hear(data, enet_time_get());
                    enet_packet_destroy(event.packet);
                    if (const auto confirmation = talk_->IsOpen() ? talk_->Confirm(enet_time_get()) : nullptr)
                        Send(*confirmation);
                }
                // Sampled once the events are drained, so a peak within a single call goes unseen.
                Most = std::max(Most, host_->connectedPeers);
            }

            void Greet(const Network::Key& serverKey)
            {
                Bytes greeting;
                talk_.emplace(Network::Conversation::Open(serverKey, greeting));
                Send(greeting);
            }

            // Usable only once the answer to Greet has been heard, as the result of Say is
            // dereferenced at once.
            void Ask(uint8_t operation, Network::Table values = {})
            {
                Send(*talk_->Say(Network::Write({Network::EMessage::Request, operation, 0, {}, std::move(values)})));
            }

            int Connects = 0, Disconnects = 0, Received = 0;
            size_t Most = 0; // connections at once

        private:
            // Speaks through the first peer alone, however many connections there are. ENet copies
            // the bytes, so the caller's buffer may go right after; the flush sends them without
            // waiting for the next Service.
            void Send(const Bytes& data)
            {
                enet_peer_send(host_->peers, 0,
                               enet_packet_create(data.data(), data.size(), ENET_PACKET_FLAG_RELIABLE));
                enet_host_flush(host_);
            }

            ENetHost* host_;
            std::optional<Network::Conversation> talk_;
        };

        class HostilePeerTest : public ServerTest
        {
        protected:
            // The old server is destroyed before the new one starts, so the two do not compete for
            // the port, and the new one starts with what the test has put into Settings.
            void Restart()
            {
                Server.reset();
                Start();
            }
        };

        // A server without a game, which lets everybody in and ignores requests. It runs only
        // while the test calls Service. Guest is whoever entered last, with 0 for nobody, so it
        // suits a single peer.
        struct Flood : Network::Server
        {
            Flood(int port, const Network::ServerKeys& keys)
                : Server("127.0.0.1:" + std::to_string(port), keys, {.Backlog = 1u << 20})
            {
            }

            bool IsWelcome(const Network::Table&) override { return true; }
            void OnRequest(PeerId, const Network::Message&) override {}
            void OnEntered(PeerId peer) override { Guest = peer; }
            void OnLeft(PeerId) override { Guest = 0; }

            PeerId Guest = 0;
        };
    }

    TEST_F(HostilePeerTest, AFullMailboxArrivesAndLocksNobodyOut)
    {
        // She must be logged out while the letters are stored, so that they wait for her and the
        // login has to deliver them together.
        auto& ann = Play("Ann");
        const auto id = ProfileOf(ann)._id;
        ASSERT_EQ(Ask(ann, OperationCode::Logout), EErrorCode::Ok);
        // 1100 letters of 1000 characters make 1.1 million characters in one event. With i / 100
        // they come from eleven senders, sender0 to sender10, with a hundred letters each.
        constexpr size_t count = 1100;
        Random random(1);
        for (size_t i = 0; i < count; ++i)
        {
            ChatMessage message;
            message.Type = EMessageType::Private;
            message.OwnerId = "sender" + std::to_string(i / 100);
            message.Reciver = id;
            for (int letter = 0; letter < 1000; ++letter) // nothing that packs well
                message.Text += static_cast<char>(random.Next(33, 127));
            Server->In().Messages.Add(message);
        }
        ASSERT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
        EXPECT_EQ(ann.Event<ChatMessagesList>(EventCode::ChatMessages).Messages.size(), count);
    }

    TEST_F(HostilePeerTest, LettersToAReaderWhoNeverConfirmsThemFillHisMailboxToo)
    {
        ChatMessage letter;
        letter.Type = EMessageType::Private;
        letter.OwnerId = "eve";
        letter.Reciver = "one who hangs up";
        // Marked as delivered, so the limit is shown to count letters that went out and still lie
        // there, not only those that wait.
        letter.IsDelivered = true;
        Database::Transaction all(Server->In().Database);
        for (int i = 0; i < Messages::MostForAReader; ++i)
            ASSERT_TRUE(Server->In().Messages.Add(letter));
        EXPECT_FALSE(Server->In().Messages.Add(letter));
    }

    // It costs the more, the further down it begins.
    TEST_F(HostilePeerTest, NobodyReadsARatingFromItsEnd)
    {
        // 1010 copies stand above Ann, ten more than places are counted. Whoever is beyond place
        // 1000 is shown as 1001, whatever the true place.
        constexpr int players = 1010, furthest = 1000;

        auto& ann = Play("Ann");
        // One point for her against the two that the copies get below, so that they all rank
        // before her.
        Arrange(ann, [](Profile& profile) { profile.Player->Rating.Days.Set(1); });
        auto& database = Server->In().Database;
        Database::Transaction all(database);
        database.Execute("CREATE TEMP TABLE known AS SELECT * FROM players; CREATE TEMP TABLE rated AS SELECT * FROM "
                         "ratings; UPDATE rated SET Day = 2");
        // Each round lengthens the key by one more x before it inserts, so the rows of one round
        // do not collide with those of the rounds before.
        for (int i = 0; i < players; ++i)
            database.Execute("UPDATE known SET player = player || 'x'; INSERT INTO players SELECT * FROM known;"
                             "UPDATE rated SET player = player || 'x'; INSERT INTO ratings SELECT * FROM rated");
        all.Commit();
        // The skip lies far beyond the 1010 copies. An empty list would be the plain answer;
        // instead the skip is cut to 1000 and the list begins at 1001.
        ASSERT_EQ(AskWith(ann, OperationCode::GetRating, RatingQuery{.Skip = 1'000'000, .Order = ERatingOrder::Day}),
                  EErrorCode::Ok);
        const auto list = ann.Event<UserListResult>(EventCode::UserList).Players;
        ASSERT_FALSE(list.empty());
        EXPECT_EQ(list.front()->Rating, furthest + 1);
        const auto own = ann.Event<UserListResult>(EventCode::UserList).MainPlayer;
        EXPECT_EQ(own->Rating, furthest + 1) << "her place is counted no further either";
    }

    TEST_F(HostilePeerTest, APayloadMayNotGrowBeyondWhatAnHonestOneNeeds)
    {
        // A ping, with a member that no ping has.
        const auto padded = [](size_t size)
        {
            // Builds BSON by hand: the closing zero byte is taken off, an element of type 5
            // (binary) named x is appended, and the end and the total length are then restored.
            auto document = Serialization::ToBson(Ping{1, 2});
            document.pop_back();
            document.insert(document.end(), {5, 'x', 0});
            // The length of the binary, four bytes with the lowest first: 10'000 is 0x2710 and
            // gives 0x10, 0x27, 0, 0.
            for (int shift = 0; shift < 32; shift += 8)
                document.push_back(static_cast<uint8_t>(size >> shift));
            // The two extra bytes are the subtype before the data and the zero that closes the
            // document; resize fills all of it with zeros.
            document.resize(document.size() + size + 2);
            // The document begins with its own total length, which has grown and must fit again,
            // or it would be refused as malformed and not for its size.
            for (size_t i = 0; i < 4; ++i)
                document[i] = static_cast<uint8_t>(document.size() >> (8 * i));
            // Zeros compress to very little, so the packet stays small and it is the unpacked size
            // that has to be limited.
            return Network::Table{{ToNumber(EParameterCode::BsonData), Serialization::Compress(document)}};
        };
        // The limit depends on who asks: 10'000 bytes are too many for a stranger who has not
        // logged in, but fine for Ann, who is refused only at a million.
        auto &stranger = Connect(), &ann = Play("Ann");
        EXPECT_EQ(Ask(stranger, OperationCode::Ping, padded(100)), EErrorCode::Ok);
        EXPECT_EQ(Ask(stranger, OperationCode::Ping, padded(10'000)), EErrorCode::OperationInvalid);
        EXPECT_EQ(Ask(ann, OperationCode::Ping, padded(10'000)), EErrorCode::Ok);
        EXPECT_EQ(Ask(ann, OperationCode::Ping, padded(1'000'000)), EErrorCode::OperationInvalid);

        TerraRewards many;
        many.Positions.assign(1000, MakeRef<TerraReward>());
        TerraRewards read;
        // What ReadBson returns counts as true when it fails, so this demands that the thousand
        // entries are refused under the limit of 10'000.
        EXPECT_TRUE(Codec::ReadBson(Serialization::ToBson(many), TypeOf<TerraRewards>(), &read, 10'000)) << "a failure";
    }

    TEST_F(HostilePeerTest, OneAddressGetsOnlyItsPlacesAndNobodyKeepsOneInSilence)
    {
        // Forty connections try for ten places, and none of them ever greets. Those let in must be
        // sent away after two seconds, which the wait for ten disconnects shows. Twenty at once is
        // twice the places.
        Settings.PeersOfThisMachine = 10;
        Settings.SecondsToGreet = 2;
        Restart();
        RawPeers squatter(Settings.Port, 40);
        ASSERT_TRUE(Until([&] { return squatter.Service(), squatter.Disconnects >= 10; }));
        EXPECT_EQ(squatter.Most, 20u) << "who calls again still holds his old link";
    }

    // All that he has asked for meanwhile comes in one moment, and is as much as he might have asked for.
    TEST_F(HostilePeerTest, WhomTheNetworkHasHeldUpIsNoFlood)
    {
        // Fifty requests 120 ms apart take six seconds, for which 20 + 6 * 10 = 80 are allowed.
        // Counted by their arrival in one moment, only about 20 would pass.
        constexpr int asked = 50;
        Settings.RequestsPerSecond = 10;
        Settings.RequestsAtOnce = 20;
        Restart();
        UdpProxy line(Settings.Port);
        // The client connects to whatever Settings.Port says, so the port is swapped for that of
        // the proxy during Connect and put back afterwards.
        const int port = std::exchange(Settings.Port, line.Port());
        auto& ann = Connect();
        Settings.Port = port;
        line.IsCut = true;
        for (int i = 0; i < asked; ++i)
        {
            // Taken before the request goes out, so the 120 ms run from one request to the next,
            // whatever the asking itself takes.
            const auto next = std::chrono::steady_clock::now() + 120ms;
            ann.Ask(OperationCode::Time, {{EParameterCode::Id, 0}});
            Until([&] { return std::chrono::steady_clock::now() > next; });
        }
        line.IsCut = false;
        ASSERT_TRUE(Until([&] { return ann.Replies.size() == size_t{asked}; }));
        EXPECT_EQ(std::ranges::count(ann.Replies, 0, &Network::Message::ReturnCode), asked);
    }

    TEST_F(HostilePeerTest, WhoNeverLogsInIsSentAway)
    {
        auto &ann = Play("Ann"), &stranger = Connect();
        // Changed in the running server after both have connected, so the short limit cannot catch
        // Ann before she is logged in.
        Server->In().Settings.SecondsToLogIn = 1;
        EXPECT_TRUE(Until([&] { return stranger.State() == Network::EClientState::Disconnected; }));
        EXPECT_EQ(Ask(ann, OperationCode::GetProfile), EErrorCode::Ok);
    }

    TEST(BackgroundTest, TheWorkOfWhoHasLeftIsNotDoneAndTheRestEndsInOrder)
    {
        // The first two jobs occupy both workers until isHeld falls, so the third is still queued
        // when it is cancelled. The slow one ends 50 ms after the quick one, yet its second
        // function must run first, as it was handed in first.
        Background background(2);
        std::atomic<bool> isHeld = true;
        std::atomic<int> wasted = 0;
        // A plain string without a lock: that holds because the second functions are run by
        // Finish, on this thread. What the workers touch is atomic.
        std::string ended;
        const auto hold = [&] { isHeld.wait(true); };
        background.Run(1, [&] { hold(), std::this_thread::sleep_for(50ms); }, [&] { ended += "slow "; });
        background.Run(2, hold, [&] { ended += "quick "; });
        background.Run(3, [&] { ++wasted; }, [&] { ended += "gone "; });
        background.Cancel(3);
        isHeld = false;
        isHeld.notify_all();
        while (background.CountWaiting() > 0)
            background.Finish();
        EXPECT_EQ(ended, "slow quick ");
        EXPECT_EQ(wasted, 0);
    }

    TEST_F(HostilePeerTest, GuessingPasswordsIsBrakedAndLogged)
    {
        Play("Ann"), Play("Bob");
        auto& eve = Connect();
        testing::internal::CaptureStdout();
        // Written in lower case, so the guesses must count against the account and not against the
        // spelling. After five of them even the right password is refused, while Bob gets in over
        // the same connection.
        for (int i = 0; i < 5; ++i)
            EXPECT_EQ(Login(eve, "ann", "guess" + std::to_string(i)), EErrorCode::OperationDenied);
        EXPECT_EQ(Login(eve, "Ann", "password"), EErrorCode::OperationDenied);
        EXPECT_EQ(Login(eve, "Bob", "password"), EErrorCode::Ok);
        Uptime::Skipped += 60; // the clock may be set meanwhile, and the game's time with it
        EXPECT_EQ(Login(eve, "Ann", "password"), EErrorCode::Ok);
        const auto log = testing::internal::GetCapturedStdout();
        EXPECT_THAT(log,
                    testing::ContainsRegex("20[0-9]{2}-[0-9]{2}-[0-9]{2} .* at 127.0.0.1 fails to log in as player"));
        EXPECT_THAT(log, HasSubstr("logs in as player"));
        // Each wrong password contained this word, so its absence shows that the log does not
        // repeat what was typed.
        EXPECT_THAT(log, testing::Not(HasSubstr("guess")));
    }

    TEST_F(HostilePeerTest, AnAddressThatTriesManyLoginsRestsAndWhoIsKnownThereDoesNot)
    {
        auto& ann = Play("Ann");
        ASSERT_EQ(Register(Connect(), "Bob", "password"), EErrorCode::Ok);
        auto& brake = Server->In().LoginBrake;
        constexpr Network::Address here = 0x0100007F, elsewhere = 1;
        // Thirty logins with one failure each, so no single login is near its own limit and only
        // the count of the address fills up. The check comes before each failure, as the brake may
        // grip only after the last.
        for (int i = 0; i < 30; ++i)
        {
            EXPECT_FALSE(brake.Holds(here, "another", false));
            brake.OnWrong(here, "login" + std::to_string(i));
        }
        EXPECT_FALSE(brake.Holds(elsewhere, "login0", false));
        EXPECT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok) << "she plays here";
        // Bob's password is right, but he has not logged in from here before, so the tired address
        // holds him up.
        EXPECT_EQ(Login(ann, "Bob", "password"), EErrorCode::OperationDenied);
        for (int i = 0; i < 5; ++i)
            EXPECT_EQ(Login(ann, "Ann", "guess"), EErrorCode::OperationDenied);
        EXPECT_EQ(Login(ann, "Ann", "password"), EErrorCode::OperationDenied) << "her own count is full";
    }

    TEST_F(HostilePeerTest, TheOldPasswordEndsWithTheRequestThatChangesIt)
    {
        auto &ann = Play("Ann"), &eve = Connect();
        // Sent without waiting for the reply. The answer to Time below shows that the server has
        // already taken up the change, so the old password has to be refused from then on.
        ann.Ask(OperationCode::ChangeLogin, {{EParameterCode::LoginReg, "Ann"}, {EParameterCode::Password, "changed"}});
        ASSERT_EQ(Ask(ann, OperationCode::Time, {{EParameterCode::Id, 0}}),
                  EErrorCode::Ok); // the change is being hashed now
        EXPECT_EQ(Login(eve, "Ann", "password"), EErrorCode::OperationDenied);
        EXPECT_EQ(Ask(ann, OperationCode::GetProfile), EErrorCode::Ok);
    }

    TEST_F(HostilePeerTest, WhoStopsReadingIsDropped)
    {
        // Frees the port, which Flood then takes.
        Server.reset();
        const auto keys = Network::ServerKeys::New();
        Flood server(Settings.Port, keys);
        RawPeers deaf(Settings.Port, 1);
        // Server and peer run by turns on this one thread, so a test decides exactly who gets to
        // work. The bound on the rounds turns a hang into a failure.
        const auto until = [&](auto test)
        {
            for (int i = 0; i < 10'000 && !test(); ++i)
                server.Service(1), deaf.Service();
            return test();
        };
        ASSERT_TRUE(until([&] { return deaf.Connects == 1; }));
        deaf.Greet(keys.Public);
        ASSERT_TRUE(until([&] { return deaf.Received == 1; }));
        deaf.Ask(Network::Operation::Authenticate);
        deaf.Ask(Network::Operation::JoinLobby);
        ASSERT_TRUE(until([&] { return server.Guest != 0; }));

        // Twenty of these are 2'000'000 bytes, more than the backlog of 1'048'576. They pass as
        // long as each is read before the next is sent.
        const Network::Table news{{1, Network::Bytes(100'000)}};
        for (int i = 0; i < 20; ++i) // as long as he reads, he gets any amount
        {
            const int before = deaf.Received;
            server.SendEvent(server.Guest, 1, news);
            ASSERT_TRUE(until([&] { return deaf.Received > before; }));
        }
        // Now only the server is serviced and the peer reads nothing, so the events pile up. The
        // server's turn lets it notice this and call OnLeft, which sets Guest to 0 and ends the
        // loop.
        for (int i = 0; i < 20 && server.Guest; ++i)
            server.SendEvent(server.Guest, 1, news), server.Service(0);
        EXPECT_EQ(server.Guest, 0u);
    }

    TEST_F(HostilePeerTest, ALargeAnswerCountsAsSeveralRequests)
    {
        // The allowance would cover 300 small requests. If fewer than 100 succeed, an inventory of
        // 2000 weapons has cost more than three requests each. Refusals are replies too, so 300
        // still come back.
        constexpr int asked = 300, most = 100;
        Settings.RequestsPerSecond = 1; // a slow machine would allow more while it answers
        Settings.RequestsAtOnce = asked;
        Restart();
        auto &ann = Play("Ann"), &bob = Play("Bob");
        Arrange(ann,
                [](Profile& profile)
                {
                    for (int i = 0; i < 2000; ++i)
                        profile.Inventory->TryAddToInventory(Weapon(), true);
                });
        for (int i = 0; i < asked; ++i)
            ann.Ask(OperationCode::GetInventory);
        ASSERT_TRUE(Until([&] { return ann.Replies.size() == size_t{asked}; }));
        EXPECT_LT(std::ranges::count(ann.Replies, 0, &Network::Message::ReturnCode), most);
        EXPECT_EQ(Ask(bob, OperationCode::GetInventory), EErrorCode::Ok);
    }

    TEST_F(HostilePeerTest, AllOfAnAddressTogetherDoNotFillTheThread)
    {
        Server.reset();
        Settings.PeersOfThisMachine = 4; // for whom there is some quarter of a second at once
        Start();
        auto &ann = Play("Ann"), &eve = Play("Eve");
        constexpr int most = 5000;
        // Asks until the first refusal and tells how many answers came before it; the upper bound
        // ends the loop if no refusal comes.
        const auto exhaust = [&](TestClient& client)
        {
            int asked = 0;
            while (Ask(client, OperationCode::GetInventory) == EErrorCode::Ok && asked < most)
                ++asked;
            return asked;
        };
        // A slow machine would forgive more while they ask. Here only these seconds forgive what their logins cost.
        Server->StopClock();
        for (int second = 0; second < 30; ++second)
            Server->Wake(), Server->Run(0);
        // Eve uses up what she may take, and Ann, at the same address, is still served. Then Ann
        // uses up her own part, and is let in again once enough seconds have gone by.
        EXPECT_LT(exhaust(eve), most);
        EXPECT_EQ(Ask(ann, OperationCode::GetProfile), EErrorCode::Ok) << "she has taken less than her share";
        EXPECT_LT(exhaust(ann), most);
        bool isLetIn = false; // once: the next request may be too much again
        EXPECT_TRUE(Until(
            [&]
            {
                Server->Wake();
                return isLetIn = isLetIn || Ask(ann, OperationCode::GetProfile) == EErrorCode::Ok;
            }));
    }

    TEST_F(HostilePeerTest, AnAddressMakesOnlySoManyAccountsAndAsksAfterOnlySoManyLogins)
    {
        // Of the three accounts, "one" is the first, "a new device" the second and "another
        // device" the third, so "a third device" is refused. Bob's three questions about the taken
        // name use up another count, and so "two" fails although it is free.
        Settings.AccountsOfAnAddress = 3;
        Restart();
        auto& eve = Connect();
        EXPECT_EQ(Register(eve, "one", "password"), EErrorCode::Ok);
        EXPECT_EQ(Login(eve, "Log", "a new device"), EErrorCode::Ok);
        auto& bob = Connect();
        for (int asked = 0; asked < Settings.AccountsOfAnAddress; ++asked)
            EXPECT_EQ(Register(bob, "one", "password"), EErrorCode::OperationDenied);
        EXPECT_EQ(Register(bob, "two", "password"), EErrorCode::OperationFailed) << "his client can say why";
        EXPECT_THAT(LastReply.DebugText, HasSubstr("without one"));
        EXPECT_EQ(Login(bob, "Log", "another device"), EErrorCode::Ok) << "it asks for no login";
        for (const auto& [login, isFree] : {std::pair("one", false), std::pair("bob", true)})
            EXPECT_EQ(Ask(bob, OperationCode::ChangeLogin,
                          {{EParameterCode::LoginReg, login}, {EParameterCode::Password, "password"}}),
                      isFree ? EErrorCode::Ok : EErrorCode::OperationDenied);
        EXPECT_EQ(Login(eve, "Log", "a third device"), EErrorCode::OperationDenied);
        EXPECT_EQ(Login(eve, "Log", "a new device"), EErrorCode::Ok) << "this one is known";
        Pass(3600);
        EXPECT_EQ(Register(eve, "two", "password"), EErrorCode::Ok);
    }

    TEST_F(HostilePeerTest, NothingNewIsTakenWhenTheDiskIsNearlyFull)
    {
        auto& eve = Connect();
        // Ten thousand times the size of the disk, which no disk can have free.
        Server->In().Settings.PercentOfDiskToSpare = 1'000'000;
        EXPECT_EQ(Register(eve, "one", "password"), EErrorCode::OperationDenied);
        EXPECT_THAT(LastReply.DebugText, HasSubstr("disk"));
    }

    TEST_F(HostilePeerTest, AListedLoginIsNotFreeForAStranger)
    {
        auto& boss = Play("boss");
        // Giving up "boss" for another login is refused; keeping it and changing only the password
        // is allowed.
        EXPECT_EQ(Ask(boss, OperationCode::ChangeLogin,
                      {{EParameterCode::LoginReg, "chief"}, {EParameterCode::Password, "password"}}),
                  EErrorCode::OperationDenied);
        EXPECT_EQ(Ask(boss, OperationCode::ChangeLogin,
                      {{EParameterCode::LoginReg, "boss"}, {EParameterCode::Password, "changed"}}),
                  EErrorCode::Ok);
    }

    TEST_F(HostilePeerTest, TalkHasItsOwnRate)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob");
        ChatMessage line;
        line.Text = "Hello";
        constexpr int said = 100, atOnce = 10;
        // Once to a channel and once to a single player, as both ways must be limited.
        for (const auto& to : {std::string("W"), ProfileOf(bob)._id})
        {
            line.Reciver = to;
            ann.Replies.clear();
            const int start = Uptime::Now();
            for (int i = 0; i < said; ++i)
                ann.AskWith(OperationCode::ChatMessage, line);
            ASSERT_TRUE(Until([&] { return ann.Replies.size() == size_t{said}; }));
            const auto heard = std::ranges::count(ann.Replies, 0, &Network::Message::ReturnCode);
            EXPECT_GE(heard, atOnce) << to;
            // If the hundred lines take two seconds, at most 10 + 2 = 12 may pass. The Pass below
            // lets the allowance fill up again for the second round.
            EXPECT_LE(heard, atOnce + Uptime::Now() - start) << to << ", one more each second";
            Pass(atOnce);
        }
    }

    TEST_F(HostilePeerTest, QuestionsOfStrangersTakeNoFriendsPlace)
    {
        constexpr int questions = 50, friends = 200;
        auto &ann = Play("Ann"), &bob = Play("Bob"), &eve = Play("Eve");
        const auto annId = ProfileOf(ann)._id, bobId = ProfileOf(bob)._id;
        Arrange(ann,
                [](Profile& profile)
                {
                    // 49 open questions and 199 friends, one short of full for each. Bob's
                    // question is the fiftieth, Eve's is one too many, and Ann can still take Bob
                    // as her two hundredth friend.
                    for (int i = 0; i < questions + friends - 2; ++i)
                    {
                        auto entry = MakeRef<Friend>();
                        entry->Id = std::to_string(i);
                        entry->State = i < questions - 1 ? EFriendState::NeedApprove : EFriendState::Friend;
                        profile.Friends->Friends.push_back(entry);
                    }
                });
        EXPECT_EQ(AskWith(bob, OperationCode::FriendCommand,
                          FriendCommand(annId, EFriendCommand::Add, ERatingOrder::Friends)),
                  EErrorCode::Ok);
        EXPECT_EQ(AskWith(eve, OperationCode::FriendCommand,
                          FriendCommand(annId, EFriendCommand::Add, ERatingOrder::Friends)),
                  EErrorCode::OperationFailed);
        EXPECT_EQ(AskWith(ann, OperationCode::FriendCommand,
                          FriendCommand(bobId, EFriendCommand::Add, ERatingOrder::Friends)),
                  EErrorCode::Ok);
    }

    TEST_F(HostilePeerTest, NobodyFillsAnothersScreenWithNews)
    {
        constexpr int wishes = 30, most = 5;
        auto &ann = Play("Ann"), &eve = Play("Eve");
        const auto id = ProfileOf(ann)._id;
        ann.Events.clear();
        const auto heard = [&](EventCode code)
        { return std::ranges::count(ann.Events, ToNumber(code), [](const auto& event) { return event.Code; }); };
        for (int i = 0; i < wishes; ++i)
            for (const auto command : {EFriendCommand::Add, EFriendCommand::Remove})
                AskWith(eve, OperationCode::FriendCommand, FriendCommand(id, command, ERatingOrder::Friends));
        // The Friend events must go on, as they keep the list right; only the Info messages stop,
        // after five.
        ASSERT_TRUE(Until([&] { return heard(EventCode::Friend) >= wishes; })) << "these go on";
        EXPECT_EQ(heard(EventCode::Info), most);
    }

    TEST_F(HostilePeerTest, NamesThatLookTheSameAreTheSame)
    {
        auto &ann = Play("Ann"), &eve = Play("Eve");
        ASSERT_EQ(Ask(ann, OperationCode::ChangeNick, {{EParameterCode::Id, "Anna"}}), EErrorCode::Ok);
        // Variants of Anna with a blank at an end or an invisible character within, and two names
        // that consist only of characters without a visible shape.
        for (const char* name : {"argus", "Anna ", "\u00A0Anna", "An\u00ADna", "Anna\u061C", "A\u200Dnna", "Anna\uFE0F",
                                 "\u3164", "\u00A0\u2800"})
            EXPECT_NE(Ask(eve, OperationCode::ChangeNick, {{EParameterCode::Id, name}}), EErrorCode::Ok) << name;
        // Markup is no reason to refuse the name, but what is stored must not contain it.
        ASSERT_EQ(Ask(eve, OperationCode::ChangeNick, {{EParameterCode::Id, "<size=30000>M"}}), EErrorCode::Ok);
        EXPECT_THAT(ProfileOf(eve).Account.NickName, testing::Not(HasSubstr("<")));
    }
}
