#pragma once

#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Lootbox;
}

namespace Trelvane::Client
{
    // The window of the loot boxes that wait to be opened.
    struct LootBoxesUIController : Platform::Component
    {
        FIELDS_AFTER(Component)

        void Show(const std::vector<Ref<Common::Lootbox>>& lootboxes);
    };
}
