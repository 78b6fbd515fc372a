#pragma once

#include <vector>

#include "base/Fields.h"

namespace Trelvane::Platform
{
    struct CurveKey
    {
        float Time = 0;
        float Value = 0;
        float In = 0; // how steeply the curve arrives, and how it leaves
        float Out = 0;

        FIELDS(Time, Value, In, Out)

        bool operator==(const CurveKey&) const = default;
    };

    // A smooth line through its keys, level before the first and after the last. Without keys it is the
    // straight line from 0 to 1.
    struct Curve
    {
        std::vector<CurveKey> Keys; // in the order of their times

        FIELDS(Keys)

        static Curve Straight(float fromTime, float from, float toTime, float to);

        float At(float time) const;
        bool operator==(const Curve&) const = default;
    };
}
