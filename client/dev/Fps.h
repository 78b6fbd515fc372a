#pragma once

#include "common/operations/PlayersCount.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The overlay of figures for developers.
    struct Fps : Platform::Component
    {
        static inline Common::PlayersCount PlayersCount;

        FIELDS_AFTER(Component)
    };
}
