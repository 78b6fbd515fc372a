#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct LootboxInfo;
}

namespace Trelvane::Client
{
    struct WinnerController : Component
    {
        FIELDS_AFTER(Component)
        void Show(const LootboxInfo& loot);
    };
}
