#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The panel at the left of the hero menu.
    struct LeftPanelController : Platform::Component
    {
        FIELDS_AFTER(Component)
    };
}
