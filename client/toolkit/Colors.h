#pragma once

#include "platform/maths/Color.h"

namespace Trelvane::Client
{
    // The colours of the interface, by what they are for.
    struct Colors
    {
        using Color = Platform::Color;

        static constexpr Color ReplicaInfo{1, 0.92156863F, 0.015686275F, 1};
        static constexpr Color ReplicaAttention{1, 0, 0, 1};
        static constexpr Color Orange{1, 0.5F, 0, 1};
    };
}
