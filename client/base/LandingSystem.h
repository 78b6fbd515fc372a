/*
 * Declares the component that plays the capsule's landing as a routine, reached through one static
 * link.
 */
#pragma once

#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Client
{
    // The capsule's landing.
    struct LandingSystem : Platform::Component
    {
        static inline Platform::Link<LandingSystem> I;

        FIELDS_AFTER(Component)

        Platform::Routine ShowLandingAnimation();
    };
}
