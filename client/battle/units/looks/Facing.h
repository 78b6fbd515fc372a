#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // What keeps a thing turned one way, whatever its parent does.

    struct LookAtCamera : Component
    {
        FIELDS_AFTER(Component)

        void OnFrame() override;
    };

    // For a thing on a joint: after the clips have moved it.
    struct LookAtCameraEsp : Component
    {
        FIELDS_AFTER(Component)

        void OnLateFrame() override;
    };

    // A painted shadow, which falls away from the sun.
    struct FreezeShadow : Component
    {
        FIELDS_AFTER(Component)

        void OnFrame() override;
    };

    // Stays turned as it was at its start.
    struct NonrotatioPistol : Component
    {
        FIELDS_AFTER(Component)

        void OnStart() override;
        void OnFrame() override;

    private:
        Quaternion rotation_;
    };
}
