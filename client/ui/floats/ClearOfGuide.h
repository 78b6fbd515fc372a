#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // On what is tapped over a thing of the world: at the screen's edge it stays whole, and behind the row of the
    // guide, which an upright screen has in its middle, it goes above it.
    struct ClearOfGuide : Component
    {
        float Lift = 0; // over the thing, in units of the canvas

        FIELDS_AFTER(Component, Lift)

        static void Keep(Component& widget, float lift = 0);

        void OnFrame() override;
    };
}
