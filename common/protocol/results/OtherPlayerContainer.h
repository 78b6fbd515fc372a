/*
 * Bundles a kind with three references that describe another player; the kind is Host until it is
 * set.
 */
#pragma once

#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct CombatProfile;
    struct Player;
    struct TerraPlayer;

    ENUM(EOtherPlayer, int, Host, Full, Reverse, Enemy, Ally)

    // Another player on the map.
    struct OtherPlayerContainer
    {
        EOtherPlayer Type = EOtherPlayer::Host;
        // Common:: is needed because the field has the same name as its type.
        Ref<Common::Player> Player;
        Ref<Common::TerraPlayer> TerraPlayer;
        Ref<Common::CombatProfile> CombatProfile;

        FIELDS(Type, Player, TerraPlayer, CombatProfile)
    };
}
