#pragma once

#include <cstdint>
#include <random>
#include <vector>

namespace Trelvane
{
    // A source of random numbers. Whole numbers never reach the upper bound; an empty range gives the lower one.
    class Random
    {
    public:
        Random();                       // seeded by the system
        explicit Random(uint64_t seed); // the same seed gives the same numbers

        void Seed(uint64_t seed) { engine_.seed(seed); }

        int Next(int end) { return Next(0, end); }
        int Next(int from, int end);
        double NextDouble();                 // 0 <= n < 1
        float Between(float from, float to); // both ends included

        // A random element of a list that is not empty.
        template <class List>
        auto& Pick(List& list)
        {
            return list[static_cast<size_t>(Next(static_cast<int>(list.size())))];
        }

    private:
        std::mt19937_64 engine_;
    };
}
