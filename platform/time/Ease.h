#pragma once

#include "base/Enum.h"

namespace Trelvane::Platform
{
    // How a movement spreads over its time. In starts slowly, Out ends slowly. Back goes a little too far,
    // Elastic swings, Bounce falls.
    ENUM(EEase, int, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
         InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
         InOutCirc, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce)

    // The share of the way at a share of the time; both 0 at the start and 1 at the end.
    float Ease(EEase ease, float time);
}
