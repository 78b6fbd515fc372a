#pragma once

#include "common/timers/FrameSkiper.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The slow clock of the map. Each second it does one of six jobs, so that no frame has two of them.
    struct Game3dTimersSystem : Component
    {
        float OprosChance = 1; // of the poll, which is offered once

        FIELDS_AFTER(Component)

        void OnStart() override;
        void OnFrame() override;
        void OnDisable() override;

    private:
        void IdleEvents();
        static void ActiveBonuses();
        void HalfMinute();

        FrameSkiper second_, halfMinute_, minute_, artefacts_;
        int ticks_ = 0;
    };
}
