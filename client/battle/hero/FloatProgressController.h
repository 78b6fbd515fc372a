#pragma once

#include "platform/interface/Image.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A bar over a thing of the world that fills while some work lasts, and then goes.
    struct FloatProgressController : Component
    {
        Link<Transform> Over;
        Link<Image> Fon;
        Required<Image> Progress;
        float Height = 3;
        float FullTime = 0;

        FIELDS_AFTER(Component, Fon, Progress, Height)

        void Show(const Transform& over, float time);

        void OnFrame() override;

    private:
        float time_ = 0;
    };
}
