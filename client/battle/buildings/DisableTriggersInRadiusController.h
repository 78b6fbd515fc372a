#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Keeps plants, parasites and the like off the blocks around a special building, once its terra has its full model.
    struct DisableTriggersInRadiusController : Component
    {
        float DisableTriggersRadius = 5;

        FIELDS_AFTER(Component, DisableTriggersRadius)

        void DisableTriggers();

        void OnStart() override;
    };
}
