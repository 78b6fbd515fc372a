/*
 * Has each building of a layout take its position from a given cell, and moves a list of buildings
 * into the walls payload.
 */
#include "common/terra/buildings/BuildingTemplate.h"

#include "common/terra/buildings/Building.h"

namespace Trelvane::Common
{
    void BuildingTemplate::MoveToTerra(const TerrainDataDescription& terra)
    {
        for (const auto& building : Buildings)
            building->SetPositionFromTemplate(terra);
    }

    BuildingsContainer::BuildingsContainer(std::vector<Ref<Building>> list, EBuildingsContainer type)
        : Type(type), List(std::move(list))
    {
    }
}
