#pragma once

#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct AnyItem;
}

namespace Trelvane::Client
{
    // Shows what a node of the progress tree gave.
    struct ProgressTreeBonusOpenController : Platform::Component
    {
        static inline Platform::Link<ProgressTreeBonusOpenController> I;

        FIELDS_AFTER(Component)

        void ShowItems(const std::vector<Common::AnyItem>& items);
    };
}
