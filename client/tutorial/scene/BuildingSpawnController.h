#pragma once

#include "common/terra/buildings/EBuilding.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Has a building of the player's land here after a while.
    struct BuildingSpawnController : Component
    {
        EBuilding Id = EBuilding::DTurret;
        int Form = 0;
        EBuildingState State{}; // Build: it rises as usual; else it is there at once
        int Delay = 10;         // seconds

        FIELDS_AFTER(Component, Id, Form, State, Delay)

        void OnStart() override;

    private:
        void Place();
    };
}
