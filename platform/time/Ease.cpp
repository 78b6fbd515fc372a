/*
 * Maps a share of time to a share of the way. Only the slow start of each family is written out,
 * in In; Ease finds the family and the form from the number of the enum value and gets the other
 * two forms by mirroring. This relies on Linear being 0 and on each family standing as In, Out,
 * InOut.
 */
#include "platform/time/Ease.h"

#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    namespace
    {
        float Bounce(float t) // falling: it ends slowly
        {
            constexpr float Steep = 7.5625f, Width = 2.75f;
            // Four parabolas, each reaching 1 where the next begins; the later ones dip less, to
            // 0.75, 0.9375 and 0.984375.
            if (t < 1 / Width)
                return Steep * t * t;
            const float middle = t < 2 / Width ? 1.5f : t < 2.5f / Width ? 2.25f : 2.625f;
            const float height = t < 2 / Width ? 0.75f : t < 2.5f / Width ? 0.9375f : 0.984375f;
            t -= middle / Width;
            return Steep * t * t + height;
        }

        // The slow start of every family; the other two forms are made of it.
        float In(EEase family, float t)
        {
            switch (family)
            {
            case EEase::InSine: return 1 - Cos(t * 90);
            case EEase::InQuad: return t * t;
            case EEase::InCubic: return t * t * t;
            case EEase::InQuart: return t * t * t * t;
            case EEase::InQuint: return t * t * t * t * t;
            case EEase::InExpo: return std::exp2(10 * t - 10) - (1 - t) / 1024; // exactly 0 at the start
            case EEase::InCirc: return 1 - std::sqrt(1 - t * t);
            case EEase::InBack: return t * t * (2.70158f * t - 1.70158f);
            case EEase::InElastic: return -std::exp2(10 * t - 10) * Sin((t * 10 - 10.75f) * 120);
            case EEase::InBounce: return 1 - Bounce(1 - t);
            default: return t;
            }
        }
    }

    float Ease(EEase ease, float time)
    {
        const int number = static_cast<int>(ease);
        if (number <= 0 || time <= 0 || time >= 1)
            return Clamp01(time);
        // OutCubic is 8: (8 - 1) / 3 * 3 + 1 = 7, which is InCubic, and 7 % 3 = 1 picks the Out
        // form.
        const auto family = static_cast<EEase>((number - 1) / 3 * 3 + 1);
        switch ((number - 1) % 3)
        {
        case 0: return In(family, time);
        case 1: return 1 - In(family, 1 - time);
        // With InOutQuad, 0.25 gives 0.5 * 0.5 / 2 = 0.125, and 0.75 gives the mirrored 0.875.
        default: return time < 0.5f ? In(family, time * 2) / 2 : 1 - In(family, 2 - time * 2) / 2;
        }
    }
}
