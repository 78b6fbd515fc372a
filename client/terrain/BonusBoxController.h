#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The box that counts whole sets of collections.
    struct BonusBoxController : Platform::Component
    {
        FIELDS_AFTER(Component)

        static void ShowCollections();
    };
}
