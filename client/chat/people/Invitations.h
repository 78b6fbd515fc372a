#pragma once

#include <vector>

#include "base/Ref.h"

namespace Trelvane::Common
{
    struct SocialInvite;
    struct SocialInviteInfo;
}

// The answers to a friend who invites the player to his brigade.
namespace Trelvane::Client::Invitations
{
    // To land beside him. The server says first what that costs; who has a land of his own is asked whether he leaves
    // it.
    void Follow(const Ref<SocialInvite>& invite);

    void Hear(const std::vector<SocialInviteInfo>& invites);

    void Decline(const Ref<SocialInvite>& invite);
}
