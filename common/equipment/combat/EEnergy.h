#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The colours of energy.
    ENUM(EEnergy, int, None, Fire, Ice, Electro)

    // What an item's energy does.
    ENUM(EEnergyType, int, None, Damage, Shield)
}
