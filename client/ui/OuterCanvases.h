#pragma once

#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Where widgets over things of the world go, by their kind.
    struct OuterCanvases : Platform::Component
    {
        using Canvas = Platform::Link<Platform::Rectangle>;

        static inline Platform::Link<OuterCanvases> I;

        Canvas HPCanvas;  // health of units
        Canvas HitCanvas; // numbers of hits
        Canvas ButtonsCanvas;
        Canvas TriggersCanvas;
        Canvas BuildButtonsCanvas;

        FIELDS_AFTER(Component, HPCanvas, HitCanvas, ButtonsCanvas, TriggersCanvas, BuildButtonsCanvas)

        void OnWake() override { I = this; }
    };
}
