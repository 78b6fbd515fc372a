// What players say to each other.

#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/ChatMessages.h"
#include "common/protocol/people/ChatMessagesList.h"
#include "server/RequestTable.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr size_t LongestMessage = 1000; // bytes

        // Who hears a channel: everybody the common one, and the members their own.
        bool IsMember(const Common::Player& player, const ChatMessage& message)
        {
            switch (message.Type)
            {
            case EMessageType::World:
                return message.Reciver == ChatMessages::World ||
                       (!player.SocialMap.empty() && message.Reciver.starts_with(player.SocialMap));
            case EMessageType::Location: return message.Reciver == NameOf(player.Location);
            case EMessageType::Brigada: return !player.Brigada.empty() && message.Reciver == player.Brigada;
            default: return false;
            }
        }

        Outcome SayToAll(Request& request, const ChatMessage& message)
        {
            if (!IsMember(request.ReadPlayer(), message))
                return Denied("this chat is not open to the player");
            request.In().Messages.Add(message);
            request.TellAll(EventCode::ChatMessage, message,
                            [&](const std::string& id)
                            { return IsMember(request.In().Profiles.Get(id)->Player.Read(), message); });
            return Done;
        }

        Outcome SayToOne(Request& request, ChatMessage& message)
        {
            if (message.Reciver == request.Me().Id() || !request.In().Profiles.Row(message.Reciver))
                return Invalid("there is no such player");
            message.IsDelivered = request.In().Online.contains(message.Reciver);
            request.In().Messages.Add(message);
            request.Tell(message.Reciver, EventCode::ChatMessage, message);
            request.Send(EventCode::ChatMessage, message);
            return Done;
        }

        // Only the text and where it goes are the client's: the rest is what the server knows of him.
        Outcome Say(Request& request, const ChatMessage& said)
        {
            if (said.Text.size() > LongestMessage || said.Text.find_first_not_of(" \n") == said.Text.npos)
                return Invalid("there is nothing to say, or too much");
            const auto& hero = request.ReadHero();
            ChatMessage message;
            message.NewId();
            message.OwnerId = request.Me().Id();
            message.Name = hero.Name;
            message.Type = said.Type;
            message.Time = Times::Now;
            message.Text = Request::Clean(said.Text);
            message.Reciver = said.Reciver;
            message.Hero = hero.HeroType;
            message.Lvl = hero.Level;
            return said.Type == EMessageType::Private ? SayToOne(request, message) : SayToAll(request, message);
        }

        // The stored messages of a common chat, or with another player.
        Outcome ListMessages(Request& request, const std::string& chat)
        {
            auto& messages = request.In().Messages;
            auto list =
                chat == ChatMessages::World ? messages.OfChannel(chat) : messages.Between(request.Me().Id(), chat);
            request.Send(EventCode::ChatMessages, ChatMessagesList{chat, std::move(list)});
            return Done;
        }
    }

    void AddChatRequests(RequestTable& table)
    {
        table.Payload(OperationCode::ChatMessage, EAsker::Hero, &Say).KeepsProfiles = true;
        table.Id(OperationCode::ChatMessages, EAsker::Player, &ListMessages).KeepsProfiles = true;
    }
}
