#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The window of the location's targets.
    struct MainTargetUIController : Component
    {
        FIELDS_AFTER(Component)
        void Show();
    };
}
