#pragma once

#include "base/Ref.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct TerrainDataDescription;
}

namespace Trelvane::Client
{
    struct SpawPointController;

    // A cell of the location map in the scene.
    struct TerraDataBehaviour : Platform::Component
    {
        Ref<Common::TerrainDataDescription> Data;
        int TL = 0; // force of its enemies
        Platform::Link<SpawPointController> SpawnPoint;
        Platform::Link<Platform::Transform> Plants; // none where nothing grows

        FIELDS_AFTER(Component, SpawnPoint, Plants)

        int GetForce() const;
    };
}
