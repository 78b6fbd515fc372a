#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What the forging of an item counts.
    ENUM(EStat, int, Durability, Red, Blue, Yellow, Lattice, Slot, Weight, Anomality, Casin, ThreeLine, Price, Strength,
         GoodPower, EvilPower, CraftStar, Awakend, Modules)

    // The stats that an element armour piece can copy.
    ENUM(ECopyStat, int, Durab, Red, Blue, Yellow, Weight, Anomality, Casin, Modules)

    ENUM(EPartArmor, int, None, Chest, Back, Leg, Hand)
}
