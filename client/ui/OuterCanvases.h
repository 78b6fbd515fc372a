#pragma once

#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Where widgets over things of the world go, by their kind.
    struct OuterCanvases : Component
    {
        using Canvas = Link<Rectangle>;

        static inline Link<OuterCanvases> I;

        Canvas HPCanvas;  // health of units
        Canvas HitCanvas; // numbers of hits
        Canvas ButtonsCanvas;
        Canvas TriggersCanvas;
        Canvas BuildButtonsCanvas;
        Canvas Free; // what the screen's own panels leave open

        FIELDS_AFTER(Component, HPCanvas, HitCanvas, ButtonsCanvas, TriggersCanvas, BuildButtonsCanvas, Free)

        void OnWake() override { I = this; }
    };
}
