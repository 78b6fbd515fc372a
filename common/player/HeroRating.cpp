/*
 * Holds the HeroRating members for rank, bonus, CP and the end of a location; those that return a
 * value use NOT_BUILT_VALUE, the others NOT_BUILT.
 */
#include "common/player/HeroRating.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int HeroRating::GetZvanieLich() const
    {
        NOT_BUILT_VALUE;
    }

    float HeroRating::GetAPBonus() const
    {
        NOT_BUILT_VALUE;
    }

    void HeroRating::SetCp(int cp)
    {
        NOT_BUILT;
    }

    void HeroRating::EndLocation()
    {
        NOT_BUILT;
    }
}
