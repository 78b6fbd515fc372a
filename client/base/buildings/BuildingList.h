#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;
    enum class EBuildingComand : int;
    enum class EPicType : int;

    struct BaseBuildings;
    struct BaseTerra;
    struct Building;
    struct MapPos;
    struct Player;
    struct PlayerBuildings;
    struct Research;
    struct ResearchLine;
    struct TerraPos;
}

namespace Trelvane::Platform
{
    class Transform;
}

namespace Trelvane::Client
{
    enum class EBuildingAction : int;
    enum class ETerraTag : int;

    // The buildings and walls of the loaded map, kept as the server says.
    struct BuildingList
    {
        using List = std::vector<Ref<Building>>;

        static BuildingList& I();

        BaseBuildings* Model = nullptr; // a part of the loaded map; none without one

        void Load(BaseBuildings& save);
        void Load(const Ref<Building>& b);
        void ShowGrass(const List& buildings);

        void OnChanges(const Ref<Building>& building, EBuildingComand command); // the server's event
        void OnChanges(const Ref<Building>& b, EBuildingAction action);         // tells everybody
        void CatchUp(const BaseBuildings& stored); // with the server, unheard events and all
        void OnLand(const Ref<Building>& building);
        void OnRemove(Ref<Building> building);
        void Destroy(const Ref<Building>& b); // asks the server
        void AddLanding(const Ref<Building>& b, const Player& owner);
        void CalcCP();

        // ---- walls ----

        void SetWalls(const List& walls);
        void RemoveWallsInAir(); // those that have lost both posts
        void RemoveWall(Ref<Building> b);
        bool HasWallStolb(const TerraPos& pos) const;

        // ---- terras that change hands ----

        void AddTerraBuildingsToPlayer(const std::string& newPlayerId, const MapPos& terraPosition);
        void RemoveTerraBuildingsFromPlayer(PlayerBuildings& buildings, const MapPos& terraPosition);
        void DestroyTerraBuildings(const MapPos& terraPosition, bool immidiate, bool saveCapsules);

        // Buildings that stand on the markers of a terra.
        void AddTerraBuildings();
        void AddTerraBuilding(ETerraTag place, EBuilding id);
        void AddTerraBuilding(EBuilding id, const Transform& tag);

        // ---- upgrades (BuildingUpgrades.cpp) ----

        void StartUpgrade(const Ref<Building>& building);
        void FinishUpgradeByCrystalls(const Ref<Building>& b);
        void InitResearchs(const Ref<ResearchLine>& line);
        void InitResearchs(const std::vector<Ref<ResearchLine>>& lines);
        void ContinueUpgrade(EBuilding type, int form, const Research& research, const Research& old);
        void FinishUpgrade(EBuilding type, int form, const Research& research);

        // ---- tactic buildings and amplifiers (BuildingIncome.cpp) ----

        int GetAlliesInOutpost(int add) const;
        int GetDronesInZavod(int add) const;
        void ShowCloseGoldButton(const Building& b, EPicType pic, int minGold);
        void ShowCloseGoldButtonAmplifier(const Building& b);
        bool RadarDestroyCube(const Ref<Building>& b); // false once its terra has no block left

    private:
        void Remove(const Ref<Building>& building, bool isReplaced);
        void OutpostChange(const Building& b);
        void ZavodChange(const Building& b);
        void RadarChange(const Ref<Building>& b, EBuildingAction action);
        void HarvesterChange(const Ref<Building>& b, EBuildingAction action);
        void AmplifierChange(const Ref<Building>& b, EBuildingAction action);

        Ref<BaseTerra> map_; // holds the model while a newer map is on its way
        bool isLoading_ = false;
    };
}
