#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Keeps its object turned to the camera.
    struct LookAtCameraDestroy final : Component
    {
        FIELDS_AFTER(Component)

        void OnLateFrame() override;
    };
}
