/*
 * Defines the members of BaseBuildings, each with a single macro from base/NotBuilt.h as its body.
 * Members that return something use NOT_BUILT_VALUE, the void ones NOT_BUILT. These bodies read
 * none of their arguments and do not store, find or remove a building.
 */
#include "common/terra/BaseBuildings.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    // BaseTerra::PresendInitTerra dereferences the result at once, for the list of buildings and
    // for CountCP, so it counts on a ref that is not empty.
    Ref<PlayerBuildings> BaseBuildings::GetPlayerBuildings(const std::string& playerId)
    {
        NOT_BUILT_VALUE;
    }

    Ref<Building> BaseBuildings::GetByCoordinates(const Building& building) const
    {
        NOT_BUILT_VALUE;
    }

    BaseBuildings::List BaseBuildings::GetBuildings(EBuilding type, const MapPos& terra) const
    {
        NOT_BUILT_VALUE;
    }

    BaseBuildings::List BaseBuildings::GetBuildings(EBuilding type) const
    {
        NOT_BUILT_VALUE;
    }

    BaseBuildings::List BaseBuildings::GetBuildings(const MapPos& terra) const
    {
        NOT_BUILT_VALUE;
    }

    BaseBuildings::List BaseBuildings::GetBuildings(const TerraPos& pos, float radius) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<Building> BaseBuildings::GetWall(const TerraPos& pos) const
    {
        NOT_BUILT_VALUE;
    }

    BaseBuildings::List BaseBuildings::GetOldBuildings(const MapPos& terra) const
    {
        NOT_BUILT_VALUE;
    }

    bool BaseBuildings::IsTerraProtectedFromDestroy(const MapPos& terra) const
    {
        NOT_BUILT_VALUE;
    }

    bool BaseBuildings::IsTerraProtectedFromCapture(const MapPos& terra, const Building* exclude) const
    {
        NOT_BUILT_VALUE;
    }

    // BaseTerra::ToString puts this text between that of the map and the number of players.
    std::string BaseBuildings::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    // BaseTerra::InitNewTerra hands over a player's capsule here before he captures his cell.
    void BaseBuildings::Add(const Ref<Building>& building)
    {
        NOT_BUILT;
    }

    void BaseBuildings::Remove(const Ref<Building>& building)
    {
        NOT_BUILT;
    }

    void BaseBuildings::AddTemplate(const BuildingTemplate& buildings)
    {
        NOT_BUILT;
    }

    void BaseBuildings::AddTerraBuildingsToPlayer(const std::string& newPlayerId, const MapPos& terra,
                                                  const std::function<void(Building&)>& onAdd)
    {
        NOT_BUILT;
    }

    void BaseBuildings::RemoveAll(const MapPos& terra)
    {
        NOT_BUILT;
    }

    void BaseBuildings::AddPlate(int x, float y, int z)
    {
        NOT_BUILT;
    }
}
