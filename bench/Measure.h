#pragma once

#include <algorithm>
#include <chrono>

namespace Trelvane
{
    // The best of many short rounds: the least disturbed one. Slow work is done less often.
    template <class Work>
    double Microseconds(Work work)
    {
        constexpr int most = 300, least = 10;
        constexpr double enough = 3e6;
        double best = 1e9, all = 0;
        for (int round = 0; round < most && (round < least || all < enough); ++round)
        {
            const auto start = std::chrono::steady_clock::now();
            work();
            const std::chrono::duration<double, std::micro> taken = std::chrono::steady_clock::now() - start;
            best = std::min(best, taken.count());
            all += taken.count();
        }
        return best;
    }
}
