#pragma once

#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;
}

namespace Trelvane::Client
{
    // The main capsule comes down, and makes way for another.
    struct LandingSystem : Component
    {
        static inline Link<LandingSystem> I;

        FIELDS_AFTER(Component)

        void DoLand(EBuilding capsule);
        void DoLand(Vector3 position);
        void UnLand();
        Routine ShowLandingAnimation();

        void OnWake() override;
    };
}
