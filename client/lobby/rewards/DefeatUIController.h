#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class ERespawnPos : int;
}

namespace Trelvane::Client
{
    struct DefeatUIController : Platform::Component
    {
        FIELDS_AFTER(Component)

        void Respawn(Common::ERespawnPos place);
    };
}
