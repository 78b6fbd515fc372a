/*
 * Works out the state of an invitation from a war and a brigade.
 */
#include "common/protocol/people/SocialInvite.h"

#include "base/Records.h"
#include "common/operations/LocationWar.h"
#include "common/social/SocialMapPlayers.h"

namespace Trelvane::Common
{
    RECORDS(SocialInvite, SocialInviteInfo)

    void SocialInvite::SetState(const LocationWar& war, const SocialMapPlayers& brigada)
    {
        // Tested first, so a brigade at its limit makes the invitation wait even during a battle.
        if (brigada.IsPlayersCountLimit())
            State = EFriendState::WaitApprove;
        else if (war.State == EWarState::Battle || Location == ELocation::L5KovchegPlayers)
            State = EFriendState::Friend;
        else
            State = EFriendState::NeedApprove;
    }
}
