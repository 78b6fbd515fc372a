#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The window in which a hero changes his line of classes.
    struct ChangeLeagueController : Platform::Component
    {
        FIELDS_AFTER(Component)

        void Show(bool show);
    };
}
