#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/core/server/GameClient.h"
#include "common/protocol/EventCode.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Common
{
    struct PlayerCurrencies;
}

namespace Trelvane::Client
{
    struct PlayerModel;

    // News of the server on its way into the player's state and to everybody who waits for it.
    struct ServerEvent
    {
        const Network::Table& Values;
        GameClient& Game;
        PlayerModel& Model;
    };

    using EventHandler = std::function<void(const ServerEvent&)>;

    // What the client does at one event.
    struct EventRow
    {
        EventCode Code;
        EventHandler Handle;
    };
    using EventRows = std::vector<EventRow>;

    struct ServerEvents
    {
        // Runs the event's row. A failure ends that event alone; what it has done stays done.
        static void Handle(GameClient& game, const Network::Message& event);

        // The rows, by what they are about; each group has a file of its own.
        static EventRows Account();
        static EventRows Rewards();
        static EventRows Items();
        static EventRows Base();
        static EventRows Battle();
        static EventRows Quests();
        static EventRows Social();
        static EventRows Notifications();

        // Replaces the player's money; with isShown everybody hears by how much each currency has changed.
        static void ChangeCurrency(const ServerEvent& event, const PlayerCurrencies& now, bool isShown);

        // What With and WithValue are made of.
        static const Network::Bytes* FindRecord(const ServerEvent& event, EParameterCode key, const Type& type);
        static void Drop(EParameterCode key, const std::string& reason);
    };

    // A part of the player's state that older records may lack.
    template <class Part>
    Part& MadeSure(Ref<Part>& part)
    {
        if (!part)
            part = MakeRef<Part>();
        return *part;
    }

    // For an event that carries a record. The action may take it apart:
    //     {EventCode::Goals, With<Ref<PlayerGoals>>([](auto& e, auto& goals) { ... })}
    template <class Record, class Action>
    EventHandler With(Action action, EParameterCode key = EParameterCode::BsonData)
    {
        return [=](const ServerEvent& event)
        {
            const auto* bytes = ServerEvents::FindRecord(event, key, TypeOf<Record>());
            if (!bytes)
                return;
            if (auto record = Serialization::FromBsonA<Record>(*bytes))
                action(event, *record);
            else
                ServerEvents::Drop(key, record.Error());
        };
    }

    // For an event that carries one plain value.
    template <class Value, class Action>
    EventHandler WithValue(Action action, EParameterCode key = EParameterCode::SimpleEvent)
    {
        return [=](const ServerEvent& event)
        {
            if (const auto* value = Network::Find<Value>(event.Values, ToNumber(key)))
                action(event, *value);
            else
                ServerEvents::Drop(key, "no such value");
        };
    }

    // For an event that is only passed on: the record is what the delegate tells.
    template <class Record>
    EventHandler Tell(Event<const Record&> ClientDelegates::* delegate, EParameterCode key = EParameterCode::BsonData)
    {
        return With<Record>([=](const ServerEvent& event, const Record& record) { (event.Game.*delegate)(record); },
                            key);
    }
}
