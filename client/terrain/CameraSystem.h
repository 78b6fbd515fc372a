#pragma once

#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The camera over the map.
    struct CameraSystem : Platform::Component
    {
        static inline Platform::Link<CameraSystem> I;

        FIELDS_AFTER(Component)

        // How many frames a second are enough: in play, while loading, while waiting for the player.
        static void SetFPSNorm();
        static void SetFPSLoad();
        static void SetFPSWait();

        void SetNearMode(bool near);
        void SetPosition(Platform::Vector3 position);
    };
}
