#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The picture of a unit in a strip of them.
    struct OperationUnitController : Component
    {
        FIELDS_AFTER(Component)
    };
}
