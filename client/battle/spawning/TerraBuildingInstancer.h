#pragma once

#include "common/terra/buildings/EBuilding.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;

    // A spot of a terra's model on which a building of the terra's side comes to stand.
    struct TerraBuildingInstancer : Component
    {
        EBuilding Type = EBuilding::TerraTurret;
        float MaxGorizontalAngel = 180;
        Link<Transform> Gologramma;
        Link<BuildingFrontController> Build; // none until it is made

        FIELDS_AFTER(Component, Type, MaxGorizontalAngel, Gologramma)

        void Init(); // once
        Ref<Building> GetBuildModel() const;

        void OnStart() override { Init(); }
    };
}
