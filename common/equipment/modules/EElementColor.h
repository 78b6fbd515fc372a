#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The colours of the elements.
    ENUM(EElementColor, int, Blue, Red, Yellow, BlueRed, BlueYellow, RedYellow, Gold)

    // What an element is made of.
    ENUM(EElementStructure, int, Metall, Plastic, Crystal, MetallPlastic, MetallCrystal, CrystalPlastic, SpecialCube)

    // The category of an element.
    ENUM(EElementCategory, int, First, Second, Third, Fourth, Fifth)

    // The state of an element on the craft board.
    ENUM(EElementState, int, NeutralSleep, GoodSleep, EvilSleep, NeutralAwake, GoodAwake, EvilAwake, Corrosion)
}
