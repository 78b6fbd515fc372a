/*
 * Defines the ally test and the lookup by id, both through NOT_BUILT_VALUE.
 */
#include "client/battle/Fraction.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    bool Fraction::IsAlly(Common::EFraction) const
    {
        NOT_BUILT_VALUE;
    }

    Fraction FractionExt::GetFraction(Common::EFraction)
    {
        NOT_BUILT_VALUE;
    }
}
