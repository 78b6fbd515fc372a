/*
 * Lets the two ends of a conversation talk through queues in memory instead of a network. Each end
 * puts its sealed messages into its own queue and the other takes them from the front. A cut
 * empties both queues, after which a call, an answer and Resume join the ends again and Kept
 * refills the queues. One test does this at random many times, the other checks which calls and
 * answers are accepted.
 */
#include <algorithm>
#include <deque>

#include <gtest/gtest.h>

#include "base/Random.h"
#include "platform/network/Conversation.h"

namespace Trelvane::Network
{
    namespace
    {
        // One end: it says its numbers, and hears those of the other.
        struct End
        {
            Conversation Talk;
            std::deque<Conversation::Sealed> Wire{}; // to the other
            uint32_t Said = 0, Heard = 0;

            // The number travels in three bytes, lowest first: 70,000 becomes 112, 17, 1. That
            // reaches far beyond the 200'000 steps of the test.
            void Say()
            {
                const auto number = ++Said;
                const Bytes message{static_cast<uint8_t>(number), static_cast<uint8_t>(number >> 8),
                                    static_cast<uint8_t>(number >> 16)};
                Wire.push_back(Talk.Say(message));
            }

            void HearFrom(End& other, uint32_t now)
            {
                if (other.Wire.empty())
                    return;
                const auto message = Talk.Hear(*other.Wire.front(), now);
                other.Wire.pop_front();
                ASSERT_TRUE(message);
                // Three bytes mark a numbered message; confirmations pass through the same queue
                // and must have another size. Heard rises by one per number, so a gap, a repeat or
                // a swap fails here.
                if (message->size() == 3)
                    ASSERT_EQ((*message)[0] + (*message)[1] * 256U + (*message)[2] * 65536U, ++Heard);
                if (const auto confirmation = Talk.Confirm(now))
                    Wire.push_back(confirmation);
            }
        };

        // Only the accepting side is given the id. The client learns it from the answer and names
        // it in its later calls.
        std::pair<Conversation, Conversation> Begin(Conversation::Id id = 1)
        {
            const auto keys = ServerKeys::New();
            Bytes greeting, answer;
            auto client = Conversation::Open(keys.Public, greeting);
            auto server = Conversation::Accept(keys, greeting, id, answer);
            EXPECT_TRUE(server && client.Finish(answer));
            return {std::move(client), *std::move(server)};
        }
    }

    TEST(ConversationTest, AllIsHeardOnceAndInOrderHoweverOftenTheLinkIsCut)
    {
        constexpr int steps = 200'000;

        auto [first, second] = Begin();
        End client{std::move(first)}, server{std::move(second)};
        Random random(3);
        int cuts = 0;
        for (uint32_t now = 0; now < steps; ++now)
        {
            // Of 100 draws, 50 speak, 48 listen, one cuts the link and one does nothing. That
            // makes about 2,000 cuts in 200'000 steps, well above the 1000 required below.
            const int event = random.Next(100);
            if (event < 25)
                client.Say();
            else if (event < 50)
                server.Say();
            else if (event < 74)
                client.HearFrom(server, now * 20);
            else if (event < 98)
                server.HearFrom(client, now * 20);
            else if (event == 98)
            {
                ++cuts;
                client.Wire.clear();
                server.Wire.clear();
                Bytes answer;
                // A third of the calls is lost before the server sees them, and a third of the
                // answers on the way back. The server may thus have taken several calls before the
                // client resumes with the latest answer.
                for (bool isUp = false; !isUp;) // calls and answers get lost, too
                {
                    const auto call = client.Talk.Call();
                    if (random.Next(3) == 0)
                        continue;
                    ASSERT_EQ(server.Talk.Answer(call, answer), Conversation::ECall::Taken);
                    isUp = random.Next(3) > 0;
                }
                ASSERT_TRUE(client.Talk.Resume(answer));
                // Has to come after Resume. If Kept still held something the other end had already
                // heard, the numbers would repeat in HearFrom.
                client.Wire = client.Talk.Kept();
                server.Wire = server.Talk.Kept();
            }
            // A failed ASSERT leaves only HearFrom, so the loop has to stop by itself.
            if (testing::Test::HasFatalFailure())
                return;
        }
        // Listening can put new confirmations on the wire, so both sides take turns until neither
        // has anything left.
        while (!client.Wire.empty() || !server.Wire.empty())
            client.HearFrom(server, steps * 20), server.HearFrom(client, steps * 20);
        EXPECT_GT(cuts, 1000);
        EXPECT_EQ(client.Heard, server.Said);
        EXPECT_EQ(server.Heard, client.Said);
        EXPECT_LT(client.Talk.Backlog() + server.Talk.Backlog(), 20'000U) << "what was confirmed is not kept";
    }

    TEST(ConversationTest, OnlyItsOwnCallsGoOnWithIt)
    {
        auto [client, server] = Begin(5);
        // Has the same id as the first pair, so only the keys can tell their calls apart.
        auto [stranger, other] = Begin(5);
        Bytes answer;
        const auto recorded = client.Call();
        EXPECT_EQ(Conversation::CallerOf(recorded), 5U);
        EXPECT_EQ(server.Answer(stranger.Call(), answer), Conversation::ECall::Foreign);
        for (size_t i = 0; i < recorded.size(); ++i)
        {
            auto changed = recorded;
            changed[i] ^= 1;
            EXPECT_TRUE(!Conversation::CallerOf(changed) ||
                        server.Answer(changed, answer) == Conversation::ECall::Foreign)
                << i;
        }
        // The recorded call is still taken after all the refusals, so these left the server's
        // state alone. Taken once, the same call is merely Known.
        EXPECT_EQ(server.Answer(recorded, answer), Conversation::ECall::Taken);
        EXPECT_FALSE(stranger.Resume(answer));
        EXPECT_TRUE(client.Resume(answer));
        EXPECT_EQ(server.Answer(recorded, answer), Conversation::ECall::Known);
        EXPECT_FALSE(Conversation::CallerOf(Bytes(4)));
    }
}
