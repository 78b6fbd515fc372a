/*
 * Gives two RatingParametr methods their bodies, each one macro from base/NotBuilt.h.
 */
#include "common/player/RatingParametr.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    void RatingParametr::Set(int current)
    {
        NOT_BUILT;
    }

    std::string RatingParametr::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
