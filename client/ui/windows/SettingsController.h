#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The page of the player's settings.
    struct SettingsController : Platform::Component
    {
        FIELDS_AFTER(Component)
    };
}
