#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"
#include "common/player/IEntity.h"

namespace Trelvane::Common
{
    struct Building;
    struct TerrainDataDescription;

    ENUM(ETemplate, int, Terra, Quest)

    // A layout of buildings, relative to the centre of its cell and unturned.
    struct BuildingTemplate : IEntity
    {
        std::string TerraId; // the cell that it was taken from
        ETemplate Type = ETemplate::Terra;
        std::vector<Ref<Building>> Buildings;

        FIELDS_AFTER(IEntity, TerraId, Type, Buildings)

        void MoveToTerra(const TerrainDataDescription& terra);
    };

    ENUM(EBuildingsContainer, int, Walls, Plates)

    // The payload of the walls request.
    struct BuildingsContainer
    {
        EBuildingsContainer Type = EBuildingsContainer::Walls;
        std::vector<Ref<Building>> List;

        FIELDS(Type, List)

        BuildingsContainer() = default;
        BuildingsContainer(std::vector<Ref<Building>> list, EBuildingsContainer type);
    };
}
