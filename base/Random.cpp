/*
 * Turns the draws of a 64-bit engine into ranges by its own arithmetic, independent of how a
 * standard library implements its distributions.
 */
#include "base/Random.h"

#include "base/RunSeed.h"

namespace Trelvane
{
    Random::Random() : engine_(RunSeed::Next()) {}

    Random::Random(uint64_t seed) : engine_(seed) {}

    int Random::Next(int from, int end)
    {
        if (end <= from)
            return from;
        // The upper 64 bits of draw times width lie below width: from 5 to 8, a draw of 2^63 gives
        // 1, hence 6.
        const auto width = static_cast<uint64_t>(static_cast<int64_t>(end) - from);
        const auto high = static_cast<uint64_t>((static_cast<unsigned __int128>(engine_()) * width) >> 64);
        return static_cast<int>(from + static_cast<int64_t>(high));
    }

    double Random::NextDouble()
    {
        return static_cast<double>(engine_() >> 11) * 0x1.0p-53;
    }

    float Random::Between(float from, float to)
    {
        // 24 bits over 2^24 - 1 let the share reach 1.
        const auto share = static_cast<double>(engine_() >> 40) / static_cast<double>((1u << 24) - 1);
        return static_cast<float>(from + (static_cast<double>(to) - from) * share);
    }
}
