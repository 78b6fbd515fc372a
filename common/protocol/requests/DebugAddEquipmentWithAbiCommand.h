#pragma once

#include <string>

#include "base/Fields.h"
#include "common/equipment/EEquipmentPlace.h"
#include "common/equipment/abilities/EBuff.h"

namespace Trelvane::Common
{
    // For developers: a piece of equipment with an ability.
    struct DebugAddEquipmentWithAbiCommand
    {
        std::string Equipment; // name of its type
        EBuff Abi{};
        EEquipmentPlace Place = EEquipmentPlace::None;

        FIELDS(Equipment, Abi, Place)
    };
}
