/*
 * Runs a server and a client against each other over loopback, then checks the cipher and the
 * message format without a network. The connection tests share a fixture whose loop services both
 * ends in turn until a condition holds or time runs out. The server echoes a request as a reply
 * and as an event, so a test can compare what it sent with both. Two tests put a proxy between the
 * ends to lose, slow down or cut the traffic. Start comes first, since it sets the address that
 * Connect uses.
 */
#include <algorithm>
#include <chrono>
#include <set>
#include <thread>

#include <gtest/gtest.h>

#include "FreePort.h"
#include "UdpProxy.h"
#include "base/Random.h"
#include "platform/network/Client.h"
#include "platform/network/Server.h"

namespace Trelvane::Network
{
    namespace
    {
        // Answers every request with its own table, and tells the asking peer by an event too.
        class EchoServer : public Server
        {
        public:
            EchoServer(const std::string& address, const ServerKeys& keys) : Server(address, keys) {}

            std::set<PeerId> Left;

        protected:
            bool IsWelcome(const Table& authentication) override
            {
                // The client's name and value have to arrive joined as one string, so {"password",
                // "open"} must read "password=open" here. Without an entry the pointer is null and
                // the peer is refused.
                const auto* pair = Find<std::string>(authentication, AuthenticationKey::FirstPair);
                return pair && *pair == "password=open";
            }

            void OnRequest(PeerId peer, const Message& request) override
            {
                // The reply goes out before the event. Tests wait for the event and then expect
                // the reply to be there already, so this order matters.
                Reply(peer, request.Code, -4, "echo", request.Parameters);
                SendEvent(peer, 7, request.Parameters);
            }

            void OnLeft(PeerId peer) override { Left.insert(peer); }
        };

        class TestClient : public Client
        {
        public:
            // Replies also collects the answer to the authentication. A test that counts its own
            // replies has to clear the list after joining.
            std::vector<Message> Replies, Events;
            std::string Problems;

        protected:
            void OnOperationResponse(const Message& reply) override { Replies.push_back(reply); }
            void OnEvent(const Message& event) override { Events.push_back(event); }
            void DebugReturn(EDebugLevel, const std::string& text) override { Problems += text + "\n"; }
        };

        class ConnectionTest : public testing::Test
        {
        protected:
            void Start()
            {
                Address = "127.0.0.1:" + std::to_string(FreePort());
                Server_ = std::make_unique<EchoServer>(Address, Keys);
            }

            // Reads Address at the moment of the call, so a test can redirect it to a proxy
            // between Start and Connect. The key is a parameter because a test may expect another
            // server than the one that is running.
            void Connect(const Key& key, const std::string& password = "open")
            {
                Client_.Connect({Address, key}, "1.0", "tester", {"me", {{"password", password}}});
            }

            // The condition is checked before the first round, so one that already holds returns
            // without servicing anything. It is asked once more at the end, so that what the last
            // round brought still counts.
            template <class Test>
            bool Until(Test test)
            {
                const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
                while (!test() && std::chrono::steady_clock::now() < end)
                {
                    // A test may have destroyed the server to see how the client copes alone.
                    if (Server_)
                        Server_->Service(1);
                    Client_.Service();
                }
                return test();
            }

            // The state is compared once a round. One that the client merely passes through can be
            // missed, so wait for states in which it stays.
            bool UntilState(EClientState state)
            {
                return Until([&] { return Client_.State() == state; });
            }

            ServerKeys Keys = ServerKeys::New();
            std::string Address;
            std::unique_ptr<EchoServer> Server_;
            TestClient Client_;
        };
    }

