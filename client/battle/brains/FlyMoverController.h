#pragma once

#include "common/timers/FrameSkiper.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct EnemyProfile;

    // Takes the place of a flyer's navigation agent: it hovers high above the point to which the brain is ordered.
    struct FlyMoverController : Component
    {
        static constexpr float Height = 10;

        Required<EnemyProfile> Mob;

        FIELDS_AFTER(Component, Mob)

        void SetMovementTarget(Vector3 to);

        void OnStart() override;
        void OnFrame() override;

    private:
        Vector3 to_;
        Vector3 toCurrent_; // near it; another one every second
        FrameSkiper second_;
    };
}
