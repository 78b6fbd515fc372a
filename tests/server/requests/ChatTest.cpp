/*
 * Exercises the chat from both ends: one client writes, another reads the room, receives the
 * message as an event or finds it at his next login. The receiver string decides where a message
 * goes, be it a room or a player's id, and membership follows from the profile. Several tests log
 * a player out or break his connection first, because messages to him are then kept until he has
 * them; others probe the bounds on what is kept.
 */
#include "common/player/goods/AnyItem.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/ChatMessagesList.h"
#include "common/protocol/people/ChatRooms.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/EBuilding.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    class ChatTest : public ServerTest
    {
    protected:
        // The type defaults to World, even for messages to a player, since the server works out
        // the real type from the receiver.
        EErrorCode Say(TestClient& client, const std::string& to, const std::string& text,
                       EMessageType type = EMessageType::World)
        {
            ChatMessage message;
            message.Type = type;
            message.Reciver = to;
            message.Text = text;
            return AskWith(client, OperationCode::ChatMessage, message);
        }

        // Answers the texts in the order the server sends them. For a room the client may not
        // read, the request still succeeds and the list is empty.
        std::vector<std::string> Read(TestClient& client, const std::string& room)
        {
            EXPECT_EQ(Ask(client, OperationCode::ChatMessages, {{Key::Id, room}}), EErrorCode::Ok);
            std::vector<std::string> texts;
            for (const auto& message : client.Event<ChatMessagesList>(EventCode::ChatMessages).Messages)
                texts.push_back(message->Text);
            return texts;
        }
    };

    TEST_F(ChatTest, OnlyMembersReadAndWriteInARoom)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob");
        // Both share a map but not a brigade, which is all that tells them apart in the table
        // below.
        for (auto* client : {&ann, &bob})
            Arrange(*client,
                    [&](Profile& profile)
                    {
                        profile.Player->SocialMap = "map7";
                        profile.Player->Brigada = client == &ann ? "hawks" : "moles";
                        profile.Player->Rating.Days.Value = 10; // he may go on operations, but is on none
                    });
        const auto location = NameOf(ProfileOf(ann).GetLocation().Parent);
        const auto thing = ChatRooms::OfThing(AnyItem(EBuilding::TacticHarvester, 1));

        const struct
        {
            std::string Room;
            bool IsAnns, IsBobs;
        } rooms[] = {{"W", true, true},        {location, true, true},           {"map7", true, true},
                     {"map7Five", true, true}, {"map7hawks", true, false},       {"hawks", true, false},
                     {"moles", false, true},   {"L5Kovcheg1-12", false, false},  {thing, true, true},
                     {"map8", false, false},   {"Building.NoSuch", false, false}};
        for (const auto& room : rooms)
        {
            EXPECT_EQ(Say(ann, room.Room, "by Ann") == EErrorCode::Ok, room.IsAnns) << room.Room;
            EXPECT_EQ(Say(bob, room.Room, "by Bob") == EErrorCode::Ok, room.IsBobs) << room.Room;
            // A refused message must not be stored. In "moles" only Bob's counts, so he reads 1;
            // in "hawks" Ann's is there, but he reads 0; in "W" he reads both.
            const size_t said = size_t{room.IsAnns} + size_t{room.IsBobs};
            EXPECT_EQ(Read(bob, room.Room).size(), room.IsBobs ? said : 0) << room.Room;
        }
        EXPECT_EQ(ann.Event<ChatMessage>(EventCode::ChatMessage).Reciver, thing) << "Bob's were not for her";
    }

    TEST_F(ChatTest, TheReceiverTellsATalkFromARoom)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob");
        const auto bobId = ProfileOf(bob)._id;
        // Sent as World, arrives as Private: an id as receiver makes it a talk. The other way
        // round, a Private message to "W" lands in the room, and a System one is turned into
        // World.
        EXPECT_EQ(Say(ann, bobId, "only for you", EMessageType::World), EErrorCode::Ok);
        // Bob did not ask for anything, so the message reaches him in its own time and has to be
        // waited for; until then Event answers an empty one.
        ASSERT_TRUE(Until([&] { return !bob.Event<ChatMessage>(EventCode::ChatMessage).Text.empty(); }));
        EXPECT_EQ(bob.Event<ChatMessage>(EventCode::ChatMessage).Type, EMessageType::Private);
        EXPECT_EQ(Say(ann, "W", "for all", EMessageType::Private), EErrorCode::Ok);
        EXPECT_EQ(Read(bob, "W"), std::vector<std::string>{"for all"});
        EXPECT_EQ(Say(ann, "W", "as the game", EMessageType::System), EErrorCode::Ok);
        EXPECT_EQ(ann.Event<ChatMessage>(EventCode::ChatMessage).Type, EMessageType::World);
    }

    TEST_F(ChatTest, WhatWaitsForAPlayerIsNotLostInALongTalk)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob");
        const auto bobId = ProfileOf(bob)._id;
        EXPECT_EQ(Ask(bob, OperationCode::Logout), EErrorCode::Ok);
        // Thirty more than a talk normally keeps, so a talk cut to its usual length would lose "0"
        // to "29" before Bob ever saw them.
        constexpr int said = Messages::Kept + 30;
        for (int i = 0; i < said; ++i)
        {
            ASSERT_EQ(Say(ann, bobId, std::to_string(i)), EErrorCode::Ok);
            // Gives each message a time of its own.
            Pass(1);
        }
        EXPECT_EQ(Login(bob, "Bob", "password"), EErrorCode::Ok);
        const auto missed = bob.Event<ChatMessagesList>(EventCode::ChatMessages).Messages;
        ASSERT_EQ(missed.size(), size_t{said});
        EXPECT_EQ(missed.front()->Text, "0");
        // Right after the login delivery is still in doubt and the messages are held on to. Once
        // that time has passed, the next ones written cut the talk down to Kept.
        Pass(2 * Messages::Doubt); // he has them
        for (int i = 0; i < 2; ++i)
            Say(ann, bobId, "more");
        EXPECT_EQ(Read(ann, bobId).size(), size_t{Messages::Kept});
    }

    TEST_F(ChatTest, WhoWasAwayHearsWhatHisRoomsHaveSaid)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob");
        for (auto* client : {&ann, &bob})
            Arrange(*client,
                    [&](Profile& profile)
                    {
                        profile.Player->SocialMap = "map7";
                        profile.Player->Brigada = client == &ann ? "hawks" : "moles";
                    });
        EXPECT_EQ(Ask(bob, OperationCode::Logout), EErrorCode::Ok);
        // Each text is the name of its room, so the set of texts heard at login tells which rooms
        // were sent.
        for (const auto* room : {"map7", "hawks", "map7hawks", "map7Two"})
            EXPECT_EQ(Say(ann, room, room), EErrorCode::Ok);
        EXPECT_EQ(Ask(ann, OperationCode::Logout), EErrorCode::Ok);
        const auto heard = [&](TestClient& client, const char* login)
        {
            client.Events.clear();
            EXPECT_EQ(Login(client, login, "password"), EErrorCode::Ok);
            std::set<std::string> texts;
            // A login can bring several lists, while Event answers a single one, so each event is
            // put back alone and asked for. The exchange moves them all out first, which lets the
            // loop overwrite client.Events as it goes.
            for (const auto& event : std::exchange(client.Events, {}))
            {
                client.Events = {event};
                for (const auto& message : client.Event<ChatMessagesList>(EventCode::ChatMessages).Messages)
                    texts.insert(message->Text);
            }
            return texts;
        };
        EXPECT_EQ(heard(ann, "Ann"), (std::set<std::string>{"map7", "hawks", "map7hawks", "map7Two"}));
        EXPECT_EQ(heard(bob, "Bob"), (std::set<std::string>{"map7", "map7Two"})) << "he is of another brigade";
    }

    // Many stop playing, and would hold the writer's bound for ever.
    TEST_F(ChatTest, WhatWaitsForWhoIsGoneMakesRoomForOthers)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob"), &eve = Play("Eve");
        const auto bobId = ProfileOf(bob)._id, eveId = ProfileOf(eve)._id;
        for (auto* client : {&bob, &eve})
            ASSERT_EQ(Ask(*client, OperationCode::Logout), EErrorCode::Ok);
        // The bound counts what a writer has waiting with all receivers together: it is filled
        // with messages to Bob alone, and then even the first one to Eve is refused.
        for (int i = 0; i < Messages::MostOfAWriter; ++i, Pass(1))
            ASSERT_EQ(Say(ann, bobId, "are you there?", EMessageType::Private), EErrorCode::Ok);
        EXPECT_NE(Say(ann, eveId, "hello", EMessageType::Private), EErrorCode::Ok) << "Bob has just left";
        // 35 days pass one by one, with the server running after each. By then what waited for Bob
        // no longer counts, and the same message to Eve goes through.
        for (int day = 0; day < 5 * 7; ++day) // in one leap the server would have been off
            Pass(Times::Day), Server->Run(0);
        EXPECT_EQ(Say(ann, eveId, "hello", EMessageType::Private), EErrorCode::Ok);
    }

    TEST_F(ChatTest, AMessageIsOneLineOfSeenCharacters)
    {
        auto& ann = Play("Ann");
        EXPECT_EQ(Say(ann, "W", "a\nb\u202Ec\u2028\u200Bd"), EErrorCode::Ok);
        EXPECT_EQ(Read(ann, "W"), std::vector<std::string>{"a bc d"});
        // Nothing visible is left of this one, so it is refused rather than sent empty. The name
        // of a hero has to pass the same test.
        EXPECT_EQ(Say(ann, "W", "\n\u200B\n"), EErrorCode::OperationInvalid);
        EXPECT_EQ(CreateHero(ann, "\n\n"), EErrorCode::OperationInvalid);
    }

    TEST_F(ChatTest, AMessageThatWasOnItsWayWhenTheConnectionBrokeComesAgain)
    {
        auto& ann = Play("Ann");
        const auto bobId = ProfileOf(Play("Bob"))._id;
        // Bob connected last, so his client is at the back. It is moved out and not destroyed: the
        // connection stays open but nobody reads from it, and the server takes him for present.
        auto lost = std::move(Clients.back()); // the server has not noticed yet
        Clients.pop_back();
        EXPECT_EQ(Say(ann, bobId, "are you there?"), EErrorCode::Ok);
        EXPECT_TRUE(ann.Event<ChatMessage>(EventCode::ChatMessage).IsDelivered) << "he seemed to be";
        // Only now does the connection close, after the message has been marked as delivered.
        // Closing it earlier would make this an ordinary message to someone who is away.
        lost.reset();

        // Each call is a fresh connection, login and logout. The first brings the message once
        // more in spite of its mark; the second must bring nothing, as this time it did arrive.
        const auto missed = [&]
        {
            auto& bob = Connect();
            EXPECT_EQ(Login(bob, "Bob", "password"), EErrorCode::Ok);
            const auto count = bob.Event<ChatMessagesList>(EventCode::ChatMessages).Messages.size();
            EXPECT_EQ(Ask(bob, OperationCode::Logout), EErrorCode::Ok);
            return count;
        };
        EXPECT_EQ(missed(), 1u);
        EXPECT_EQ(missed(), 0u) << "he has it now";
    }
}
