#pragma once

#include <optional>

#include "platform/maths/Ray.h"
#include "platform/maths/Vector2.h"

namespace Trelvane::Client
{
    // From the screen into the world and back, as the main camera sees it. Points on the screen are pixels from the
    // lower left corner.
    struct RaycastExt
    {
        static Ray RaycastGetRay(); // through the pointer
        static Ray RaycastGetRay(Vector2 point);
        static Ray RaycastGetMouseRay() { return RaycastGetRay(); } // the mouse is the pointer too

        // The terrain there, at most 100 units away; zero when there is none.
        static Vector3 RaycastGetPosition();
        static Vector3 RaycastGetPosition(Vector2 point);
        static Vector3 RaycastGetCenterPosition(); // a third from below: where the hero stands

        static Vector3 WorldToScreenPoint(Vector3 point);
        static Vector3 ScreenToWorldPoint(Vector3 point);
    };
}
