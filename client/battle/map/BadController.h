#pragma once

#include <vector>

#include "common/timers/FrameSkiper.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct PetrolTimer;

    // Runs the timers of the six fuels without which citizens riot and buildings decay.
    struct BadController : Component
    {
        static constexpr float Interval = 15; // seconds
        static inline Link<BadController> I;

        std::vector<Ref<PetrolTimer>> Bads;

        FIELDS_AFTER(Component)

        void OnStart() override;
        void OnFrame() override;

    private:
        FrameSkiper step_;
    };
}
