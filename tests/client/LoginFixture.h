/*
 * Runs the real ServerController and PlayerModel against a ScriptedServer, with fresh folders and
 * without preferences or a stored password. A test drives the frames with Until; a login request
 * reaches Answer, which notes it in Logins and accepts or refuses it by Refusal. Known decides
 * which player is sent on success.
 */
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <memory>
#include <string>
#include <vector>

#include "ErrorWatch.h"
#include "TemporaryFolder.h"
#include "client/core/ScriptedServer.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "common/player/Player.h"
#include "common/protocol/EventCode.h"
#include "common/protocol/Serialization.h"
#include "platform/files/Credentials.h"
#include "platform/files/Folders.h"
#include "platform/files/Preferences.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    // The real client between its frames on a new device, and a server that lets everybody in or nobody.
    class LoginFixture : public testing::Test
    {
    protected:
        using Op = OperationCode;

        LoginFixture()
        {
            ::setenv("TRELVANE_KEYS", folder_.Path("keys").c_str(), 1);
            Folders::SetData(folder_.Path("data"));
            Preferences::DeleteAll();
            Credentials::Remove(ServerController::Password);
            // The server is started and has its handler before the controller is created, so that
            // no login can come too early.
            Server_ = ScriptedServer::Start();
            Server_->OnGame = [this](const Network::Message& request) { Answer(request); };
            auto& game = Object::Create("Game");
            game.AddComponent<ServerController>();
            game.AddComponent<PlayerModel>();
        }
        ~LoginFixture() override
        {
            // Game is static and would otherwise outlive the fixture.
            ServerController::Game = nullptr;
            Folders::SetData("");
        }

        // Whom the server knows under that login.
        virtual Player Known(const std::string& login) const { return {login, ""}; }

        template <class Test>
        bool Until(Test test)
        {
            // The client moves only with its frames, so the server is given one to run while it
            // waits for the test.
            return Server_->Until([this] { Loop.RunFrame(); }, test);
        }

        std::unique_ptr<ScriptedServer> Server_;
        std::vector<std::string> Logins; // with their passwords
        // Zero lets everybody in; another value goes to the client as the code of the answer.
        int16_t Refusal = 0;
        FrameLoop Loop{0.01F};

    private:
        void Answer(const Network::Message& request)
        {
            using Key = EParameterCode;
            if (ScriptedServer::CodeOf(request) != Op::Login)
                return;
            const auto text = [&](Key key) { return *Network::Find<std::string>(request.Parameters, ToNumber(key)); };
            const auto login = text(Key::LoginReg);
            // Noted before the verdict, so refused attempts are in the list too.
            Logins.push_back(login + " " + text(Key::Password));
            // On success the profile event is sent first and the answer after it; a refusal sends
            // the answer alone.
            if (!Refusal)
                Server_->SendEvent(Server_->Last, ToNumber(EventCode::PlayerProfile),
                                   {{ToNumber(Key::ProfileData), Serialization::ToBsonA(Known(login))}});
            Server_->Answer(Op::Login, Refusal);
        }

        TemporaryFolder folder_;
    };
}
