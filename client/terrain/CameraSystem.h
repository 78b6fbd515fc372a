#pragma once

#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"
#include "platform/world/CameraEffects.h"

namespace Trelvane::Client
{
    // The camera over the map.
    struct CameraSystem : Platform::Component
    {
        static inline Platform::Link<CameraSystem> I;

        Platform::Link<Platform::Vignette> DarkBorders;
        Platform::Link<Platform::EdgeDetection> EdgeDetection2;

        FIELDS_AFTER(Component, DarkBorders, EdgeDetection2)

        // Switches an effect of the main camera; one that is not there is logged.
        template <class T>
        static void EnableEffect(bool show)
        {
            EnableEffect(Platform::ComponentClass::Of<T>(), show);
        }
        static void EnableEffect(const Platform::ComponentClass& kind, bool show);

        // How many frames a second are enough: in play, while loading, while waiting for the player.
        static void SetFPSNorm();
        static void SetFPSLoad();
        static void SetFPSWait();

        void SetNearMode(bool near);
        void SetPosition(Platform::Vector3 position);
    };
}
