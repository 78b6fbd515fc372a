/*
 * Defines the bonus type lookups with the NOT_BUILT macros as bodies; those that return a
 * reference add an empty static object to refer to.
 */
#include "common/player/BonusData.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common::BonusData
{
    const OrderedMap<EBonus, BonusType>& Types()
    {
        NOT_BUILT;
        static const OrderedMap<EBonus, BonusType> none{};
        return none;
    }

    std::span<const EBonus> LocationPrises()
    {
        NOT_BUILT_VALUE;
    }

    const BonusType& DefaultCost()
    {
        NOT_BUILT;
        static const BonusType none{};
        return none;
    }

    const BonusType& Type(EBonus bonus)
    {
        NOT_BUILT;
        // A separate object from the one in DefaultCost, so the two addresses differ.
        static const BonusType none{};
        return none;
    }
}
