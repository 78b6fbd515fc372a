#pragma once

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "common/terra/ELocation.h"
#include "common/terra/positions/MapPos.h"
#include "common/timers/FrameSkiper.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;
    struct BaseTerra;
    struct BossComand;
    struct TerrainDataDescription;
}

namespace Trelvane::Client
{
    enum class ETerraTag : int;
    class EdgePieces;
    struct TerraDataBehaviour;

    // Builds the scene of the location map and keeps it as the server says. Lists of terras go column by column.
    struct GlobalMapGenerator2 : Component
    {
        // Which models the terras get; all but Gray are for developers.
        enum class ETestLoad
        {
            FromJson,
            Captured,
            Uncaptured,
            Terra1k,
            Terra2k,
            FullTest,
            Gray,
            Color
        };

        using Terras = std::vector<TerraDataBehaviour*>;
        using TerraAction = std::function<void(TerraDataBehaviour&)>;
        using Neighbourhood = std::array<MapPos, 9>;

        static inline Link<GlobalMapGenerator2> I;
        static inline Ref<BaseTerra> Model; // the last map that arrived; it outlives the scene
        static inline ETestLoad LoadType = ETestLoad::Gray;
        static inline bool _isTest = false; // a bare scene: models only, no game

        Required<TerraDataBehaviour> TerraBasePrefab;
        Required<Object> TerraRoot;
        Required<Object> HollowRoot;
        Required<Object> TriggerRoot;
        bool GenerateOnAwake = false;

        std::vector<std::vector<Link<TerraDataBehaviour>>> Maps; // by x and y
        ELocation MapType = ELocation::None;                     // the last one asked for
        bool IsWork = true;                                      // still building
        bool IsHideAllAroundBunker = false;

        FIELDS_AFTER(Component, TerraBasePrefab, TerraRoot, HollowRoot, TriggerRoot, GenerateOnAwake)

        // ---- a map arrives ----

        void GenerateOrLoadGlobalMap(); // the player's own
        void GenerateOrLoadGlobalMap(ELocation mapType, const std::string& id);
        static void OnLoad(const Ref<BaseTerra>& save);
        static void OnMapNotLoad(); // back to the lobby
        void OnLoad();              // builds the scene of Model
        void InitPlayerPosition();  // lands the main capsule on a new map
        void Save(bool map, bool building, bool init);
        void SaveGeneration() { Save(true, true, true); }

        // ---- terras load around the hero ----

        bool SetPlayerPosition(const MapPos& pos); // false outside the map
        Routine LoadNearbyTerrains(MapPos centre, float wait, bool init);
        bool LoadTera(const MapPos& cell); // whether it had to be loaded
        void LoadAllTerrains();
        Routine LoadAllTerrainsCoroutine();

        // ---- the server changes the map (GlobalMapChanges.cpp) ----

        void OnLoad(const Ref<TerrainDataDescription>& tdd);
        void CatchUp(const BaseTerra& stored); // with what it has done without being heard
        void ChangeBoss(const BossComand& command);
        void SetEnemies();
        void UpdateTerraForce();
        void UpdateTerraForce(float delay);
        void TryUpdateTerraForce();
        void RefreshBordres();
        void CheckCornersAndWalls(int x, int y);
        static void SetTacticalBuilding(Vector3 pos, EBuilding type);
        static void RemoveTacticalBuilding(Vector3 from, EBuilding type);
        static void MoveTacticalBuilding(Vector3 from, Vector3 to, EBuilding type);

        // ---- lookups; nullptr outside the map (GlobalMapLookups.cpp) ----

        TerraDataBehaviour* GetTerraByCooOrNull(int x, int y) const;
        Terras GetMapsList() const;
        void ForAllTerras(const TerraAction& action) const;
        void ForAllTerras(std::string_view owner, const TerraAction& action) const;
        Terras GetTerrasNearCoords(int x, int y) const;
        Terras GetTerrasBordersCoords(int x, int y) const;
        std::array<TerraDataBehaviour*, 9> GetTerras(const Neighbourhood& coordSet) const;
        std::array<bool, 9> GetCapturedTerras(const Neighbourhood& coordSet, std::string_view owner) const;
        Terras GetPlayerTerras() const;
        Terras GetPlayerTerras(std::string_view id) const;
        static bool IsNearPlayer(const MapPos& pos);
        static bool IsNearPlayer(Vector3 point);
        // Despite its name, the one farthest from the landing capsule.
        TerraDataBehaviour* GetNearestTerraWithTag(ETerraTag place, std::string_view owner) const;

        // ---- the edges of the land, and terras that fall off it (GlobalMapCollapse.cpp) ----

        void CreateHollows();
        void ClearHollowMap();
        Routine StartDestroyTerra(Link<TerraDataBehaviour> terra);
        bool DestroyTerra(TerraDataBehaviour& terra, bool destroy);
        bool DestroyTerraInMap(int x, int y, bool destroy);

        // ---- looks ----

        void HideAllTerrasAround(bool hide);
        void TryShowBunker();
        void SetRandomMaterials(bool random);
        void PreGOCombiner();
        static void AddToNavmesh(Object& map);

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;
        void OnDestroy() override;

    private:
        void RunWhileHidden(Routine routine); // goes on while a menu has switched the world off
        void InitGenMap();
        void ClearMap();
        void InstantiateLoadedMap();
        void InstantiateTutorialLoadedMap(const Transform& chapter);
        void InitTutorialTerra(Object& piece);
        void OnGlobalMapInstantFinished();
        Routine LoadNearbyTerrainsFirst();
        Routine AfterInit();

        Ref<EdgePieces> edges_; // none until the land has its edges
        std::vector<RoutineLink> routines_;
        FrameSkiper tick_;
        int force_ = 1; // as the terras have it
    };
}
