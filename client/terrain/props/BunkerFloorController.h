#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A storey that is there only while the hero stands higher than its level.
    struct BunkerFloorController final : Component
    {
        float HideLevel = 0;

        FIELDS_AFTER(Component, HideLevel)

        void OnStart() override;
    };
}
