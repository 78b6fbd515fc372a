/*
 * Adds up the unread messages of chosen chats and passes the sum to the EventInformerController on
 * the same object. Show recounts everything on enabling, on each change of unread messages and on
 * each change of the profile. IsOfFriends picks the filter: with 3 unread from a friend in a
 * private talk and 2 in the World room, the sum is 3 with it and 5 without.
 */
#include "client/chat/UnreadTotal.h"

#include <algorithm>
#include <array>
#include <iterator>

#include "base/Records.h"
#include "client/chat/EventInformerController.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/GameEvents.h"
#include "common/player/Player.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/util/ProfileLookups.h"

namespace Trelvane::Client
{
    RECORDS(UnreadTotal)

    namespace
    {
        // A talk, or one of the rooms that the panel lists: not a room that the player has left since, nor one that is
        // read on another screen.
        bool IsInPanel(const std::string& chat)
        {
            using enum EMessageType;
            const auto isRoom = [&](EMessageType room)
            { return chat == EnumsExtensions::GetReciver(room, *PlayerModel::I->Player); };
            if (std::ranges::any_of(std::array{World, Location, Sosedy, Brigada}, isRoom))
                return true;
            // A chat that is no room is judged by its last message, and one without any messages
            // does not count.
            const auto& history = ChatSaver::I().GetMessages(chat);
            return !history.empty() && std::prev(history.end())->second->Type == Private;
        }

        // Somebody who is both friend and neighbour still counts once, as either test is enough.
        bool IsOfFriend(const std::string& chat)
        {
            const auto& circle = PlayerModel::I->Friends;
            return FriendListExt::GetFriendState(circle.Friends, chat) == EFriendState::Friend ||
                   std::ranges::find(circle.Sosedy, chat) != circle.Sosedy.end();
        }
    }

    void UnreadTotal::OnEnable()
    {
        if (!PlayerModel::I)
            return;
        Listen(GameEvents::OnUnreadMessages, &UnreadTotal::Show);
        // The ids of the rooms depend on the player, so a changed profile can change the sum
        // without a new message.
        Listen(PlayerModel::I->OnUpdatePlayerProfile, &UnreadTotal::Show);
        Show();
    }

    void UnreadTotal::Show()
    {
        int sum = 0;
        if (PlayerModel::IsPlayer)
            for (const auto& [chat, count] : ChatSaver::I().Unread())
                if (count > 0 && (IsOfFriends ? IsOfFriend(chat) : IsInPanel(chat)))
                    sum += count;
        // The badge must have a Type with its own number, or its own OnUpdate would overwrite this
        // sum.
        GetComponent<EventInformerController>()->Show(sum);
    }
}
