#pragma once

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Common
{
    // The weapon that a player has crafted, as the client reports it.
    struct CraftWeapon
    {
        EWeapon eWeapon = EWeapon::NoWeapon;
        int prok = 0;                        // quality reached
        OrderedMap<EParamType, float> param; // added to the weapon's stats
        OrderedMap<EBonus, int> fials;       // vials used
        float weight = 0;
        float anomal = 0;

        FIELDS(eWeapon, prok, param, fials, weight, anomal)
    };
}
