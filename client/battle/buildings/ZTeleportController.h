#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A cabin that carries the hero to another one. The panel arms a journey: Alt 1 here, -1 there, and these two
    // fields.
    struct ZTeleportController : Component
    {
        bool flagTP = false; // a departure is armed
        Vector3 PositionTP;  // where he arrives

        FIELDS_AFTER(Component)

        static Color GetColor(int rgb);
    };
}
