/*
 * Gives access to the hero types, as a list, by EMob, or as the one for units that are no heroes.
 */
#include "common/player/HeroTypeData.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    std::span<const HeroType> Heroes()
    {
        NOT_BUILT_VALUE;
    }

    const HeroType& Prisoner()
    {
        NOT_BUILT;
        // Static, so that the returned reference stays valid after the call.
        static const HeroType none{};
        return none;
    }

    const HeroType& GetHeroType(EMob type)
    {
        NOT_BUILT;
        static const HeroType none{};
        return none;
    }
}
