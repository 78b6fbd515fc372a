#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The parts of an armour.
    ENUM(EArmorPart, int, Chest, Back, LeftHand, RightHand, LeftLeg, RightLeg, None)

    // The parts that take a module.
    ENUM(EModuleInsertTo, int, Hands, Legs, Chest, Back)

    // The module slots as the hero screen shows them.
    ENUM(EModulePlace, int, LeftHand1, Back1, Back2, RightHand1, LeftHand2, Back3, Back4, RightHand2, LeftLeg1, Chest1,
         Chest2, RightLeg1, LeftLeg2, Chest3, Chest4, RightLeg2)
}
