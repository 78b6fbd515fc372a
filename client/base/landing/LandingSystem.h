#pragma once

#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;

    struct Building;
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
        // The old capsule takes off at once; the new one is asked for so many seconds later.
        void Replace(const Ref<Building>& capsule, float wait, std::function<void()> onSent);
        Routine ShowLandingAnimation();

        void OnWake() override;

    private:
        static Routine Replace(Link<LandingSystem> system, Ref<Building> capsule, float wait,
                               std::function<void()> onSent);
    };

    // A named place for who lays out a scene.
    struct Coordinator : Component
    {
        FIELDS_AFTER(Component)
    };
}
