#pragma once

#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    // How much more a fight of a league is worth than one of the first: about as much more as things cost there.
    // TerraForce::GetCP reckons by it what a land holds, and each of its fighters has his part.
    inline double LeagueWorth(int league)
    {
        constexpr double growth = 0.07;
        constexpr int forces = 9;
        return MathExtensions::CompoundInterest(growth, forces * league);
    }
}
