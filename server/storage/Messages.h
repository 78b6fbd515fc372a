#pragma once

#include <deque>
#include <string>
#include <unordered_map>
#include <vector>

#include "base/Ref.h"
#include "common/protocol/people/ChatMessage.h"
#include "server/storage/Database.h"

namespace Trelvane::Server
{
    // The chats. Of each chat the last messages are kept. What one player writes to another waits for him until he has
    // surely got it: a connection may be lost with the message still on its way. Who gets one twice knows it by its id.
    class Messages
    {
    public:
        static constexpr int Kept = 100; // of one chat, beside those that still wait for somebody
        static constexpr int MostOfAWriter = 200, MostForAReader = 2000; // that wait

        explicit Messages(Database& database);

        static constexpr int Doubt = 60; // seconds: a connection that has lost a message ends before

        // Refuses what would wait behind too many others: nothing that was taken is lost unread.
        bool Add(const Common::ChatMessage& message);

        // The last ones of a common chat, or between two players; the oldest first.
        std::vector<Ref<Common::ChatMessage>> OfChannel(const std::string& channel);
        std::vector<Ref<Common::ChatMessage>> Between(const std::string& player, const std::string& other);

        // What came for a player while he was away; it is on its way to him now.
        std::vector<Ref<Common::ChatMessage>> TakeUndelivered(const std::string& player);

        // The player has got what was sent to him until that second.
        void Confirm(const std::string& player, int until);
        void Forget(const std::string& player) { sent_.erase(player); } // he is gone

    private:
        struct Sent
        {
            int64_t Number;
            int Second;
        };

        bool DropOldest(const std::string& writer);
        void NoteSent(const std::string& player, int64_t number);
        std::vector<Ref<Common::ChatMessage>> OfChat(const std::string& chat);

        Database& database_;
        std::unordered_map<std::string, std::deque<Sent>> sent_; // by player: perhaps still on its way
    };
}
