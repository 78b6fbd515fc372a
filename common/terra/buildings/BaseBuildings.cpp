/*
 * Keeps the building lists of a map in step with the per-owner views cached in owners_. Queries
 * filter the flat lists by type, cell or distance. The views come into being with the first
 * GetPlayerBuildings; from then on Add, Remove, Destroy and the change of a cell's owner update
 * list and view together, while before it they touch the lists alone. Code that changes Buildings
 * directly once views exist leaves those views behind.
 */
#include "common/terra/buildings/BaseBuildings.h"

#include <algorithm>

#include <fmt/format.h>

#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingTemplate.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        // Copies the Refs, not the buildings: the result is a new list in the same order, so a
        // caller may change the registry while walking it, but edits to a building show
        // everywhere.
        template <class Test>
        BaseBuildings::List Where(const BaseBuildings::List& buildings, Test test)
        {
            BaseBuildings::List found;
            std::ranges::copy_if(buildings, std::back_inserter(found),
                                 [&](const Ref<Building>& building) { return test(*building); });
            return found;
        }
    }

    Ref<PlayerBuildings> BaseBuildings::GetPlayerBuildings(const std::string& playerId)
    {
        // The first request groups all buildings in one pass, so every owner present gets a view
        // at once. An empty owners_ is also what tells the changing methods that there is no view
        // to update.
        if (owners_.empty())
        {
            OrderedMap<std::string, List> groups;
            for (const auto& building : Buildings)
                groups[building->GetOwner()].push_back(building);
            for (auto& [owner, buildings] : groups)
                owners_[owner] = MakeRef<PlayerBuildings>(owner, std::move(buildings));
        }
        // An id unknown so far gets an empty slot here, filled below by filtering Buildings. The
        // view is kept even when it holds nothing, so that later additions reach it.
        auto& view = owners_[playerId];
        if (!view)
            view = MakeRef<PlayerBuildings>(
                playerId, Where(Buildings, [&](const Building& building) { return building.IsOwnedBy(playerId); }));
        return view;
    }

    // Add repeats this search until it yields an empty Ref, so the no-match answer ends its loop.
    Ref<Building> BaseBuildings::GetByCoordinates(const Building& building) const
    {
        return CollectionsExtensions::Find(Buildings,
                                           [&](const auto& other) { return other->EqualsByCoordinates(building); });
    }

    BaseBuildings::List BaseBuildings::GetBuildings(EBuilding type, const MapPos& terra) const
    {
        return Where(Buildings,
                     [&](const Building& building) { return building.Id == type && building.IsOnTerra(terra); });
    }

    BaseBuildings::List BaseBuildings::GetBuildings(EBuilding type) const
    {
        return Where(Buildings, [&](const Building& building) { return building.Id == type; });
    }

    BaseBuildings::List BaseBuildings::GetBuildings(const MapPos& terra) const
    {
        return Where(Buildings, [&](const Building& building) { return building.IsOnTerra(terra); });
    }

    BaseBuildings::List BaseBuildings::GetBuildings(const TerraPos& pos, float radius) const
    {
        return Where(Buildings, [&](const Building& building) { return building.IsNear(pos, radius); });
    }

    Ref<Building> BaseBuildings::GetWall(const TerraPos& pos) const
    {
        return CollectionsExtensions::Find(Walls, [&](const auto& wall) { return wall->IsNear(pos, 0.5F); });
    }

    BaseBuildings::List BaseBuildings::GetOldBuildings(const MapPos& terra) const
    {
        return Where(OldBuildings, [&](const Building& building) { return building.IsOnTerra(terra); });
    }

    bool BaseBuildings::IsTerraProtectedFromDestroy(const MapPos& terra) const
    {
        // For a TacticPlant the answer comes from ZavodIsTerraProtected alone, which is handed the
        // cell under test; being on that cell is required here only of landings.
        return std::ranges::any_of(Buildings,
                                   [&](const auto& building)
                                   {
                                       if (building->Id == EBuilding::TacticPlant)
                                           return CapsulesConstants::ZavodIsTerraProtected(*building, terra);
                                       return building->IsLanding() && building->IsOnTerra(terra);
                                   });
    }

    bool BaseBuildings::IsTerraProtectedFromCapture(const MapPos& terra, const Building* exclude) const
    {
        // The exclusion compares addresses, so another copy of the same building still protects.
        // With null nothing is left out.
        return std::ranges::any_of(Buildings,
                                   [&](const auto& building)
                                   {
                                       return building.get() != exclude &&
                                              (building->IsFlag() || building->IsLanding()) &&
                                              building->IsOnTerra(terra);
                                   });
    }

    std::string BaseBuildings::ToString() const
    {
        return fmt::format("Buildings={0}, Walls={1}", Buildings.size(), Walls.size());
    }

    void BaseBuildings::Add(const Ref<Building>& building)
    {
        CLOG(Info, fmt::format(" Add Building {0}", building->ToString()));
        if (!building->IsBelongsToAnyPlayer() && building->GetGroupType() != EBuildingGroup::Terras &&
            building->Id != EBuilding::TerraTurret) // on nobody's land
            CLog::Error("Add Building.Owner==null: " + building->ToString());

        // Clears every building at this place, not just the first. It also lets the same object be
        // added again without standing in the list twice.
        while (const auto replaced = GetByCoordinates(*building))
            Destroy(replaced);
        // The view must be fetched before the push below. A view created afterwards would already
        // find the building in Buildings, and AddBuilding would then hand it over a second time.
        const auto view = owners_.empty() ? nullptr : GetPlayerBuildings(building->GetOwner());
        Buildings.push_back(building);
        // A new building wipes the placeholders its footprint touches, with both sizes counted.
        std::erase_if(OldBuildings,
                      [&](const auto& old) { return old->IntersectsByCoordinates(*building, building->GetSize()); });
        if (view)
            view->AddBuilding(building);
    }

    void BaseBuildings::Remove(const Ref<Building>& building)
    {
        CLOG(Info, fmt::format(" Remove Building {0}", building->ToString()));
        std::erase(Buildings, building);
        const auto group = building->GetGroupType();
        // Flags, objects and bonuses leave no placeholder. For the rest the placeholder is this
        // very object, so it keeps Owner, Form and place but loses its effect record below.
        if (group != EBuildingGroup::Flags && group != EBuildingGroup::Objects && group != EBuildingGroup::Bonus)
            OldBuildings.push_back(building);
        building->E = nullptr;
        if (owners_.empty())
            return;
        const auto view = GetPlayerBuildings(building->GetOwner());
        if (!view->RemoveBuilding(building, true))
            CLog::Error(fmt::format("No build for remove: {0}\nin {1}", building->ToString(), view->ToDebugString()));
    }

    void BaseBuildings::AddTemplate(const BuildingTemplate& buildings)
    {
        // Appended without a look for overlaps; Add clears placeholders later, as new buildings
        // cover them. The views are untouched, since they are built from Buildings only.
        OldBuildings.insert(OldBuildings.end(), buildings.Buildings.begin(), buildings.Buildings.end());
    }

    void BaseBuildings::AddTerraBuildingsToPlayer(const std::string& newPlayerId, const MapPos& terra,
                                                  const std::function<void(Building&)>& onAdd)
    {
        const auto buildings = GetBuildings(terra);
        // Leaves before GetPlayerBuildings, so an empty cell does not cause views to be made.
        if (buildings.empty())
            return;
        const auto target = GetPlayerBuildings(newPlayerId);
        for (const auto& building : buildings)
        {
            // Removal goes first, because the old view is found through the building's current
            // owner. If old and new owner are the same, the reverse order would take out what was
            // just added.
            GetPlayerBuildings(building->GetOwner())->RemoveBuilding(building, false);
            target->AddBuilding(building);
            if (onAdd)
                onAdd(*building);
        }
    }

    void BaseBuildings::Destroy(const Ref<Building>& building)
    {
        const auto destroyed = building; // the caller's may lie in the list
        std::erase(Buildings, destroyed);
        if (!owners_.empty())
            GetPlayerBuildings(destroyed->GetOwner())->RemoveBuilding(destroyed, false);
    }

    void BaseBuildings::AddPlate(int x, float y, int z)
    {
        // The plate has no owner and goes to Walls, so GetWall finds it while the GetBuildings
        // queries and the views do not.
        auto plate = MakeRef<Building>();
        plate->Id = EBuilding::EcoPlate;
        plate->X = x;
        plate->Y = y;
        plate->Z = z;
        Walls.push_back(plate);
    }
}
