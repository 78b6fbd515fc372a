#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    // The ears in the world, on whatever the player follows. Without any the main camera hears.
    class SoundListener final : public Component
    {
    public:
        FIELDS_AFTER(Component)

        static inline Link<SoundListener> I; // the last one enabled

        // The offset to a point, in the space of whoever listens: right, up, forward.
        static Vector3 WayTo(Vector3 point);

        void OnEnable() override { I = this; }
        void OnDisable() override;
    };
}
