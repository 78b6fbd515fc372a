#pragma once

#include "common/terra/positions/MapPos.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Wanders over its terra, and kills the hero whom it touches.
    struct AnomalyController : Component
    {
        float Speed = 1;
        float Radius = 1;
        MapPos Terra;
        Vector3 Direction; // metres a second

        FIELDS_AFTER(Component, Speed, Radius)

        void ChangeDirection(bool force); // without force only when it has left its terra
        void KillPlayer();

        void OnStart() override;
        void OnFrame() override;
    };
}
