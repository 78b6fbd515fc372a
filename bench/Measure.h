#pragma once

#include <algorithm>
#include <chrono>

namespace Trelvane
{
    // The best of many short rounds: the least disturbed one.
    template <class Work>
    double Microseconds(Work work)
    {
        double best = 1e9;
        for (int round = 0; round < 300; ++round)
        {
            const auto start = std::chrono::steady_clock::now();
            work();
            const std::chrono::duration<double, std::micro> taken = std::chrono::steady_clock::now() - start;
            best = std::min(best, taken.count());
        }
        return best;
    }
}
