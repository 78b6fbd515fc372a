/*
 * Declares an effect that colours an image faintly red on enabling and then lets it turn white.
 */
#pragma once

#include "platform/interface/Image.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // An image flashes red whenever it comes.
    struct FadeImageOnEnableEffect : Component
    {
        Required<Image> Target;
        float FateTime = 2;
        // How opaque the red is at the start.
        float StartAlpha = 0.15f;

        FIELDS_AFTER(Component, Target, FateTime, StartAlpha)

        void OnEnable() override;
    };
}
