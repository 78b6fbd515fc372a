#pragma once

#include "common/timers/FrameSkiper.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Floats beside the hero, and speeds the game up for as long as it lives.
    struct TimeSphere final : Component
    {
        float Timescale = 1.5F;
        float Min = 2; // metres from the hero
        float Max = 3;

        FIELDS_AFTER(Component, Timescale, Min, Max)

        static TimeSphere* Create();
        void Init(Vector3 position);
        void Set();
        void Vanish(); // sinks, and is gone

        void OnFrame() override;
        void OnDestroy() override;

    private:
        FrameSkiper follow_;
        Tween arrival_;
        bool isInited_ = false;
        bool isFollowing_ = false;
        bool isVanishing_ = false;
    };
}
