#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Turns its object for ever.
    struct RotationController : Component
    {
        Vector3 Rotation{0, 0, 50}; // degrees a second

        FIELDS_AFTER(Component, Rotation)

        void OnFrame() override;
    };
}
