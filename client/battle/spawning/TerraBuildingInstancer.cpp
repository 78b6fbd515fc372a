/*
 * Sets one building on its spot when the object starts. The kind and place go into a fresh record,
 * TerraBuildingInitiator clones and registers the building under this object, and its death
 * changes the terra so that the spot does not bring it back.
 */
#include "client/battle/spawning/TerraBuildingInstancer.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/spawning/TerraBuildingInitiator.h"
#include "client/battle/units/Person.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "common/terra/buildings/Building.h"

namespace Trelvane::Client
{
    RECORDS(TerraBuildingInstancer)

    void TerraBuildingInstancer::Init()
    {
        // Build is also the mark that the work is done: a second call finds it set and makes no
        // second building.
        if (GlobalMapGenerator2::_isTest || Build)
            return;
        const auto& place = GetTransform();
        Build = TerraBuildingInitiator::CreateBuilding(GetBuildModel(), TerraBuildingInitiator::GetFraction(place),
                                                       place.Position(), &GetObject());
        if (Build) // else it would be back with the next start, inside of what he has built there
            Build->Person->OnDie.Add(this, [this](Person&, Person*)
                                     { TerrainLoader2::DoTerraChange(GetObject(), ETerraNodeChange::None); });
    }

    Ref<Building> TerraBuildingInstancer::GetBuildModel() const
    {
        auto building = MakeRef<Building>();
        building->Id = Type;
        ServerComponentsExt::SetPosition(*building, GetTransform());
        return building;
    }
}
