#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Result.h"
#include "common/player/IEntity.h"
#include "common/protocol/people/EMessageType.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    // A message of a chat. OwnerId and Name are the sender's.
    struct ChatMessage : IEntity
    {
        EMessageType Type{};
        int Time = 0; // global second
        std::string Text;
        std::string Reciver;  // a player's id, or that of a channel
        EMob Hero = EMob::No; // the sender's
        int Lvl = 0;
        bool IsDelivered = false;
        std::string Player;

        FIELDS_AFTER(IEntity, Type, Time, Text, Reciver, Hero, Lvl, IsDelivered, Player)

        // A line of the local history, and back. Level and Player are not kept.
        std::string ToCsv() const;
        static Result<ChatMessage> FromCsv(const std::vector<std::string>& cells);

        // The chat that the message belongs to, for this player: the other one's id, or the channel's.
        const std::string& GetChatID(std::string_view player) const;
        const std::string& GetChatPath(std::string_view player) const { return GetChatID(player); }

        bool IsFromGame() const; // no player wrote it

        std::string ToString() const override;
    };
}
