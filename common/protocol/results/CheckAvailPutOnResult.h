/*
 * Answers whether an item can be put on, and in which place.
 */
#pragma once

#include "base/Fields.h"
#include "common/equipment/EEquipmentPlace.h"

namespace Trelvane::Common
{
    struct CheckAvailPutOnResult
    {
        bool Success = false;
        EEquipmentPlace Place = EEquipmentPlace::None;

        FIELDS(Success, Place)
    };
}
