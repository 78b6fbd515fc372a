#pragma once

#include <cstdint>

#include "base/Random.h"

namespace Trelvane
{
    // The one seed of a run, from which every source of chance without a seed of its own begins: with the same seed, a
    // program that is asked the same draws the same. Used on the main thread only.
    class RunSeed
    {
    public:
        static uint64_t Value(); // by the system until one is set

        // Also the sources that live as long as the program begin anew.
        static void Set(uint64_t seed);
        static bool Follow(Random& source);

        static uint64_t Next(); // for a source that begins now
    };
}
