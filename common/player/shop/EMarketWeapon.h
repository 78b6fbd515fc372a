#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The extra gift of a weapon from the market; None for any other weapon.
    ENUM(EMarketWeapon, int, None, XP, Vision, ArmHp, FateInverter, Ricoshet)
}
