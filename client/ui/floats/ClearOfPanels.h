#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // On a panel of the world's screen that takes touches: nothing to be tapped over the world stays behind it.
    struct ScreenPanel : Component
    {
        void OnEnable() override;
        void OnDisable() override;
    };

    // On what is tapped over a thing of the world: at the screen's edge it stays whole, and what would lie behind a
    // panel goes above or below it.
    struct ClearOfPanels : Component
    {
        float Lift = 0; // over the thing, in units of the canvas

        FIELDS_AFTER(Component, Lift)

        static void Keep(Component& widget, float lift = 0);

        void OnFrame() override;
    };
}
