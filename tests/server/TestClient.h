/*
 * A client for tests that sends requests and keeps every reply and event in order of arrival. The
 * Ask variants end in one that adds the operation code and sends; answers come in through the two
 * handlers, and Reply and Event search the kept messages from the newest back. Nothing here waits,
 * so the caller must see to it that the answer has come before looking.
 */
#pragma once

#include <string>
#include <vector>

#include "common/protocol/EErrorCode.h"
#include "common/protocol/EParameterCode.h"
#include "common/protocol/EventCode.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/Serialization.h"
#include "platform/network/Client.h"

namespace Trelvane::Server
{
    using namespace Common;
    using Key = EParameterCode;

    // A client that keeps what the server says.
    class TestClient : public Network::Client
    {
    public:
        std::vector<Network::Message> Replies, Events;

        void Ask(OperationCode code, Network::Table parameters = {})
        {
            // Overwrites a control code that the caller has put into the table.
            parameters[ToNumber(EParameterCode::ControlCode)] = ToNumber(code);
            SendOperation(Network::Operation::Game, std::move(parameters));
        }

        // Ask(Code::SelectCharacter, {{Key::Name, "Ann"}})
        using Parameters = std::initializer_list<std::pair<Key, Network::Value>>;
        void Ask(OperationCode code, Parameters parameters)
        {
            Network::Table table;
            // A key given twice keeps its last value.
            for (const auto& [key, value] : parameters)
                table[ToNumber(key)] = value;
            Ask(code, std::move(table));
        }

        template <class T>
        void AskWith(OperationCode code, const T& payload)
        {
            Ask(code, {{ToNumber(EParameterCode::BsonData), Serialization::ToBsonA(payload)}});
        }

        void AskLogin(const std::string& login, const std::string& password)
        {
            Ask(OperationCode::Login,
                {{ToNumber(EParameterCode::LoginReg), login}, {ToNumber(EParameterCode::Password), password}});
        }

        // The reply to the latest request of that kind.
        const Network::Message* Reply(OperationCode code) const
        {
            // The pointer goes into Replies and stops being valid once another reply makes the
            // vector grow.
            for (auto reply = Replies.rbegin(); reply != Replies.rend(); ++reply)
                if (const auto* number =
                        Network::Find<int32_t>(reply->Parameters, ToNumber(EParameterCode::ControlCode));
                    number && *number == ToNumber(code))
                    return &*reply;
            return nullptr;
        }

        // The record that the latest event of that kind carries; an empty one when there was none.
        template <class T>
        T Event(EventCode code, EParameterCode key = EParameterCode::BsonData) const
        {
            // An event without a payload under this key, or with one that can't be decoded, is
            // passed over, and an older one of the same code may be returned instead.
            for (auto event = Events.rbegin(); event != Events.rend(); ++event)
                if (event->Code == ToNumber(code))
                    if (const auto* payload = Network::Find<Network::Bytes>(event->Parameters, ToNumber(key)))
                        if (auto record = Serialization::FromBsonA<T>(*payload))
                            return *std::move(record);
            return {};
        }

    protected:
        void OnOperationResponse(const Network::Message& reply) override { Replies.push_back(reply); }
        void OnEvent(const Network::Message& event) override { Events.push_back(event); }
    };
}
