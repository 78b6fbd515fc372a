/*
 * Puts requests into tables for the network client and passes its status and debug messages on as
 * events. The Send forms differ only in what they put beside the control code; SendKeyed builds
 * the table, counts the request and hands it over.
 */
#include "client/core/server/GameClient.h"

#include <fmt/format.h>

#include "client/core/Statics.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/server/RequestCounts.h"
#include "client/toolkit/Log.h"

namespace Trelvane::Client
{
    RESETS(Run, RequestCounts::Counts)

    void GameClient::DoConnect(EServerHosts serverHost)
    {
        const auto& settings = ConnectionSettings::I();
        const auto server = settings.EndpointOf(serverHost);
        AutoJoinLobby = true;
        DisconnectTimeout = settings.SilenceEnds;
        Log::ShowLog(fmt::format("Try connect to: {0} {1}", NameOf(serverHost), server.Address), true);
        Connect(server, settings.Version, settings.NickName, settings.Authentication());
    }

    void GameClient::Send(OperationCode code)
    {
        SendKeyed(code, {});
    }

    void GameClient::Send(OperationCode code, int id)
    {
        SendKeyed(code, {{EParameterCode::Id, id}});
    }

    void GameClient::Send(OperationCode code, const std::string& id)
    {
        SendKeyed(code, {{EParameterCode::Id, id}});
    }

    void GameClient::Send(OperationCode code, const Network::Bytes& data)
    {
        SendKeyed(code, {{EParameterCode::BsonData, data.empty() ? Network::Value() : data}});
    }

    void GameClient::SendKeyed(OperationCode code, std::initializer_list<Parameter> parameters)
    {
        Network::Table table{{ToNumber(EParameterCode::ControlCode), ToNumber(code)}};
        // A later value replaces an earlier one with the same key, the control code included.
        for (const auto& [key, value] : parameters)
            table[ToNumber(key)] = value;
        // Counted before the network has it, so the number tells attempts, not deliveries.
        ++RequestCounts::Counts[code].Sent;
        // The class name is needed, since this class's own SendOperation methods hide that of the
        // base.
        Client::SendOperation(Network::Operation::Game, std::move(table));
    }

    void GameClient::DebugReturn(Network::EDebugLevel level, const std::string& message)
    {
        OnDebugReturn(level, message);
    }

    void GameClient::OnStatusChanged(Network::EStatusCode status)
    {
        if (status == Network::EStatusCode::Connect)
        {
            // Forgotten before the event, so that requests sent by its handlers are counted for
            // the new connection.
            RequestCounts::Forget();
            OnConnectToServer();
        }
        if (status == Network::EStatusCode::Disconnect)
            OnDisconnect();
    }
}
