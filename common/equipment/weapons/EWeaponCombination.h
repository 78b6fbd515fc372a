#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What the two hands hold together: the kinds of weapon as flags.
    ENUM(EWeaponCombination, int, None, Sword, Riffle, SwordRiffle, Staff, SwordStaff, AnyRange, Shield = 8,
         SwordShield, RiffleShield, StaffShield = 12, TwoHand = 64, SwordTwoHand, RiffleTwoHand, StaffTwoHand = 68,
         SameInHands = 128, SwordSword, RiffleRiffle, StaffStaff = 132)
}
