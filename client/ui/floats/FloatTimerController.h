#pragma once

#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // Seconds that run out over a thing of the world; then it is gone.
    struct FloatTimerController : Component
    {
        Required<Platform::Text> Text;
        Vector3 Up{0, 1, 0};

        FIELDS_AFTER(Component, Text, Up)

        Link<Transform> Over;
        float CurTime = 0;

        void Show(const Transform& over, float time);

        void OnFrame() override;
    };
}
