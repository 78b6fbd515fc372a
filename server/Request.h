#pragma once

#include <functional>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "common/protocol/EParameterCode.h"
#include "common/protocol/EventCode.h"
#include "common/protocol/Serialization.h"
#include "server/Log.h"
#include "server/Outcome.h"
#include "server/Session.h"
#include "server/World.h"

namespace Trelvane::Server
{
    using Common::EParameterCode;
    using Common::EventCode;

    // Who may ask.
    enum class EAsker
    {
        Anybody,
        Player, // logged in
        Hero,   // with a hero
        OnMap,  // with a hero and a map
        Developer
    };

    // One request while it is answered: who asks and what he says. What follows from it is gathered here, and leaves
    // when the changes are stored.
    class Request
    {
    public:
        static constexpr size_t LongestText = 2000; // bytes of one value

        // Bytes of one unpacked record: before the login, usually, and for a row that takes a large one.
        static constexpr size_t LongestAnonymous = 2u << 10, LongestPayload = 64u << 10, LongestLarge = 1u << 20;

        Request(World& world, Session& session, const Network::Table& parameters);

        // ---- who asks ----
        // Whether he is who may ask.
        Outcome CheckAsker(EAsker asker);
        bool IsDeveloper() { return CheckAsker(EAsker::Developer).IsDone(); }

        Session& By() { return session_; }

        // Only for who has logged in. What is handed out for writing is stored at the end, and costs by its size: ask
        // for no more than may change. To change what was handed out for reading is a mistake that the tests find.
        Profile& Me() { return *session_.Me; }
        Common::Player& Player() { return *Me().Player; }
        const Common::Player& ReadPlayer() { return Me().Player.Read(); }
        Common::Character& Hero(); // only for who has one
        const Common::Character& ReadHero();
        Common::PlayerParams Params() { return Me().Params(); } // for the rules: all of it
        Common::PlayerParams ReadParams() { return Me().ReadParams(); }

        // Only for who is on a map.
        Common::BaseTerra& Terra() { return Me().Map->Edit(); }      // all of it
        Common::BaseTerra& Cells() { return Me().Map->EditCells(); } // all but buildings and holding
        Common::BaseBuildings& Buildings() { return Me().Map->EditBuildings(); }
        Common::TerraPlayer& Holding() { return Me().Map->EditHolding(); }
        const Common::BaseTerra& ReadTerra() { return Me().Map->Read(); }
        const Common::TerraPlayer& ReadHolding() { return Me().Map->ReadHolding(); }

        World& In() { return world_; }

        // Another player, whose changes are stored together with the asker's; none for an unknown id.
        Ref<Profile> Other(const std::string& id);

        // ---- what is said ----
        // The value under a key if it is there, of that kind and within its bounds.
        template <class T>
        std::optional<T> Read(EParameterCode key) const;

        // Texts are shown to other players and stored: what is no text in them goes, and they are one line.
        static std::string Clean(const std::string& text);
        // Of two names that look the same, the same one is left. It has no tags: others show it among their own.
        static std::string CleanName(const std::string& name);

        // ---- what follows ----
        // Refuses what this server does not know yet, with one log line for each peer.
        Outcome NoAnswer(const std::string& to);

        template <class T>
        void Send(EventCode code, const T& record, EParameterCode key = EParameterCode::BsonData)
        {
            Events.push_back({session_.Peer, code, {{ToNumber(key), Common::Serialization::ToBsonA(record)}}});
        }
        void SendValue(EventCode code, Network::Value value, EParameterCode key = EParameterCode::SimpleEvent);

        // To another player, if he is there.
        template <class T>
        void Tell(const std::string& player, EventCode code, const T& record)
        {
            if (const auto peer = world_.Online.find(player); peer != world_.Online.end())
                Events.push_back({peer->second,
                                  code,
                                  {{ToNumber(EParameterCode::BsonData), Common::Serialization::ToBsonA(record)}}});
        }
        // To all who are there and of whom the test says so by their ids; the asker may be one of them.
        template <class T, class Test>
        void TellAll(EventCode code, const T& record, Test test)
        {
            const auto payload = Common::Serialization::ToBsonA(record);
            for (const auto& [player, peer] : world_.Online)
                if (test(player))
                    Events.push_back({peer, code, {{ToNumber(EParameterCode::BsonData), payload}}});
        }

        // Puts a value into the reply.
        template <class T>
        void Answer(EParameterCode key, const T& value)
        {
            if constexpr (std::is_constructible_v<Network::Value, T>)
                Answers[ToNumber(key)] = value;
            else
                Answers[ToNumber(key)] = Common::Serialization::ToBsonA(value);
        }

        // Lets another thread do slow work; `then` goes on with its result, as the same request.
        template <class Work, class Then>
        Outcome Later(Work work, Then then);

        // ---- for the server that runs it ----
        struct Event
        {
            Network::Server::PeerId To;
            EventCode Code;
            Network::Table Parameters;
        };
        struct Delayed
        {
            std::function<void()> Work;
            std::function<Outcome(Request&)> Then;
        };

        std::vector<Event> Events;
        Network::Table Answers;
        Delayed Slow;
        bool TakesLargePayload = false;
        Network::Server::PeerId Replaced = 0; // whose player the asker has become: he is sent away

    private:
        bool Unpack(const Network::Bytes& packed, const Type& type, void* record) const;

        World& world_;
        Session& session_;
        const Network::Table& parameters_;
        std::vector<Ref<Profile>> others_;
    };

    template <class T>
    std::optional<T> Request::Read(EParameterCode key) const
    {
        const auto* value = parameters_.TryGet(ToNumber(key));
        if (!value)
            return std::nullopt;
        if constexpr (std::is_same_v<T, std::string>)
        {
            const auto* text = std::get_if<std::string>(value);
            return text && text->size() <= LongestText ? std::optional(Clean(*text)) : std::nullopt;
        }
        else if constexpr (std::is_enum_v<T>)
        {
            // Most enumerations travel as whole numbers, a few as bytes.
            std::optional<int64_t> number;
            if (const auto* whole = std::get_if<int32_t>(value))
                number = *whole;
            else if (const auto* byte = std::get_if<uint8_t>(value))
                number = *byte;
            if (!number || NamesOf(T{}).Find(*number).empty())
                return std::nullopt;
            return static_cast<T>(*number);
        }
        else if constexpr (std::is_constructible_v<Network::Value, T>)
        {
            const auto* same = std::get_if<T>(value);
            return same ? std::optional<T>(*same) : std::nullopt;
        }
        else
        {
            const auto* packed = std::get_if<Network::Bytes>(value);
            T record{};
            return packed && Unpack(*packed, TypeOf<T>(), &record) ? std::optional<T>(std::move(record)) : std::nullopt;
        }
    }

    template <class Work, class Then>
    Outcome Request::Later(Work work, Then then)
    {
        struct Done
        {
            std::optional<std::invoke_result_t<Work>> Result;
            std::string Fault; // for the log, which only the server's own thread writes
        };
        auto done = MakeRef<Done>();
        Slow.Work = [done, work]
        {
            try
            {
                done->Result.emplace(work());
            }
            catch (const std::exception& exception)
            {
                done->Fault = exception.what();
            }
        };
        Slow.Then = [done, then](Request& request)
        {
            if (done->Result)
                return then(request, *done->Result);
            Log::Fault("slow work failed: " + done->Fault);
            return Outcome{Common::EErrorCode::InternalServerError, "the server has no means for this now"};
        };
        return {.IsLater = true};
    }
}
