#pragma once

#include "base/Enum.h"

namespace Trelvane::Server
{
    // What players win prizes for: the best of a month, of half a month, or of those on one location. Columns of the
    // ratings.
    ENUM(EContest, int, CpMonth, CpLocation, Day, Main, Save, Explore)
}
