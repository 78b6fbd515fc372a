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
        FIELDS_AFTER(Component, Source, Sharpness, LeastShape)

        Link<Camera> Source;
        float Sharpness = 1;  // pixels drawn for one of the screen, along each side
        float LeastShape = 0; // width by height: a slimmer view shows more above and below instead of less beside

        void OnEnable() override;
        void OnDisable() override;
        void OnLateFrame() override;

    private:
        void FitSides(float shape);

        float angle_ = 0; // that the camera has come with
    };
}
