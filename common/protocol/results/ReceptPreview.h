/*
 * Carries a recipe's id with a progress number and an armour type that starts at zero.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "common/equipment/EArmorType.h"

namespace Trelvane::Common
{
    struct ReceptPreview
    {
        std::string Id; // of the recipe
        float Progres = 0;
        EArmorType armorType{};

        FIELDS(Id, Progres, armorType)
    };
}
