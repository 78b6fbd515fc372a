#pragma once

#include <vector>

#include "platform/objects/Component.h"
#include "platform/objects/Object.h"

namespace Trelvane::Client
{
    // One arm of the catapult.
    struct CatapultHelper final : Component
    {
        std::vector<Link<Object>> Effects; // shown while it is up

        FIELDS_AFTER(Component, Effects)

        void Show(bool show);
    };
}
