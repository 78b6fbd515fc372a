#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct LootboxUIController : Platform::Component
    {
        FIELDS_AFTER(Component)

        void SetNewAwardPoints(int points);
    };
}
