#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The weight class of an armour.
    ENUM(EArmorType, int, Light, Medium, Heavy)

    // What an armour is made of.
    ENUM(EArmorStructure, int, Metall, Plastic, Crystal, Setaplastic, Crystometall, CrystoPlastic, Dark, Light)
}
