/*
 * Declares a component with one listed flag and a static link, shared by all its users.
 */
#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The craft board.
    struct CraftController : Platform::Component
    {
        static inline Platform::Link<CraftController> I;

        bool Initiated = false;

        FIELDS_AFTER(Component, Initiated)

        void Init();
    };
}
