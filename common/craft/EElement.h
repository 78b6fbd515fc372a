#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Blue, Red and Yellow are plain; the next three are mixed; Gold stands apart.
    ENUM(EElementColor, int, Blue, Red, Yellow, BlueRed, BlueYellow, RedYellow, Gold)

    ENUM(EElementStructure, int, Metall, Plastic, Crystal, MetallPlastic, MetallCrystal, CrystalPlastic, SpecialCube)

    // Each awake state is its sleeping state plus 3.
    ENUM(EElementState, int, NeutralSleep, GoodSleep, EvilSleep, NeutralAwake, GoodAwake, EvilAwake, Corrosion)
}
