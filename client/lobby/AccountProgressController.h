#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // What the account has reached: land and gold.
    struct AccountProgressController : Platform::Component
    {
        FIELDS_AFTER(Component)

        void Show();
    };
}
