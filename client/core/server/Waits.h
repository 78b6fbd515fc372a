#pragma once

#include <functional>

#include "platform/time/Routine.h"

namespace Trelvane::Client
{
    // Waits that many routines share: co_await Waits::Wait5s.
    struct Waits
    {
        static constexpr Seconds Wait05s{0.5f}, Wait1s{1}, Wait5s{5}, Wait15s{15}, Wait30s{30}, Wait60s{60};

        static Routine When(std::function<bool()> when); // tested at once, then every frame
    };
}
