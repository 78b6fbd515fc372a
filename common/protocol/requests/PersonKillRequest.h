/*
 * Reports one kill: who died and with what CP, who did it, and the XP. Both mobs are No until they
 * are set.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "common/protocol/EFraction.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct PersonKillRequest
    {
        EMob Killed = EMob::No;
        EFraction Fraction = EFraction::Player;
        int CP = 0; // of who was killed
        EMob Killer = EMob::No;
        int XP = 0;

        FIELDS(Killed, Fraction, CP, Killer, XP)

        std::string ToString() const;
    };
}
