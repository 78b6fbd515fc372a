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
        Vector2 Beside; // from the thing, in units of the canvas

        FIELDS_AFTER(Component, Beside)

        static void Keep(Component& widget, float lift = 0) { Keep(widget, {0, lift}); }
        static void Keep(Component& widget, Vector2 beside);

        void OnFrame() override;
    };
}
