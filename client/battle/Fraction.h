#pragma once

#include "common/protocol/EFraction.h"

namespace Trelvane::Client
{
    // One side of the battles on a map.
    struct Fraction
    {
        Common::EFraction Id{};

        bool IsAlly(Common::EFraction other) const;
    };

    struct FractionExt
    {
        static Fraction GetFraction(Common::EFraction id);
    };
}
