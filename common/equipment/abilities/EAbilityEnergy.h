#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The energy that an ability spends.
    ENUM(EAbilityEnergy, int, Rage, Morale, Passive, RageMorale)

    // What an ability does. The names are the words of the ability table.
    ENUM(EAbilityEffect, int, BuffPlus, BuffMinus, комбо_2Х, комбо_3Х, комбо_марш, пас_обвес, пас_аватар, пас_контра,
         пас_разгон, пас_энергия, тактика_аура, тактика_конус, тактика_режим)

    // How two abilities help each other; the number is the column of the ability table that says so.
    ENUM(EAbilitySynergy, int, Mechanical = 6, Mirror, Accumulative, Ambush, Energy, Effect)
}
