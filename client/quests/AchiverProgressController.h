#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A caption over a bar that grows.
    struct AchiverProgressController : Component
    {
        Required<Text> Title;
        Required<Image> ProgressBack, ProgressFront;
        float DeltaX = 16; // added to the width of every bar

        FIELDS_AFTER(Component, Title, ProgressBack, ProgressFront, DeltaX)

        void ShowProgress(float current, float max);
    };
}
