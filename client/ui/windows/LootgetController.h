#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Lootget;
}

namespace Trelvane::Client
{
    struct LootgetController : Platform::Component
    {
        FIELDS_AFTER(Component)

        void Show(const Common::Lootget& loot);
    };
}
