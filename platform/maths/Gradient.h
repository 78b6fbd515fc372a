#pragma once

#include <vector>

#include "base/Fields.h"
#include "platform/maths/Color.h"

namespace Trelvane::Platform
{
    struct ColorKey
    {
        float Time = 0; // 0 to 1
        Color Value;    // its opacity does not count

        FIELDS(Time, Value)
    };

    struct AlphaKey
    {
        float Time = 0; // 0 to 1
        float Value = 1;

        FIELDS(Time, Value)
    };

    // Colours along a line, with the opacity apart. Without keys it is white.
    struct Gradient
    {
        std::vector<ColorKey> Colors; // each in the order of their times
        std::vector<AlphaKey> Alphas;

        FIELDS(Colors, Alphas)

        Color At(float time) const;
    };
}
