/*
 * Declares a component with a listed flag, Initiated, and a static link shared by all its users.
 */
#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The board of the weapon craft.
    struct CraftWeaponController : Platform::Component
    {
        static inline Platform::Link<CraftWeaponController> I;

        bool Initiated = false;

        FIELDS_AFTER(Component, Initiated)

        void Init();
    };
}
