// What players say to each other.

#include "base/Trimmed.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/ChatMessagesList.h"
#include "common/protocol/people/ChatRooms.h"
#include "server/RequestTable.h"
#include "server/operations/Operations.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr size_t LongestMessage = 1000; // bytes

        // He hears what is said there, and may say something.
        bool IsIn(World& world, const std::string& player, const std::string& chat)
        {
            return ChatRooms::IsMember(world.Profiles.Get(player)->Player.Read(), chat) ||
                   IsAtEncounter(world, player, chat);
        }

        Outcome SayToAll(Request& request, const ChatMessage& message)
        {
            request.In().Messages.Add(message);
            request.TellAll(EventCode::ChatMessage, message,
                            [&](const std::string& id) { return IsIn(request.In(), id, message.Reciver); });
            return Done;
        }

        Outcome SayToOne(Request& request, ChatMessage& message)
        {
            if (message.Reciver == request.Me().Id() || !request.In().Profiles.Row(message.Reciver))
                return Denied("there is no such player, or this chat is not open to the asker");
            message.IsDelivered = request.In().Online.contains(message.Reciver);
            if (!request.In().Messages.Add(message))
                return Failed("that player has too much of the asker's to read yet");
            request.Tell(message.Reciver, EventCode::ChatMessage, message);
            request.Send(EventCode::ChatMessage, message);
            return Done;
        }

        // Only the text and where it goes are the client's: the rest is what the server knows of him. The receiver
        // alone tells a talk from a common chat: a message box may still have the kind of the chat that it showed
        // before.
        Outcome Say(Request& request, const ChatMessage& said)
        {
            const auto text = Request::Clean(said.Text);
            if (said.Text.size() > LongestMessage || Trimmed(text).empty())
                return Invalid("there is nothing to say, or too much");
            if (!request.In().ChatLines.Take(request.Me().Id())) // a mailbox is soon full, too
                return Denied("others want to say something, too");
            const bool isCommon = IsIn(request.In(), request.Me().Id(), said.Reciver);
            const auto& hero = request.ReadHero();
            ChatMessage message;
            message.NewId();
            message.OwnerId = request.Me().Id();
            message.Name = hero.Name;
            message.Type = !isCommon                              ? EMessageType::Private
                           : said.Type == EMessageType::Encounter ? EMessageType::Encounter
                                                                  : EMessageType::World;
            message.Time = Times::Now;
            message.Text = text;
            message.Reciver = said.Reciver;
            message.Hero = hero.HeroType;
            message.Lvl = hero.Level;
            return isCommon ? SayToAll(request, message) : SayToOne(request, message);
        }

        // The stored messages of a common chat, or with another player.
        Outcome ListMessages(Request& request, const std::string& chat)
        {
            auto& messages = request.In().Messages;
            auto list = IsIn(request.In(), request.Me().Id(), chat) ? messages.OfChannel(chat)
                                                                    : messages.Between(request.Me().Id(), chat);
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
