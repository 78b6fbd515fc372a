/*
 * Files chat messages by chat, in memory and in the player's folder, and counts what is unread. A
 * new message goes through GetMessages(), which loads the chat's history at first use and drops a
 * repeated id; what remains is counted, appended to the chat's file and followed by a save of the
 * counts. GetMessages() and Unread() both begin with FollowPlayer(), so a change of folder empties
 * the caches before they are used. The lists of first messages are built from the chats in the
 * counts.
 */
#include "client/core/player/ChatSaver.h"

#include <algorithm>
#include <cctype>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "client/core/player/FolderSave.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/GameEvents.h"
#include "common/player/Player.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/util/CLog.h"
#include "common/util/Saver.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr std::string_view FilePrefix = "Chat_";

        // News of the game are there to be looked up: nobody has to read them.
        bool IsFromOther(const ChatMessage& message)
        {
            return message.OwnerId != PlayerModel::Id() && !message.IsFromGame();
        }

        struct Group
        {
            std::string Chat;
            std::vector<ChatSaver::Message> Messages;
        };

        // Groups keep the order in which their chats first appear, and messages keep their order
        // within a group. A, B, A gives A with two messages, then B with one.
        std::vector<Group> GroupByChat(const std::vector<ChatSaver::Message>& messages)
        {
            std::vector<Group> groups;
            for (const auto& message : messages)
            {
                const auto& chat = message->GetChatID(PlayerModel::Id());
                auto group = std::ranges::find(groups, chat, &Group::Chat);
                if (group == groups.end())
                    group = groups.insert(group, {chat, {}});
                group->Messages.push_back(message);
            }
            return groups;
        }
    }

    ChatSaver& ChatSaver::I()
    {
        static ChatSaver instance;
        return instance;
    }

    // Another player on this device has other chats, in another folder.
    void ChatSaver::FollowPlayer()
    {
        if (folder_ == FolderSave::BasePath())
            return;
        folder_ = FolderSave::BasePath();
        // References from GetMessages() end here, so none may be held across a change of player.
        messages_.clear();
        unread_.clear();
        isUnreadLoaded_ = false;
    }

    // ---- new messages ----

    void ChatSaver::OnReciveMessage(const Message& message)
    {
        // A system message that comes alone is neither kept nor counted; the overload for several
        // does keep them.
        if (message->Type == EMessageType::System)
            return;
        const auto& chat = message->GetChatID(PlayerModel::Id());
        // Add() refuses an id that is already there, so a repeated message is neither counted nor
        // written again.
        if (!GetMessages(chat).Add(message->_id, message))
            return;
        if (IsFromOther(*message))
            AddUnread(chat);
        SaveMessage(chat, message->ToCsv());
        SaveUnreadCount();
    }

    // What comes together counts as one unread message of its chat.
    void ChatSaver::OnReciveMessage(const std::vector<Message>& messages)
    {
        // Two messages from others in chat A and one in B raise each count by one, not A's by two.
        for (const auto& [chat, group] : GroupByChat(messages))
        {
            if (chat.empty())
            {
                CLog::Error("OnReciveMessage ChatID==null: " + group.front()->ToString());
                continue;
            }
            auto& history = GetMessages(chat);
            std::vector<std::string> lines;
            bool hasOthers = false; // between the news of the game
            for (const auto& message : group)
                if (history.Add(message->_id, message)) // the server may send one twice
                {
                    lines.push_back(message->ToCsv());
                    hasOthers |= IsFromOther(*message);
                }

            // Only the first message of the group is asked for its type, and it stands for the
            // whole group.
            const bool isToPlayer = chat == PlayerModel::Id() && group.front()->Type == EMessageType::System;
            if (hasOthers && !isToPlayer)
                AddUnread(chat);
            // A group of repeats leaves no lines, and then the file is not touched.
            if (!lines.empty())
                SaveMessage(chat, fmt::format("{}", fmt::join(lines, "\n")));
        }
        // Saved once after the loop, not once for each chat.
        SaveUnreadCount();
    }

    // ---- histories ----

    ChatSaver::History& ChatSaver::GetMessages(const std::string& chat)
    {
        FollowPlayer();
        const auto known = messages_.find(chat);
        // The loaded history is stored even when it is empty, so the file is looked for once per
        // chat until the player changes. Elements of a std::map stay in place, so the reference
        // outlives later loads.
        return known != messages_.end() ? known->second : messages_[chat] = Load(chat);
    }

    // A line that cannot be read is left out; the others and the file stay.
    ChatSaver::History ChatSaver::Load(const std::string& chat)
    {
        History history;
        const auto file = FileName(chat);
        // Asking Exists() first keeps a chat without a file, which is normal, from being logged as
        // a missing one.
        const auto text = Saver::I->Exists(file) ? Saver::I->LoadString(file) : std::nullopt;
        if (!text)
            return history;
        for (const auto& cells : StringExtensions::SplitTable(*text))
        {
            auto message = ChatMessage::FromCsv(cells);
            if (!message)
                CLog::Error(fmt::format("GetMessages {0}: {1}", chat, message.Error()));
            else
                history.Add(message->_id, MakeRef<ChatMessage>(*message));
        }
        return history;
    }

    void ChatSaver::SaveMessage(const std::string& chat, const std::string& lines)
    {
        dynamic_cast<FolderSave&>(*Saver::I).AppendText(FileName(chat), "\n" + lines);
    }

    std::string ChatSaver::FileName(const std::string& chat)
    {
        // Other bytes become % and two hex digits: "a/b" gives "Chat_a%2Fb". The percent sign is
        // itself written as %25, so an id that contains "%2F" gets a different name from one with
        // a slash.
        std::string name(FilePrefix);
        for (const char sign : chat)
            if (std::isalnum(static_cast<unsigned char>(sign)) || sign == '-' || sign == '_')
                name += sign;
            else
                name += fmt::format("%{:02X}", static_cast<unsigned char>(sign));
        return name;
    }

    // ---- unread ----

    ChatSaver::Counts& ChatSaver::Unread()
    {
        FollowPlayer();
        // Without this flag an empty set of counts would be read from the store again at each
        // call.
        if (!isUnreadLoaded_)
        {
            unread_ = Saver::I->Load<Counts>(UnreadCountPath).value_or(Counts{});
            isUnreadLoaded_ = true;
        }
        return unread_;
    }

    int ChatSaver::UnreadCount(const std::string& chat)
    {
        const auto* count = Unread().TryGet(chat);
        return count ? *count : 0;
    }

    void ChatSaver::AddUnread(const std::string& chat)
    {
        // A chat without an entry starts from 0, so its first unread message makes 1. Nothing is
        // stored here; the caller saves the counts.
        ++Unread()[chat];
        GameEvents::RiseUnread();
    }

    void ChatSaver::Read(const std::string& chat)
    {
        // The entry is removed, not set to 0, so the loops over Unread() no longer meet this chat.
        Unread().erase(chat);
        GameEvents::RiseUnread();
    }

    void ChatSaver::SaveUnreadCount()
    {
        Saver::I->Save(UnreadCountPath, Unread());
    }

    std::vector<ChatSaver::Message> ChatSaver::GetNoFreandsMessages()
    {
        const auto& friends = PlayerModel::I->Friends;
        const auto isKnown = [&](const std::string& id)
        {
            return FriendListExt::GetFriendState(friends.Friends, id) == EFriendState::Friend ||
                   std::ranges::find(friends.Sosedy, id) != friends.Sosedy.end();
        };

        std::vector<Message> strangers;
        // GetMessages() is called while the counts are being walked. That works because Unread()
        // has just followed the player: the folder is still the same, so the counts are not
        // cleared under the loop.
        for (const auto& [chat, count] : Unread())
        {
            if (count < 1 || isKnown(chat))
                continue;
            const auto& history = GetMessages(chat);
            if (history.empty())
                continue;
            // The player may have begun the talk: the answer has to be found, too.
            const auto isOthers = [](const auto& entry) { return IsFromOther(*entry.second); };
            // Only the first message from another counts: if it is not a private one, the chat is
            // left out even when private ones follow.
            const auto first = std::ranges::find_if(history, isOthers);
            if (first != history.end() && first->second->Type == EMessageType::Private)
                strangers.push_back(first->second);
        }
        return strangers;
    }

    std::vector<ChatSaver::Message> ChatSaver::GetSystemMessages()
    {
        std::vector<Message> all;
        // Takes the first message whoever wrote it and whatever its type, unlike
        // GetNoFreandsMessages().
        for (const auto& [chat, count] : Unread())
            if (const auto& history = GetMessages(chat); !history.empty())
                all.push_back(history.begin()->second);
        return all;
    }
}
