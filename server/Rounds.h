#pragma once

#include "common/player/Times.h"

// The rounds of the social maps and of the operations: one every ten minutes, at the same moments for everybody. Those
// that pass while the server is stopped begin nothing; operations make up for them when it starts.
namespace Trelvane::Server::Rounds
{
    constexpr int Seconds = 600;

    inline int Current()
    {
        return Common::Times::Now / Seconds;
    }

    // The global second at which the current one ends.
    inline int Next()
    {
        return (Current() + 1) * Seconds;
    }
}
