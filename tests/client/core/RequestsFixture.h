#pragma once

#include "client/ClientFixture.h"
#include "client/core/ScriptedServer.h"

namespace Trelvane::Client
{
    // A client with a server that writes down the requests.
    class RequestsFixture : public ClientFixture
    {
    protected:
        RequestsFixture()
        {
            Game().DoConnect(EServerHosts::Azure);
            Wait([this] { return Game().State() == Network::EClientState::JoinedLobby; });
            server_->Requests.clear();
        }

        bool Wait(std::function<bool()> test)
        {
            return server_->Until([this] { Game().Service(); }, test);
        }

        // The codes of all requests up to now; the request for the inventory marks their end.
        std::vector<OperationCode> Requests()
        {
            Game().SendGetInventory();
            std::vector<OperationCode> codes;
            Wait(
                [&]
                {
                    return !server_->Requests.empty() &&
                           ScriptedServer::CodeOf(server_->Requests.back()) == OperationCode::GetInventory;
                });
            for (const auto& request : server_->Requests)
                codes.push_back(ScriptedServer::CodeOf(request));
            codes.pop_back();
            return codes;
        }

        std::unique_ptr<ScriptedServer> server_ = ScriptedServer::Start();
    };
}
