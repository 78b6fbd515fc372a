#pragma once

#include "platform/maths/Vector3.h"

namespace Trelvane::Common
{
    enum class EVisualEffect : int;
}

namespace Trelvane::Client
{
    // An effect that is also heard from where it is seen. Its template can't bring the sound: that would not mind the
    // player's options.
    struct Blast
    {
        static void Show(EVisualEffect effect, Vector3 place, float seconds);
    };
}
