#pragma once

#include "base/Ref.h"
#include "common/equipment/combat/CombatProfilesList.h"

namespace Trelvane::Common
{
    struct CombatProfile;

    // Builds the combat profile of every fighter that is not a hero, as it is in the first league and without force:
    // CombatProfiles::BossBaron(). Each call makes a new one for the caller to change.
    struct CombatProfiles
    {
#define BUILDER(Name) static Ref<CombatProfile> Name();
        COMBAT_PROFILES(BUILDER)
#undef BUILDER
    };
}
