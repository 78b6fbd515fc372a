/*
 * Takes each message from the connection to the handler registered for its code.
 * GameClient::OnEvent lets the base client have the message first and then calls Handle, which
 * looks the code up in one table gathered from the eight groups of rows. FindRecord and Drop serve
 * the handlers those rows are built with, and log what an event lacked.
 */
#include "client/core/server/ServerEvents.h"

#include <array>

#include "client/core/player/PlayerModel.h"
#include "common/util/CLog.h"
#include "common/util/StringExtensions.h"
#include "platform/files/EngineLog.h"

namespace Trelvane::Client
{

    namespace
    {
        using Handlers = std::array<EventHandler, 256>; // by code

        Handlers Collect()
        {
            // A code without a row keeps an empty function, which Handle logs and skips. If two
            // rows shared a code, the later group would win.
            Handlers handlers;
            for (const auto group :
                 {&ServerEvents::Account, &ServerEvents::Rewards, &ServerEvents::Items, &ServerEvents::Base,
                  &ServerEvents::Battle, &ServerEvents::Quests, &ServerEvents::Social, &ServerEvents::Notifications})
                for (auto& row : group())
                    handlers[ToNumber(row.Code)] = std::move(row.Handle);
            return handlers;
        }
    }

    void ServerEvents::Handle(GameClient& game, const Network::Message& event)
    {
        // Collected at the first event and kept from then on.
        static const Handlers handlers = Collect();

        const auto name = "OnEvent: " + NameOf(static_cast<EventCode>(event.Code));
        const auto& handle = handlers[event.Code];
        if (!handle)
            return EngineLog::Error(name);
        if (!PlayerModel::I)
            return EngineLog::Error(name + " came before there was a player");
        try
        {
            handle({event.Parameters, game, *PlayerModel::I});
        }
        catch (const std::exception&)
        {
            EngineLog::Exception(name);
        }
    }

    const Network::Bytes* ServerEvents::FindRecord(const ServerEvent& event, EParameterCode key, const Type& type)
    {
        const auto* bytes = Network::Find<Network::Bytes>(event.Values, ToNumber(key));
        // Zero bytes count as a missing record, so With has no empty buffer to parse.
        if (bytes && !bytes->empty())
            return bytes;
        if (key == EParameterCode::BsonData)
            CLog::Error("GetBsonData: " + StringExtensions::ShortTypeName(type) + " == null");
        else
            Drop(key, "no such record");
        return nullptr;
    }

    void ServerEvents::Drop(EParameterCode key, const std::string& reason)
    {
        EngineLog::Error("An event was dropped: " + NameOf(key) + ", " + reason);
    }

    void GameClient::OnEvent(const Network::Message& event)
    {
        Network::Client::OnEvent(event);
        ServerEvents::Handle(*this, event);
    }
}
