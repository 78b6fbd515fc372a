#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class NavAgent;
    class SoundSource;
}

namespace Trelvane::Client
{
    // The footsteps of the hero whom it lies under; a rider makes none.
    struct StepSound : Component
    {
        FIELDS_AFTER(Component)

        void NoSteps(bool isRiding) { GetObject().SetActive(!isRiding); }

        void OnStart() override;
        void OnFrame() override;

    private:
        Link<NavAgent> walker_;
        Link<SoundSource> source_;
        float walked_ = 0; // metres since the last step
    };
}
