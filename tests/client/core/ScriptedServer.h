/*
 * Lets client tests talk to a server inside their own process. Starting it points the client's
 * settings at a free local port with fresh keys; a test then pumps both sides in turn, reads the
 * recorded requests and may answer them. Destroying it puts the former settings back.
 */
#pragma once

#include <chrono>
#include <deque>
#include <functional>
#include <memory>

#include "FreePort.h"
#include "client/core/server/ConnectionSettings.h"
#include "common/protocol/EParameterCode.h"
#include "common/protocol/OperationCode.h"
#include "platform/network/Server.h"

namespace Trelvane::Client
{
    // A real server at a free port of this machine that writes down what it is asked, and answers as a test wants.
    class ScriptedServer : public Network::Server
    {
    public:
        using Code = OperationCode;
        using Key = EParameterCode;

        // The constructor is protected, which is why the pointer is built with new and not with
        // make_unique.
        static std::unique_ptr<ScriptedServer> Start()
        {
            const auto address = "127.0.0.1:" + std::to_string(FreePort());
            return std::unique_ptr<ScriptedServer>(new ScriptedServer(address, Network::ServerKeys::New()));
        }

        ~ScriptedServer() override { ConnectionSettings::I() = settings_; }

        // The game's code travels as a number among the parameters, so the request must carry a
        // ControlCode.
        static Code CodeOf(const Network::Message& request)
        {
            return static_cast<Code>(*Network::Find<int>(request.Parameters, ToNumber(Key::ControlCode)));
        }

        // An answer to a request of the game.
        void Answer(Code code, int16_t returnCode = 0, Network::Table values = {}, const std::string& text = "")
        {
            // Set last, so it replaces any ControlCode the test has put among its values.
            values[ToNumber(Key::ControlCode)] = ToNumber(code);
            Reply(Last, Network::Operation::Game, returnCode, text, std::move(values));
        }

        // Serves, and lets the client do its part, until the test holds.
        template <class Test, class Client>
        bool Until(Client client, Test test)
        {
            // Tests first and serves afterwards, so a condition that already holds costs no round.
            // Server and client share one thread, and each round must give both a turn.
            const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
            while (!test() && std::chrono::steady_clock::now() < end)
            {
                Service(1);
                client();
            }
            return test();
        }

        std::deque<Network::Message> Requests;
        std::function<void(const Network::Message&)> OnGame;
        PeerId Last = 0; // who asked last

    protected:
        ScriptedServer(const std::string& address, const Network::ServerKeys& keys) : Server(address, keys)
        {
            ConnectionSettings::I().Servers[EServerHosts::Azure] = {address, Network::ToText(keys.Public)};
        }

        bool IsWelcome(const Network::Table& authentication) override
        {
            // A missing entry is refused just like a wrong one.
            const auto* password =
                Network::Find<std::string>(authentication, Network::AuthenticationKey::FirstPair + 1);
            return password && *password == "password=qamber_fields";
        }

        void OnRequest(PeerId peer, const Network::Message& request) override
        {
            // Peer and request are stored before the callback runs, so OnGame may call Answer at
            // once and reach the one who asked.
            Last = peer;
            Requests.push_back(request);
            if (OnGame)
                OnGame(request);
        }

        void OnLeft(PeerId) override {}

    private:
        // Member initializers run before the constructor's body, so this copy is taken while the
        // Azure entry is still the old one.
        ConnectionSettings settings_ = ConnectionSettings::I(); // whoever plays next has another server
    };
}
