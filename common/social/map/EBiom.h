#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The biomes of the social map. None is one of them: the first landing site.
    ENUM(EBiom, int, None, One, Two, Three, Four, Five, Six, Seven, Eight, Nine, Ten, Eleven, Twelve, Thirteen,
         Fourteen, Fifteen, Sixteen, Seventeen, Eighteen, Nineteen)

    // How hard a place of a landing site is: heroes of low level land on the easy ones.
    ENUM(EDifficultyLandingSite, int, Easy, Medium, Hard)
}
