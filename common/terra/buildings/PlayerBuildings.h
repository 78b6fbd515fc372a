#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/positions/MapPos.h"
#include "common/terra/positions/TerraPos.h"

namespace Trelvane::Common
{
    struct Building;
    struct DestroyRequest;
    struct Location;
    struct PlayerBuildingsDebug;
    struct Research;

    // One owner's buildings on a location map: by kind and as a list, each in the order of their coming.
    struct PlayerBuildings
    {
        using List = std::vector<Ref<Building>>;

        std::string OwnerId;
        Ref<Building> Landing; // his landing capsule, of which there is one at most
        OrderedMap<EBuilding, List> Buildings;
        List BuildingsList;

        PlayerBuildings() = default;
        PlayerBuildings(const std::string& owner, List buildings);

        // ---- changes ----

        // The building becomes this owner's; a new landing capsule replaces the old one.
        void AddBuilding(const Ref<Building>& building);

        // By coordinates: whether exactly one building of that kind stood there.
        bool RemoveBuilding(const Ref<Building>& building, bool byCoordinates);
        bool UpdateBuildingByCoordinates(const Building& building);
        void FinishUpgrade(const Building& building, const Research& research);

        // ---- queries ----

        // The kind's own list, empty when he never had one.
        const List& GetAllBuildingsOfType(EBuilding type) const;
        const List& GetActiveBuildingsOfType(EBuilding type) const { return GetAllBuildingsOfType(type); }
        List GetActiveBuildingsOfType(EBuilding type, const MapPos& terra, int radiusInTerras) const;
        List GetActiveBuildingsOfType(EBuilding type, const MapPos& terra) const;
        List GetAllBuildingsOfTypeAndLevel(EBuilding type, int form) const;
        List GetAllBuildingsOfTypeAndLevel(const Building& building) const;
        int GetAllBuildingsOfTypeCount(EBuilding type) const;

        List GetCapsules() const;
        int GetCapsulesCount() const;
        List GetTactics() const;
        Ref<Building> GetBuilding(const TerraPos& pos) const;
        Ref<Building> GetBuildingXZ(const TerraPos& pos) const;
        List GetBuildingsFromTerra(const MapPos& terra, bool remove);
        int GetCount(const MapPos& terra) const; // without walls
        int CountCP() const;
        int CountAll() const { return static_cast<int>(BuildingsList.size()); }

        int GetUsedLimitForTerra(const MapPos& terra) const;
        int GetLimitForTerra(const Location& location, const MapPos& terra) const;

        // ---- tactic capsules ----

        // How many units each outpost or plant holds beyond those in the landing capsule, with `add` more of them.
        int GetAlliesInOutpost(int allAllies, int add) const;
        int GetDronesInZavod(int allDrones, int add) const;

        int OutpostAdditionAllyLimit() const;
        int OutpostCreateDefenders(const MapPos& terra) const;
        float OutpostDecreaseTerraCP(const MapPos& terra) const;

        // The radar with the most energy that works in its usual way.
        Ref<Building> GetRadarForDestroyCube() const;
        int RadarGoldCost(const DestroyRequest& dest) const;
        int RadarSpellTime(bool isAlternative) const; // seconds
        Ref<Building> RadarInRadius(bool isAlternative) const;

        float HarvesterSpellTime() const; // seconds
        Ref<Building> HarvesterInRadius(const MapPos& terra, bool isAlternative) const;

        int ZavodAdditionDronLimit() const;
        float ZavodSpellTime() const; // seconds
        int ZavodAbilitiesCount() const;
        bool ZavodTerraIsNotDestructable(const MapPos& terra) const;

        // Percents by cell. The effect is not in the game: always empty.
        static OrderedMap<std::string, float> GetEffectFlags(const List& flags);

        // ---- texts ----

        PlayerBuildingsDebug GetDebug() const;
        std::string ToString() const;
        std::string ToDebugString() const;
        std::string DebugStringCapsules(const MapPos& pos) const;

    private:
        int GetInTactical(EBuilding type, int all, int inLanding, int add) const;
        List Join(bool (*isWanted)(EBuilding)) const; // kind after kind; all without a test
        std::string DebugStringCapsulesCount(EBuilding type) const;
        std::string DebugStringCapsulesEnergy(EBuilding type) const;
    };

    // A snapshot for the developer's views.
    struct PlayerBuildingsDebug
    {
        std::string OwnerId;
        Ref<Building> Landing;
        std::vector<Ref<Building>> Buildings; // kind after kind

        FIELDS(OwnerId, Landing, Buildings)
    };
}
