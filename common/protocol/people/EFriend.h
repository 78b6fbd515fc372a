/*
 * Names the groups of acquaintances, the states of a tie and its commands.
 */
#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    ENUM(EFriendGroup, int, None, Friend, Favorit, Referral, Trofeer, Sosed, Invite)
    ENUM(EFriendState, int, None, WaitApprove, NeedApprove, Friend, Removed)
    ENUM(EFriendCommand, int, Add, Remove)
}
