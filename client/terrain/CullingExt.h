#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Leaves out what the camera over the map can't see.
    struct CullingExt : Platform::Component
    {
        static inline Platform::Link<CullingExt> I;

        FIELDS_AFTER(Component)

        void SwitchCulling(bool enable);
    };
}
