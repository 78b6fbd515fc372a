/*
 * Puts a second player on the local server, so that a walk can meet chat, friendship, gifts and
 * lots that come from somebody else. Making one connects; Begin then registers, logs in and
 * creates a hero, while Enter logs into an account that is there already. Deeds send their
 * requests through Ask or Do, which serve the connection and block until the reply has come.
 * IsInvited, Hears and IsAsked do not wait: they serve it once and look at the event, so the
 * caller has to repeat them.
 */
#pragma once

#include <chrono>
#include <stdexcept>
#include <thread>

#include "common/player/Player.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/requests/ChengeReferalCodeRequest.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/requests/GetTerraCommand.h"
#include "common/protocol/requests/ReferalCodeRequest.h"
#include "common/protocol/results/FriendChangeResult.h"
#include "common/social/requests/GiftCommand.h"
#include "roads/LocalServer.h"
#include "server/TestClient.h"

namespace Trelvane::Roads
{
    using namespace Common;

    // Somebody else who plays on the same server. He has no screen: he says what he does.
    class Neighbour
    {
    public:
        static constexpr const char* Login = "bob@here.net";

        explicit Neighbour(const LocalServer& server)
        {
            client_.Connect(server.Place(), "1.0", Login, {Login, {{"login", "login"}, {"password", "qamber_fields"}}});
            Until([this] { return client_.State() == Network::EClientState::JoinedLobby; });
        }

        void Begin(const std::string& name)
        {
            Do(OperationCode::Registration, {{1, Login}, {2, "password"}, {35, ""}, {36, ""}, {37, Login}});
            Enter();
            // Race, hero and class come from one entry, so that they fit together.
            const auto& type = HeroTypeData::Heroes()[1];
            Do(OperationCode::CreateCharacter, {{5, name},
                                                {16, ToNumber(type.Race)},
                                                {13, ToNumber(type.Hero)},
                                                {15, 0},
                                                {6, int32_t{ToNumber(type.Class)}},
                                                {60, 1000}});
        }

        void SendHeroAway(const std::string& name) { Do(OperationCode::RemoveCharacter, {{5, name}}); }

        void Enter()
        {
            Do(OperationCode::Login, {{1, Login}, {2, "password"}});
            // Taken from the profile event after the login; empty until then, so read Id after
            // Begin or Enter.
            Id = client_.Event<Common::Player>(EventCode::PlayerProfile, EParameterCode::ProfileData)._id;
        }

        // On the first map that the server has for him.
        void Land()
        {
            // Asked anew, because the profile that Begin read came before its hero was made.
            Do(OperationCode::GetProfile, {});
            const auto profile = client_.Event<Common::Player>(EventCode::PlayerProfile, EParameterCode::ProfileData);
            Ask(OperationCode::GetTerra, Common::GetTerraCommand{profile.CurrentTerra});
        }

        void Say(const std::string& to, const std::string& text)
        {
            Common::ChatMessage message;
            // The receiver W means the world; anything else is taken for a player and makes the
            // message private.
            message.Type = to == "W" ? EMessageType::World : EMessageType::Private;
            message.Reciver = to;
            message.Text = text;
            Ask(OperationCode::ChatMessage, message);
        }

        void Accept(const std::string& player)
        {
            Ask(OperationCode::FriendCommand, FriendCommand(player, EFriendCommand::Add, ERatingOrder::Friends));
        }

        void InviteToBrigade(const std::string& player)
        {
            Ask(OperationCode::FriendCommand, FriendCommand(player, EFriendCommand::Add, ERatingOrder::TitanBrigady));
        }

        void InviteBy(const std::string& code)
        {
            Ask(OperationCode::ChengeReferalCode, ChengeReferalCodeRequest(code));
        }

        // Who is invited begins with trophies to give away.
        void UseCode(const std::string& code)
        {
            Ask(OperationCode::ReferalCode, ReferalCodeRequest(code, "Bob's device", false));
        }

        void Give(const std::string& player)
        {
            Ask(OperationCode::Gift, GiftCommand{player, ESocialPacks::LifeSocial});
        }

        void Sell(const std::string& piece, int price)
        {
            // Through Do, so a refused lot fails the test, while the requests above that go
            // through Ask accept any reply.
            Do(OperationCode::PublishLot,
               {{ToNumber(EParameterCode::EquipmentId), piece}, {ToNumber(EParameterCode::Money), price}});
        }

        bool IsInvited()
        {
            client_.Service();
            return client_.Event<FriendChangeResult>(EventCode::Friend).Group == EFriendGroup::Invite;
        }

        bool Hears(const std::string& text)
        {
            client_.Service();
            return client_.Event<Common::ChatMessage>(EventCode::ChatMessage).Text == text;
        }

        bool IsAsked()
        {
            client_.Service();
            const auto change = client_.Event<FriendChangeResult>(EventCode::Friend);
            // Friend is tested first, for the change may carry none.
            return change.Friend && change.Friend->State == EFriendState::NeedApprove;
        }

        std::string Id;

    private:
        template <class T>
        void Ask(OperationCode code, const T& request)
        {
            client_.AskWith(code, request);
            // Any reply ends the wait, whatever its return code, so a refusal goes unnoticed here.
            Until([&] { return client_.Reply(code); });
            // An old reply with the same code would pass for the answer to the next request.
            client_.Replies.clear();
        }

        void Do(OperationCode code, Network::Table parameters)
        {
            client_.Ask(code, std::move(parameters));
            Until([&] { return client_.Reply(code); });
            // A code other than 0 fails the test but does not throw, so the steps that follow
            // still run.
            EXPECT_EQ(client_.Reply(code)->ReturnCode, 0) << NameOf(code);
            client_.Replies.clear();
        }

        template <class Test>
        void Until(Test test)
        {
            // Ten thousand rounds with a sleep of a millisecond or more make at least ten seconds
            // of waiting. The test is asked before each round and once more after the last, and
            // then the exception is thrown.
            for (int left = 10'000; !test(); --left)
            {
                if (left == 0)
                    throw std::runtime_error("the server does not answer the neighbour");
                client_.Service();
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
            }
        }

        Trelvane::Server::TestClient client_;
    };
}
