/*
 * Brings the lists of acquaintances up to date and searches them. A change names a group and
 * carries one entry; the group picks the list, and the list's element type decides what the entry
 * is cast to. The searches run through a list from its start and need every Ref they meet to be
 * set.
 */
#include "common/protocol/people/FriendList.h"

#include <algorithm>

#include "base/Records.h"
#include "common/protocol/people/Referer.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/protocol/results/FriendChangeResult.h"
#include "common/util/CLog.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(BaseFriend, Friend, Trofeer, Referall, Referer, FriendList, FriendChangeResult, FriendCommand)

    std::string Friend::ToString() const
    {
        return fmt::format("Friend {0}: {1}", Id, NameOf(State));
    }

    std::string Referall::ToString() const
    {
        return fmt::format("Referall {0}: {1}", Id, Device);
    }

    void FriendList::Change(const FriendChangeResult& f)
    {
        // The cast gives null if the entry is of another kind than the list, so the sender has to
        // make the group and the entry agree.
        const auto change = [&]<class Entry>(std::vector<Ref<Entry>>& list)
        { Util::Change(list, std::dynamic_pointer_cast<Entry>(f.Friend)); };
        switch (f.Group)
        {
        case EFriendGroup::Friend: return change(Friends);
        case EFriendGroup::Favorit: return change(Favorits);
        case EFriendGroup::Referral: return change(Referrals);
        case EFriendGroup::Trofeer: return change(Trofeers);
        case EFriendGroup::Invite: return change(Invites);
        // Sosed lands here as well as None: neighbours are kept as bare ids, not as entries.
        default: CLog::Error("Change friend: group=" + NameOf(f.Group));
        }
    }

    EFriendState FriendListExt::GetFriendState(const std::vector<Ref<Friend>>& friends, std::string_view id)
    {
        // If an id is repeated, the first entry counts.
        const auto found = std::ranges::find_if(friends, [id](const auto& other) { return other->Id == id; });
        return found == friends.end() ? EFriendState::None : (*found)->State;
    }

    bool FriendListExt::HasReferall(const std::vector<Ref<Referall>>& referalls, std::string_view id)
    {
        return std::ranges::any_of(referalls, [id](const auto& other) { return other->Equal(id); });
    }
}
