#pragma once

#include <optional>
#include <vector>

#include "platform/maths/Rect.h"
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
    // panel or on the hero goes beside them. Words also leave free who says them, and what is to be tapped.
    struct ClearOfPanels : Component
    {
        Vector2 Beside; // from the thing, in units of the canvas
        bool IsWords = false;
        bool IsBadge = false; // panels may cover it, as they do what it belongs to

        FIELDS_AFTER(Component, Beside, IsWords, IsBadge)

        static void Keep(Component& widget, float lift = 0) { Keep(widget, {0, lift}); }
        static void Keep(Component& widget, Vector2 beside);
        static Rect Hero(); // his part of the screen, in pixels; empty while he is not to be seen

        // The nearest place in which a widget lies on no panel, nor on him or on what has opened it.
        static std::optional<Rect> FindRoom(Rect widget, const Rect& opener);

        void OnEnable() override;
        void OnDisable() override;
        void OnFrame() override;

    private:
        Vector2 way_; // that words have made last
    };
}
