#pragma once

#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    // Moves the map below a finger that is dragged, while nothing is in focus.
    struct CameraSocMapController : Component
    {
        Required<Camera> cam;

        FIELDS_AFTER(Component, cam)

        bool press = false;
        float horizonInput = 0, verticalInput = 0; // where the pointer is
        float oldPositionX = 0, oldPositionY = 0;  // and was

        void OnFrame() override;
    };
}
