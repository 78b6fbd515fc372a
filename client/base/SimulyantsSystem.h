#pragma once

#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct DialogCommand;
}

namespace Trelvane::Client
{
    // One citizen on the map.
    struct SimulyantProfile : Platform::Component
    {
        FIELDS_AFTER(Component)

        void Death();
    };

    struct SimulyantsSystem : Platform::Component
    {
        static inline Platform::Link<SimulyantsSystem> I;

        std::vector<Platform::Link<SimulyantProfile>> Simulyants;

        FIELDS_AFTER(Component)

        void StartInit();
        void ShowDialogEvent(const Common::DialogCommand& dialog); // a citizen says it
    };
}
