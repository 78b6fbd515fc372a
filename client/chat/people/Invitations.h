#pragma once

#include <string>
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
    Ref<SocialInvite> From(const std::string& id); // that waits for an answer, or none

    // To land beside him. The server says first what that costs; who has a land of his own is asked whether he leaves
    // it.
    void Follow(const Ref<SocialInvite>& invite);

    void Hear(const std::vector<SocialInviteInfo>& invites);

    void Decline(const Ref<SocialInvite>& invite);
}
