#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Keeps the panels that tell of the neighbours at the edges of the hero's terra.
    struct TerraWarInfosMover : Platform::Component
    {
        static inline Platform::Link<TerraWarInfosMover> I;

        FIELDS_AFTER(Component)
    };
}
