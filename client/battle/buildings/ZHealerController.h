#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A cabin that mends the hero.
    struct ZHealerController : Component
    {
        FIELDS_AFTER(Component)

        void BuildingOnClick(); // sends him there
    };
}
