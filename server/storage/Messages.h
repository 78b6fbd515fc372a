#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"
#include "common/protocol/people/ChatMessage.h"
#include "server/storage/Database.h"

namespace Trelvane::Server
{
    // The chats. Of each chat the last messages are kept.
    class Messages
    {
    public:
        static constexpr int Kept = 100; // of one chat

        explicit Messages(Database& database);

        void Add(const Common::ChatMessage& message);

        // The last ones of a common chat, or between two players; the oldest first.
        std::vector<Ref<Common::ChatMessage>> OfChannel(const std::string& channel);
        std::vector<Ref<Common::ChatMessage>> Between(const std::string& player, const std::string& other);

        // What came for a player while he was away, once.
        std::vector<Ref<Common::ChatMessage>> TakeUndelivered(const std::string& player);

    private:
        std::vector<Ref<Common::ChatMessage>> OfChat(const std::string& chat);

        Database& database_;
    };
}
