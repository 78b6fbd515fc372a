/*
 * Holds the table of force levels and works out the combat potential expected at a level and
 * league. Get clamps the level first, so the index stays within 0 to 9, and row n must describe
 * level n.
 */
#include "common/terra/TerraForce.h"

#include <algorithm>

#include "base/Rounding.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    // clang-format off
    const std::array<TerraForce, TerraForce::Max + 1> TerraForce::TerraForceTable{{
        // level, CP, allies in battle, train limit, train cost
        {0,   50,  0,  9991,  70},
        {1,  125,  0,  9992,  70},
        {2,  214,  1,  9992,  75},
        {3,  317,  2,  9994,  80},
        {4,  433,  3,  9995,  85},
        {5,  712,  5, 99910,  85},
        {6,  999,  8, 99914,  90},
        {7, 1427, 11, 99919, 100},
        {8, 2065, 15, 99927, 110},
        {9, 2886, 20, 99936, 125},
    }};
    // clang-format on

    const TerraForce& TerraForce::Get(int terraForce)
    {
        return TerraForceTable[static_cast<size_t>(std::clamp(terraForce, 0, Max))];
    }

    int TerraForce::GetCP(int terraForce, int league)
    {
        const double base = 50 * MathExtensions::CompoundInterest(0.07, terraForce + 9 * league - 1);
        // Each ally adds 60% of the base: level 3 has 2 allies, so the base counts 2.2 times.
        // Truncation comes before the tripling, so the result is a multiple of 3.
        return 3 * ToIntTruncated(base + base * 0.6 * Get(terraForce).AllyInBattle);
    }
}
