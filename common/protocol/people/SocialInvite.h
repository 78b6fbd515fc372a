#pragma once

#include "base/Ref.h"
#include "common/player/progress/EZvanie.h"
#include "common/protocol/people/Friend.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct LocationWar;
    struct SocialMapPlayers;

    // Who invites the player to his location.
    struct SocialInvite : BaseFriend
    {
        ELocation Location = ELocation::None;

        FIELDS_AFTER(BaseFriend, Location)

        void SetState(const LocationWar& war, const SocialMapPlayers& brigada); // whether it can be accepted now
    };

    // That, as the list of invitations shows it.
    struct SocialInviteInfo
    {
        Ref<SocialInvite> Invite;
        EZvanie Zvanie{};
        std::string Name;
        EMob Hero = EMob::No;

        FIELDS(Invite, Zvanie, Name, Hero)
    };
}
