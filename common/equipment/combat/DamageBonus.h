#pragma once

#include <string>

#include "base/Fields.h"
#include "common/equipment/combat/EPersonTarget.h"

namespace Trelvane::Common
{
    // A factor on the damage done to, or taken from, some groups of fighters.
    struct DamageBonus
    {
        EPersonTarget Targets = EPersonTarget::None;
        float Coef = 0;

        FIELDS(Targets, Coef)

        std::string ToString() const;
    };
}
