/*
 * Checks how a wait on a button or window is matched to the reply it belongs to. A request is sent
 * first and the wait begun after it, so the wait belongs to the latest request with that code.
 * Replies are fed straight into the client, without a network, and are counted off in the order of
 * the requests. A wait ends with true on its reply and with false when the connection changes
 * before that.
 */
#include "client/ui/ReplyWait.h"

#include <gtest/gtest.h>

#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "common/protocol/EParameterCode.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        // Lets a test play the server: it makes up replies and calls the connection handler
        // directly.
        struct AnsweringClient : GameClient
        {
            void Answer(OperationCode code)
            {
                Network::Message reply;
                reply.Code = Network::Operation::Game;
                // The message's own code only says that it is a game reply; which request it
                // answers stands in the control code parameter.
                reply.Parameters = {{ToNumber(EParameterCode::ControlCode), ToNumber(code)}};
                OnOperationResponse(reply);
            }

            using GameClient::OnStatusChanged;
        };
    }

    TEST(ReplyWaitTest, EachWaitEndsWithTheReplyToItsOwnRequest)
    {
        constexpr auto Code = OperationCode::MarketBuy;
        FrameLoop loop(0.1f);
        const auto game = MakeRef<AnsweringClient>();
        ServerController::Game = game;
        auto &first = Object::Create().AddComponent<Button>(), &second = Object::Create().AddComponent<Button>();
        std::string ended;

        game->Send(Code);
        ReplyWait::Begin(first, Code, [&](bool) { ended += "first "; });
        // Replies carry nothing that tells one request from another with the same code, so this
        // one must be counted too. Of the three replies the first ends the first wait, the second
        // belongs to nobody, and the third ends the second wait.
        game->Send(Code); // somebody else asks as well, and does not wait
        game->Send(Code);
        ReplyWait::Begin(second, Code, [&](bool) { ended += "second "; });

        game->Answer(Code);
        EXPECT_EQ(ended, "first ");
        // A reply with another code must not use up a place in the count for this one.
        game->Answer(OperationCode::UseShop);
        game->Answer(Code);
        EXPECT_EQ(ended, "first ");
        game->Answer(Code);
        EXPECT_EQ(ended, "first second ");
    }

    TEST(ReplyWaitTest, AButtonRestsAfterTheReplyAsItMayDoSomethingElseNow)
    {
        FrameLoop loop(0.1f);
        const auto game = MakeRef<AnsweringClient>();
        ServerController::Game = game;
        auto& button = Object::Create().AddComponent<Button>();
        int clicks = 0;
        button.OnClick.Add([&] { ++clicks; });

        ReplyWait::During(button, OperationCode::MarketBuy, [&] { game->Send(OperationCode::MarketBuy); });
        loop.RunFor(0.3f);
        game->Answer(OperationCode::MarketBuy);
        // The reply is there, but the button still ignores clicks for a moment; half a second
        // later it takes them again.
        button.Click();
        EXPECT_EQ(clicks, 0);
        loop.RunFor(0.5f);
        button.Click();
        EXPECT_EQ(clicks, 1);
    }

    TEST(ReplyWaitTest, AWindowThatWaitsForSeveralRepliesHearsOfEach)
    {
        constexpr auto Code = OperationCode::GetProgressTree;
        FrameLoop loop(0.1f);
        const auto game = MakeRef<AnsweringClient>();
        ServerController::Game = game;
        auto& window = Object::Create().AddComponent<Rectangle>();
        std::string ended;

        // The three waits share one window, so a new one must not replace those before it.
        for (const std::string place : {"first", "second", "third"})
        {
            game->Send(Code);
            ReplyWait::Begin(window, Code,
                             [&ended, place](bool isDone) { ended += place + (isDone ? " done " : " failed "); });
        }
        game->Answer(Code);
        EXPECT_EQ(ended, "first done ");
        game->Answer(Code);
        EXPECT_EQ(ended, "first done second done ");
        // Two replies have come, so only the third wait is still open, and the lost connection
        // ends it as failed.
        game->OnStatusChanged(Network::EStatusCode::Disconnect);
        EXPECT_EQ(ended, "first done second done third failed ");
    }

    TEST(ReplyWaitTest, WhatWasAskedWithoutAConnectionIsNotAwaitedForEver)
    {
        FrameLoop loop(0.1f);
        const auto game = MakeRef<AnsweringClient>();
        ServerController::Game = game;
        auto& button = Object::Create().AddComponent<Button>();
        std::string ended;

        game->OnStatusChanged(Network::EStatusCode::Disconnect);
        // This is asked when the connection is already gone, so no reply and no further disconnect
        // will end the wait. The next connect has to do it, and frees the button.
        game->Send(OperationCode::BuyCraftMelt);
        ReplyWait::Begin(button, OperationCode::BuyCraftMelt,
                         [&](bool isDone) { ended += isDone ? "done" : "failed"; });
        game->OnStatusChanged(Network::EStatusCode::Connect);
        EXPECT_EQ(ended, "failed");
        EXPECT_FALSE(button.IsWaiting());
    }
}
