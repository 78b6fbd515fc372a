#pragma once

#include <cmath>
#include <cstdint>
#include <limits>

// Every way in which a rule turns a fraction into a whole number has its own name here. A number outside
// the 32-bit range gives the nearest end of it, and no number (NaN) gives 0.
namespace Trelvane
{
    template <class Real>
    int32_t ToIntTruncated(Real value)
    {
        if (std::isnan(value))
            return 0;
        if (value >= static_cast<Real>(2147483648.0))
            return std::numeric_limits<int32_t>::max();
        if (value <= static_cast<Real>(-2147483648.0))
            return std::numeric_limits<int32_t>::min();
        return static_cast<int32_t>(value);
    }

    // An exact half goes to the even neighbour.
    template <class Real>
    int32_t ToIntHalfEven(Real value)
    {
        return ToIntTruncated(std::nearbyint(value));
    }

    // An exact half goes away from zero.
    template <class Real>
    int32_t ToIntHalfAway(Real value)
    {
        return ToIntTruncated(std::round(value));
    }

    template <class Real>
    int32_t ToIntUp(Real value)
    {
        return ToIntTruncated(std::ceil(value));
    }

    template <class Real>
    int32_t ToIntDown(Real value)
    {
        return ToIntTruncated(std::floor(value));
    }

    // Rounds to a number of decimals, an exact half to the even neighbour.
    inline double RoundHalfEven(double value, int decimals = 0)
    {
        const double scale = std::pow(10.0, decimals);
        return std::nearbyint(value * scale) / scale;
    }
}
