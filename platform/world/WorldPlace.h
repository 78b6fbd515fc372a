#pragma once

#include "platform/interface/Rectangle.h"

namespace Trelvane::Platform
{
    // Keeps a widget over a point of the world, as the main camera sees it. A widget whose point lies behind the
    // camera waits outside of the screen.
    class WorldPlace final : public Component
    {
    public:
        FIELDS_AFTER(Component, Target, Offset, Shift)

        Link<Transform> Target;
        Vector3 Offset; // from the target, or the point itself without one; in the world's directions
        Vector2 Shift;  // in units of the canvas

        // As long as the point is on the screen, the widget stays inside of this.
        Link<Rectangle> Within;

        void Follow(); // now, instead of at the frame's end

        // All of them, once the camera has come to rest for this frame.
        static void FollowAll();

        void OnEnable() override;
        void OnDisable() override;
        void OnLateFrame() override;

    private:
        void StayWithin(const Rectangle& area);
    };
}
