#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct ChatMessage;
}

namespace Trelvane::Client
{
    // Keeps what was said: the server doesn't tell it twice. Each chat has a history of its own in the player's
    // folder, and the number of messages that he has not read.
    class ChatSaver
    {
    public:
        using Message = Ref<ChatMessage>;
        using History = OrderedMap<std::string, Message>; // by the message's id, the oldest first
        using Counts = OrderedMap<std::string, int>;      // by chat

        static constexpr const char* UnreadCountPath = "UnreadCount";

        static ChatSaver& I();

        void OnReciveMessage(const Message& message);
        void OnReciveMessage(const std::vector<Message>& messages);

        History& GetMessages(const std::string& chat);
        const std::map<std::string, History>& Messages() const { return messages_; } // of chats that were looked into

        int UnreadCount(const std::string& chat);
        Counts& Unread(); // of chats that have any
        void AddUnread(const std::string& chat);
        void Read(const std::string& chat); // stored with the next change
        void SaveUnreadCount();

        // The oldest message of chats with something unread: by strangers who wrote to the player, and of all.
        std::vector<Message> GetNoFreandsMessages();
        std::vector<Message> GetSystemMessages();

        // The name of a chat's history in the store. No id leads to another file or folder.
        static std::string FileName(const std::string& chat);

    private:
        void FollowPlayer();
        static History Load(const std::string& chat);
        static void SaveMessage(const std::string& chat, const std::string& lines);

        std::string folder_; // of the player whose chats these are
        std::map<std::string, History> messages_;
        Counts unread_;
        bool isUnreadLoaded_ = false;
    };
}
