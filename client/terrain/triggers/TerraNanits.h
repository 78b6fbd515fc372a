#pragma once

#include <vector>

#include "client/terrain/triggers/TerraTriggerController.h"

namespace Trelvane::Client
{
    struct BuildingFrontController;

    // A swarm on a building. When it is ripe the building turns to crystal and stops, until the swarm is gone.
    struct TerraNanits final : TerraTriggerController
    {
        FIELDS_AFTER(TerraTriggerController)

        void Crystallise(bool start);

        void DangerUpdate() override;
        void OnStart() override;
        void OnDestroy() override;

    private:
        void Weaken(bool start);

        Link<BuildingFrontController> building_;
        Link<Object> effect_;
        Link<Object> swarm_;                   // carries its sound
        std::vector<Link<Component>> stopped_; // the behaviours that it has switched off
        int buildingHP_ = 0;
        bool isCrystal_ = false;
        bool isExplained_ = false;
    };
}
