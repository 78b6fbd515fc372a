/*
 * Finds the values of curves and gradients at a moment. Both look up the two neighbouring keys
 * with Around; a curve then bends between them by their slopes, while a gradient blends in a
 * straight line, its colours and opacities apart.
 */
#include <algorithm>

#include "base/Records.h"
#include "platform/maths/Curve.h"
#include "platform/maths/Gradient.h"
#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    RECORDS(CurveKey, Curve, ColorKey, AlphaKey, Gradient)

    namespace
    {
        // The keys around a moment; both the same before the first and after the last.
        template <class Key>
        std::pair<const Key&, const Key&> Around(const std::vector<Key>& keys, float time)
        {
            // Needs at least one key and keys sorted by time. A key exactly at the moment counts
            // as the one before, and of several at the same time the last does, which makes a
            // jump.
            const auto next = std::ranges::upper_bound(keys, time, {}, &Key::Time);
            const auto& before = next == keys.begin() ? *next : *std::prev(next);
            return {before, next == keys.end() ? before : *next};
        }
    }

    Curve Curve::Straight(float fromTime, float from, float toTime, float to)
    {
        // With the same slope at both ends the cubic in At becomes a straight line.
        const float slope = (to - from) / (toTime - fromTime);
        return {{{fromTime, from, slope, slope}, {toTime, to, slope, slope}}};
    }

    float Curve::At(float time) const
    {
        if (Keys.empty())
            return Clamp01(time);
        const auto& [a, b] = Around(Keys, time);
        const float length = b.Time - a.Time;
        // Outside the ends both keys are the same one, and dividing by the length would fail.
        if (length <= 0)
            return a.Value;
        const float t = (time - a.Time) / length, t2 = t * t, t3 = t2 * t;
        // Slopes are per unit of time while t runs from 0 to 1, hence the factor length. Halfway,
        // the values weigh 0.5 each and the slopes 0.125 and -0.125.
        return a.Value * (2 * t3 - 3 * t2 + 1) + b.Value * (3 * t2 - 2 * t3) +
               (a.Out * (t3 - 2 * t2 + t) + b.In * (t3 - t2)) * length;
    }

    Color Gradient::At(float time) const
    {
        Color color;
        if (!Colors.empty())
        {
            const auto& [a, b] = Around(Colors, time);
            color = Color::Lerp(a.Value, b.Value, InverseLerp(a.Time, b.Time, time));
        }
        // Drops the opacity that the colour keys brought along.
        color.A = 1;
        if (!Alphas.empty())
        {
            const auto& [a, b] = Around(Alphas, time);
            color.A = Lerp(a.Value, b.Value, InverseLerp(a.Time, b.Time, time));
        }
        return color;
    }
}
