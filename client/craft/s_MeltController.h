/*
 * A bare component whose static link, I, is shared by the whole program.
 */
#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The melting game.
    struct s_MeltController : Platform::Component
    {
        static inline Platform::Link<s_MeltController> I;

        FIELDS_AFTER(Component)
    };
}
