#pragma once

#include "platform/objects/Component.h"
#include "platform/world/Camera.h"

namespace Trelvane::Platform
{
    // Shows on its widget what a camera sees: a model in a window, a second view. The camera draws only while the
    // widget is active.
    class CameraView final : public Component
    {
    public:
        FIELDS_AFTER(Component, Source, Sharpness)

        Link<Camera> Source;
        float Sharpness = 1; // pixels drawn for one of the screen, along each side

        void OnEnable() override;
        void OnDisable() override;
        void OnLateFrame() override;
    };
}
