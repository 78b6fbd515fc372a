#pragma once

namespace Trelvane
{
    // Prints the function's name the first time it is called.
    void LogNotBuilt(const char* function, bool& logged);
}

// The whole body of a function whose turn has not come. `git grep NOT_BUILT` lists what is missing.
#define NOT_BUILT                                             \
    do                                                        \
    {                                                         \
        static bool logged = false;                           \
        ::Trelvane::LogNotBuilt(__PRETTY_FUNCTION__, logged); \
    } while (false)

// The same for a function that answers something: it answers the empty value.
#define NOT_BUILT_VALUE \
    NOT_BUILT;          \
    return {}
