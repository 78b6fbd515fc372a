/*
 * Keeps a ranked value together with its peak: Set may lower Value, but it never lowers Max.
 */
#include "common/player/progress/RatingParametr.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"

namespace Trelvane::Common
{
    RECORDS(RatingParametr)

    void RatingParametr::Set(int current)
    {
        Value = current;
        Max = std::max(Max, current);
    }

    std::string RatingParametr::ToString() const
    {
        return fmt::format("{0}: {1}/{2}", Place, Value, Max);
    }
}
