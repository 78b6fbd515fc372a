#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The captain brings a new hero after the first one's death.
    struct NewHeroesController : Platform::Component
    {
        static inline Platform::Link<NewHeroesController> I;

        FIELDS_AFTER(Component)

        void NewHero();
    };
}
