#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // An arrow that pans the camera while it is held.
    struct JArrow : Component
    {
        int CamDirection = 0; // left, right, up, down

        FIELDS_AFTER(Component, CamDirection)
        OPERATIONS(&JArrow::StartMove, &JArrow::EndMove)

        bool isTouch = false;

        void OnFrame() override;
        void OnDisable() override { EndMove(); }

        void StartMove() { isTouch = true; }
        void EndMove() { isTouch = false; }
    };
}
