#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The map of one operation.
    struct OperationController : Platform::Component
    {
        FIELDS_AFTER(Component)
    };
}
