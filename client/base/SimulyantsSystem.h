#pragma once

#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Daylik;
    struct DialogCommand;
}

namespace Trelvane::Client
{
    // One citizen on the map.
    struct SimulyantProfile : Platform::Component
    {
        Ref<Common::Daylik> Daylik; // the task that he has for the hero

        FIELDS_AFTER(Component)

        void Death();
        void ShowDaylik(const Ref<Common::Daylik>& task);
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
