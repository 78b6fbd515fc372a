#pragma once

#include <string_view>
#include <vector>

#include "base/Ref.h"
#include "common/player/IEntity.h"
#include "common/protocol/people/Friend.h"
#include "common/protocol/people/Referall.h"
#include "common/protocol/people/SocialInvite.h"
#include "common/protocol/people/Trofeer.h"

namespace Trelvane::Common
{
    struct FriendChangeResult;

    // The player's circle. Each list holds one kind of acquaintance.
    struct FriendList : IEntity
    {
        std::vector<Ref<Friend>> Friends;
        std::vector<Ref<Friend>> Favorits;
        std::vector<Ref<Trofeer>> Trofeers;
        std::vector<Ref<Referall>> Referrals;
        std::vector<Ref<SocialInvite>> Invites;
        std::vector<std::string> Sosedy; // ids of the neighbours

        FIELDS_AFTER(IEntity, Friends, Favorits, Trofeers, Referrals, Invites, Sosedy)

        void Change(const FriendChangeResult& f); // brings the list of the group up to date
    };

    namespace FriendListExt
    {
        EFriendState GetFriendState(const std::vector<Ref<Friend>>& friends,
                                    std::string_view id); // None for a stranger
        bool HasReferall(const std::vector<Ref<Referall>>& referalls, std::string_view id);
    }
}
