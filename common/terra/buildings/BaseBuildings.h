#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/positions/MapPos.h"
#include "common/terra/positions/TerraPos.h"

namespace Trelvane::Common
{
    struct Building;
    struct BuildingTemplate;
    struct PlayerBuildings;

    // Every building of a location map, with a view of each owner's that follows all changes made through here.
    struct BaseBuildings
    {
        using List = std::vector<Ref<Building>>;

        List Buildings;
        List Walls;        // walls and plates
        List OldBuildings; // placeholders of removed buildings

        FIELDS(Buildings, Walls, OldBuildings)

        // The views belong to one registry: copy it with Serialization::DeepClone.
        BaseBuildings() = default;
        BaseBuildings(BaseBuildings&&) = default;
        BaseBuildings& operator=(BaseBuildings&&) = default;

        // ---- queries ----

        // The owners' views that have been asked for; empty before the first GetPlayerBuildings.
        const OrderedMap<std::string, Ref<PlayerBuildings>>& GetPlayersBuildings() const { return owners_; }

        // The buildings of an owner; an empty id stands for buildings without one. The view lasts.
        Ref<PlayerBuildings> GetPlayerBuildings(const std::string& playerId);

        Ref<Building> GetByCoordinates(const Building& building) const;
        List GetBuildings(EBuilding type, const MapPos& terra) const;
        List GetBuildings(EBuilding type) const;
        List GetBuildings(const MapPos& terra) const;
        List GetBuildings(const TerraPos& pos, float radius) const;
        Ref<Building> GetWall(const TerraPos& pos) const;
        List GetOldBuildings(const MapPos& terra) const;

        bool IsTerraProtectedFromDestroy(const MapPos& terra) const;
        bool IsTerraProtectedFromCapture(const MapPos& terra, const Building* exclude = nullptr) const;

        std::string ToString() const;

        // ---- changes ----

        // A building sent again replaces the one at its place.
        void Add(const Ref<Building>& building);
        void Remove(const Ref<Building>& building);
        void AddTemplate(const BuildingTemplate& buildings);

        // The cell has a new owner, or none: its buildings become his.
        void AddTerraBuildingsToPlayer(const std::string& newPlayerId, const MapPos& terra,
                                       const std::function<void(Building&)>& onAdd = nullptr);

        // Like Remove, but nothing is remembered.
        void Destroy(const Ref<Building>& building);

        void AddPlate(const TerraPos& pos) { AddPlate(pos.x, pos.y, pos.z); }
        void AddPlate(int x, float y, int z);

    private:
        OrderedMap<std::string, Ref<PlayerBuildings>> owners_;
    };
}