    TEST_F(ConnectionTest, AMessageOfEveryKindComesBack)
    {
        Start();
        std::string states;
        // Set before Connect, because the first expected entry, Connecting, already belongs to
        // that call.
        Client_.OnStateChange = [&](EClientState state) { states += NameOf(state) + " "; };
        Connect(Keys.Public);
        ASSERT_TRUE(UntilState(EClientState::JoinedLobby)) << Client_.Problems;
        EXPECT_EQ(states, "Connecting Connected Authenticating Authenticated JoinedLobby ");

        Client_.Replies.clear();
        // The values sit at the edges of their encodings: 287 needs more than one byte, 70'000
        // more than two, 200 would turn negative as a signed byte, and the text is not ASCII.
        // 300'000 bytes exceed what one UDP datagram can carry (65,507), so they have to be split
        // and joined again. 1.5 and -0.25 are exact in binary, which lets the tables be compared
        // with ==.
        const Table table{{0, 287},
                          {123, Bytes(300'000, 9)},
                          {5, std::monostate{}},
                          {1, "текст"},
                          {2, true},
                          {3, std::vector<int32_t>{-1, 70'000}},
                          {4, 1.5f},
                          {6, -0.25},
                          {7, uint8_t{200}}};
        Client_.SendOperation(Operation::Game, table);
        ASSERT_TRUE(Until([&] { return Client_.Events.size() == 1; }));
        ASSERT_EQ(Client_.Replies.size(), 1u);
        EXPECT_EQ(Client_.Replies[0].ReturnCode, -4);
        EXPECT_EQ(Client_.Replies[0].DebugText, "echo");
        EXPECT_EQ(Client_.Replies[0].Parameters, table);
        EXPECT_EQ(Client_.Events[0].Code, 7);
        EXPECT_EQ(Client_.Events[0].Parameters, table);

        Client_.Disconnect();
        ASSERT_TRUE(UntilState(EClientState::Disconnected));
        // The client is done before the server has necessarily heard of it, so this needs a wait
        // of its own.
        EXPECT_TRUE(Until([&] { return Server_->Left.size() == 1; }));
    }

    TEST_F(ConnectionTest, WrongCredentialsAndAForeignServerEndDisconnected)
    {
        Start();
        Connect(Keys.Public, "guessed");
        ASSERT_TRUE(UntilState(EClientState::Disconnected));
        ASSERT_EQ(Client_.Replies.size(), 1u);
        EXPECT_EQ(Client_.Replies[0].ReturnCode, InvalidAuthentication);

        // Connect has to leave Disconnected at once, or the wait below would end on the state left
        // by the first attempt. The count of replies stays at one because this attempt ends before
        // the server answers any credentials.
        Connect(ServerKeys::New().Public); // this server cannot prove to be the one that is meant
        ASSERT_TRUE(UntilState(EClientState::Disconnected));
        EXPECT_EQ(Client_.Replies.size(), 1u);
        EXPECT_TRUE(Server_->Left.empty());
    }

    TEST_F(ConnectionTest, AServerThatStopsAndComesBackIsFoundAgain)
    {
        Start();
        Connect(Keys.Public);
        ASSERT_TRUE(UntilState(EClientState::JoinedLobby));
        Server_.reset();
        ASSERT_TRUE(UntilState(EClientState::Disconnected));
        // The same address and keys are used again, so the client can connect with the public key
        // it already knows.
        Server_ = std::make_unique<EchoServer>(Address, Keys);
        Connect(Keys.Public);
        EXPECT_FALSE(Client_.SendOperation(Operation::Game, {})); // a game does not wait with what it has to say
        EXPECT_TRUE(UntilState(EClientState::JoinedLobby));
    }

    TEST_F(ConnectionTest, WhoGreetsJustBeforeTheServerStandsStillIsNotSentAway)
    {
        Start();
        Connect(Keys.Public);
        ASSERT_TRUE(Until([&] { return Client_.State() != EClientState::Connecting; }));
        // Neither end is serviced during this pause, so the handshake is caught halfway.
        std::this_thread::sleep_for(std::chrono::milliseconds(1200));
        // A state ordered after JoinedLobby ends the wait too, and the exact comparison below then
        // tells the two apart.
        ASSERT_TRUE(Until([&] { return Client_.State() >= EClientState::JoinedLobby; }));
        EXPECT_EQ(Client_.State(), EClientState::JoinedLobby);
    }

    // A router forgets the client's port, the network is gone, datagrams get lost: the game notices nothing.
    TEST_F(ConnectionTest, WhatIsSaidOverABadLineArrivesOnceAndInOrder)
    {
        using namespace std::chrono;
        using namespace std::chrono_literals;

        Start();
        UdpProxy line(std::stoi(Address.substr(Address.find(':') + 1)));
        Address = "127.0.0.1:" + std::to_string(line.Port());
        Connect(Keys.Public);
        ASSERT_TRUE(UntilState(EClientState::JoinedLobby)) << Client_.Problems;
        Client_.Replies.clear();

        int asked = 0;
        // Sends a numbered request about every 10 ms, roughly 100 in a second. As next advances by
        // fixed steps, a round that took 35 ms is followed by rounds that catch up, with one
        // request each.
        const auto talkFor = [&](steady_clock::duration time)
        {
            auto next = steady_clock::now();
            for (const auto end = next + time; steady_clock::now() < end; Server_->Service(1), Client_.Service())
                if (steady_clock::now() >= next)
                {
                    next += 10ms;
                    Client_.SendOperation(Operation::Game, {{0, ++asked}});
                }
        };
        // The comparison is exact, so an event that came twice would overshoot the count and let
        // the wait fail.
        const auto isAllSaid = [&] { return Client_.Events.size() == static_cast<size_t>(asked); };
        line.PercentLost = 10;
        talkFor(1s);
        line.ForgetPorts();
        talkFor(1s);
        ASSERT_TRUE(Until(isAllSaid));
        // Requests go on being sent during the cut and must be kept. The client counts as away,
        // yet its state stays JoinedLobby, so the game sees no disconnect.
        line.IsCut = true;
        talkFor(6s);
        EXPECT_TRUE(Client_.IsAway());
        line.IsCut = false;
        ASSERT_TRUE(Until(isAllSaid));
        EXPECT_FALSE(Client_.IsAway());
        EXPECT_EQ(Client_.State(), EClientState::JoinedLobby);
        EXPECT_TRUE(Server_->Left.empty());
        ASSERT_EQ(Client_.Replies.size(), Client_.Events.size());
        // Numbering starts at 1 because asked is raised before it is sent, hence i + 1 at index i.
        for (int i = 0; i < asked; ++i)
        {
            ASSERT_EQ(Client_.Replies[static_cast<size_t>(i)].Parameters, Table({{0, i + 1}}));
            ASSERT_EQ(Client_.Events[static_cast<size_t>(i)].Parameters, Table({{0, i + 1}}));
        }

        line.IsCut = true; // a server that was started anew meanwhile knows nobody
        // Emptied first so that the old server has let go of the port; a direct assignment would
        // build the new one while the old one still lived. Address names the proxy by now, so the
        // port comes from the line.
        Server_ = nullptr;
        Server_ = std::make_unique<EchoServer>("127.0.0.1:" + std::to_string(line.ServerPort()), Keys);
        line.IsCut = false;
        EXPECT_TRUE(UntilState(EClientState::Disconnected));
    }

    // It keeps the line busy for longer than a link may be silent.
    TEST_F(ConnectionTest, ALongAnswerArrivesOverASlowLine)
    {
        Start();
        UdpProxy line(std::stoi(Address.substr(Address.find(':') + 1)));
        Address = "127.0.0.1:" + std::to_string(line.Port());
        Connect(Keys.Public);
        ASSERT_TRUE(UntilState(EClientState::JoinedLobby)) << Client_.Problems;
        // At this rate 25'000 bytes take about 3.1 s to get there and the two echoes 6.3 s to
        // return, about 9.4 s in all and within the 30 s of Until. The limit is set after joining,
        // so the handshake is not slowed.
        line.BytesPerSecond = 8'000;
        line.PercentLost = 5;                                         // and what is lost comes again soon enough
        Client_.SendOperation(Operation::Game, {{0, Bytes(25'000)}}); // comes back twice
        EXPECT_TRUE(Until([&] { return !Client_.Events.empty(); }));
        // The payload is 75'000 bytes in all, so the bound leaves room for overhead and some
        // repeats, but not for sending everything over and over.
        EXPECT_LT(line.BytesQueued, 200'000) << "all is sent again and again: what follows would wait behind it";
    }

    TEST(CipherTest, RefusesWhatWasChangedRepeatedOrLeftOut)
    {
        const auto keys = ServerKeys::New();
        std::vector<uint8_t> greeting, answer;
        auto client = Cipher::Open(keys.Public, greeting);
        auto server = Cipher::Accept(keys, greeting, {}, answer);
        ASSERT_TRUE(server && client.Finish(answer));

        const std::vector<uint8_t> text{1, 2, 3};
        const auto first = client.Seal(text);
        // An empty search result means that the plain text does not appear in what was sealed.
        EXPECT_EQ(std::ranges::search(first, text).size(), 0u);
        auto changed = first;
        changed[5] ^= 1;
        // A refused message must not use up its turn: the unchanged one is still accepted right
        // after, and only then is it refused as a repeat.
        EXPECT_FALSE(server->Unseal(changed));
        EXPECT_EQ(server->Unseal(first), text);
        EXPECT_FALSE(server->Unseal(first));
        // This message is sealed and dropped. The next one is then refused, since the receiver
        // notices the gap.
        client.Seal(text);
        EXPECT_FALSE(server->Unseal(client.Seal(text)));

        EXPECT_EQ(ParseKey(ToText(keys.Public)), keys.Public);
        for (const auto& wrong : {ToText(keys.Public).substr(2), ToText(keys.Public) + "0", std::string("key")})
            EXPECT_FALSE(ParseKey(wrong)) << wrong;
    }

    TEST(CipherTest, ARecordingIsOfNoUseAndOnlyTheKnownServerIsBelieved)
    {
        const auto keys = ServerKeys::New();
        std::vector<uint8_t> greeting, answer, other;
        auto client = Cipher::Open(keys.Public, greeting);
        auto server = Cipher::Accept(keys, greeting, {}, answer);
        ASSERT_TRUE(server && client.Finish(answer));
        const auto recorded = client.Seal(std::vector<uint8_t>{1, 2, 3});

        // Who has the server's key and the recording can do no more than accept the greeting again.
        EXPECT_FALSE(Cipher::Accept(keys, greeting, {}, other)->Unseal(recorded));
        // The recording itself is in order, so the refusal above comes from the second acceptance
        // having keys of its own.
        EXPECT_TRUE(server->Unseal(recorded));

        auto misled = Cipher::Open(keys.Public, greeting);
        // A server with other keys can still produce an answer to the greeting; it is Finish that
        // finds it out.
        ASSERT_TRUE(Cipher::Accept(ServerKeys::New(), greeting, {}, answer));
        EXPECT_FALSE(misled.Finish(answer));
    }

    TEST(TableTest, DamagedMessagesAreRefusedOrReadWithinBounds)
    {
        const auto whole =
            Write({EMessage::Reply, 0, 3, "text", {{1, "a"}, {2, std::vector<int32_t>{1, 2}}, {3, true}}});
        EXPECT_FALSE(Read(std::span(whole).first(whole.size() - 1)));
        Random random(5);
        // One byte is replaced each round. The result is ignored, because a changed letter in
        // "text" still makes a valid message; what counts is that Read comes back from every
        // variant.
        for (int round = 0; round < 20'000; ++round)
        {
            auto bytes = whole;
            bytes[static_cast<size_t>(random.Next(static_cast<int>(bytes.size())))] =
                static_cast<uint8_t>(random.Next(256));
            (void)Read(bytes);
        }
    }
}
