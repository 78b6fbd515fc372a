/*
 * Prints a bonus as its target groups and the factor.
 */
#include "common/equipment/combat/DamageBonus.h"

#include <fmt/format.h>

namespace Trelvane::Common
{
    std::string DamageBonus::ToString() const
    {
        return fmt::format("{0}: {1}", NameOf(Targets), Coef);
    }
}
