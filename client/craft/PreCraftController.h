/*
 * Declares a component that lists no fields of its own and has a static link to one instance.
 */
#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The screen before a craft.
    struct PreCraftController : Platform::Component
    {
        static inline Platform::Link<PreCraftController> I;

        FIELDS_AFTER(Component)

        void ResetHeroHealth();
        void ResetHeroHealthOnlyLocal();
    };
}
