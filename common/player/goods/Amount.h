#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace Trelvane::Common
{
    // What is left of an amount that nobody can owe, after adding to it or taking from it. It stays at the largest
    // number instead of turning over.
    inline int AddAmount(int held, int add)
    {
        return static_cast<int>(std::clamp<int64_t>(int64_t{held} + add, 0, std::numeric_limits<int>::max()));
    }
}
