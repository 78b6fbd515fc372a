/*
 * Prints a function's name to stderr unless the caller's flag is already set.
 */
#include "base/NotBuilt.h"

#include <cstdio>

namespace Trelvane
{
    void LogNotBuilt(const char* function, bool& logged)
    {
        if (logged)
            return;
        logged = true;
        std::fprintf(stderr, "not built yet: %s\n", function);
    }
}
