/*
 * Keeps the running state of one map cell and declares the work done on it, from enemies and
 * rewards to capture and borders. The rewards and triggers sit in Data, while FreeCellsCache and
 * flagPositions_ hold cells looked up in the global grid. Data has to be set before the reward
 * methods run, since they read it without a test. Those methods lean on each other: InitTerraGrid
 * refreshes the free cells, generates rewards where no positions exist and shows them, and
 * GetRewards starts it on demand.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "client/terrain/terra/TerraState.h"
#include "client/terrain/terra/TerraTag.h"
#include "client/toolkit/looks/EEnviroment.h"
#include "platform/maths/Color.h"
#include "platform/maths/Rect.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EFraction : int;
    enum class EMob : int;
    enum class ETerraObject : int;
    enum class ETerraReward : int;
    struct Building;
    struct EnemyGroup;
    struct MobType;
    struct TerraBoss;
    struct TerraReward;
    struct TerraRewards;
    struct TerrainDataDescription;
}

namespace Trelvane::Platform
{
    class Decal;
    class MeshRenderer;
}

namespace Trelvane::Client
{
    struct GridCell;
    struct SpawPointController;
    struct TerraBuildingProfile;

    // A cell of the location map in the scene. Its gray model is the look of foreign land, its full one that of
    // land that was taken or broken into.
    struct TerraDataBehaviour final : Component
    {
        using Cells = std::vector<Link<GridCell>>;
        using Markers = std::vector<Ref<TerraReward>>;
        using Mobs = std::vector<Ref<const MobType>>;

        static constexpr Color PlayerColor{1, 0.75F, 0.75F, 1}; // of borders
        static constexpr Color NoColor{1, 0, 0, 1};
        static constexpr int EnemyCount = 3;
        static constexpr float FlagSeconds = 180; // in which a cleared terra can be taken

        // Its Rewards field is where the reward methods store and look up the generated set, so
        // replacing Data also replaces the rewards.
        Ref<TerrainDataDescription> Data;
        Link<Object> Plants; // of the gray model
        Link<Object> GrayTerra;
        Link<Object> ColorTerra;
        Ref<TerraBoss> Boss;
        // A plain pointer, which neither keeps the group alive nor notices its end. The type needs
        // its namespace because the member has the same name and hides it inside the struct.
        const Common::EnemyGroup* EnemyGroup = nullptr;
        std::vector<Link<TerraBuildingProfile>> TerraBuildings;
        // An entry can be empty, so the loops over the list test each link before asking for its
        // tag or position.
        std::vector<Link<TerraTag>> TerraTags;
        std::vector<std::string> TerraIdTags; // the parts of its name
        ETerraParams State = ETerraParams::None;
        int TL = 0; // force of its enemies
        bool IsLoaded = false;
        bool IsInDestroyList = false;
        float TimeForRestore = 60; // seconds between two steps in which enemies come back
        float NextMusor = 0;
        // Refilled as a whole by GetFreeCells. While rewards are generated it shrinks, because
        // cells that have been taken since the refill are erased from it before each draw.
        Cells FreeCellsCache;

        // Which pieces of the owner's border it draws; the map decides that.
        bool InnerLeftTop = false, InnerLeftBottom = false, InnerRightTop = false, InnerRightBottom = false;
        bool OuterLeftTop = false, OuterLeftBottom = false, OuterRightTop = false, OuterRightBottom = false;
        bool WallLeft = false, WallTop = false, WallRight = false, WallBottom = false;
        bool AllowedLeftTop = false, AllowedLeftBottom = false, AllowedRightTop = false, AllowedRightBottom = false;
        Required<Object> BordersRoot;
        Required<Decal> LeftBorder, RightBorder, TopBorder, BottomBorder;
        Required<Decal> InnerLeftTopCorner, InnerLeftBottomCorner, InnerRightTopCorner, InnerRightBottomCorner;
        Required<Decal> OuterLeftTopCorner, OuterLeftBottomCorner, OuterRightTopCorner, OuterRightBottomCorner;

        FIELDS_AFTER(Component, IsInDestroyList, TimeForRestore, BordersRoot, LeftBorder, RightBorder, TopBorder,
                     BottomBorder, InnerLeftTopCorner, InnerLeftBottomCorner, InnerRightTopCorner,
                     InnerRightBottomCorner, OuterLeftTopCorner, OuterLeftBottomCorner, OuterRightTopCorner,
                     OuterRightBottomCorner)

        TerraDataBehaviour();

        void SetName(const std::string& name);
        void DestroyWithSpawnPoint();
        std::string ToString() const;

        // ---- markers of the model ----

        void AddTagsAndBuilds(Object& model);
        void AddTags(const std::vector<TerraTag*>& tags);
        void AddTerraBuilds(const std::vector<TerraBuildingProfile*>& builds);
        TerraTag* GetTerraTag(ETerraTag tag) const;
        TerraTag* PeekTerraTag(ETerraTag tag); // each one once

        // ---- enemies ----

        void SetEnemyGroup(); // by the owner
        void SetEnemyGroup(const Common::EnemyGroup* group);
        const Mobs& Enemies();
        const Mobs& InitEnemyGroup();
        SpawPointController* SpawnPoint();           // made on first use
        SpawPointController* MadeSpawnPoint() const; // nullptr before that
        bool HasEnemies();
        EFraction GetFraction() const;
        void InitForce();
        int GetForce() const;

        // ---- what stands on it ----

        void ShowDecales(bool show);
        std::vector<MeshRenderer*> GetDestroyes() const;
        std::vector<MeshRenderer*> GetDestroyes(ETerraObject type) const;
        static std::vector<MeshRenderer*> GetDestroyes(const Object& top);
        static std::vector<MeshRenderer*> GetHarveCubes(const Object& top);
        static std::vector<Object*> GetCubes(Object& root);
        void RemoveCubes();
        bool HasStartCapsule() const;
        Ref<Building> GetTacticalBuilding() const;
        void SpawnMusor();
        static void SpawnMusor(Vector3 point);
        static void CreateBoxSilver(Vector3 pos, EEnviroment box, float time, EMob mob);

        // ---- places ----

        RectInt GetRectInt(int radius) const;
        Rect GetRect() const;
        bool IsPointInTerra(Vector3 point) const;
        float GetTerraLevelY() const;
        Vector3 GetRandomPointForMob() const;
        Vector3 GetRandomPointForMob(Vector3 targetMovePoint) const; // from where a path leads there
        static Vector3 GetRandomPointForMob(Vector3 pos, float dx, float dz);

        // ---- rewards and places for flags (TerraGrid.cpp) ----

        void InitTerraGrid();
        // Searches the grid anew on each call. The reference leads to FreeCellsCache, so the next
        // call changes what an earlier caller still holds.
        const Cells& GetFreeCells();
        // Call GetFreeCells first and go on only if it found something: the last resort for a flag
        // picks from FreeCellsCache without testing it for emptiness.
        void GenerateRewards();
        // Only builds the markers; the caller has to show them before their cells count as taken.
        Markers GenerateFlagPositions(int flagRadius, int size) const;
        // Shows each marker as it makes it, unlike GenerateFlagPositions. The list is shorter than
        // count when the rectangle runs out of free cells.
        static Markers GenerateRewardsRandom(const RectInt& rect, ETerraReward reward, int count);
        // Removes the cells it uses from the caller's list, as AddFaults does, so passing one list
        // to both keeps them off each other's cells.
        static void AddStorages(Cells& cells, int count);
        static void AddFaults(Cells& cells, int count);
        // Not a plain getter: the first call may generate the rewards, mark cells in the grid and
        // create storages and faults.
        Ref<TerraRewards> GetRewards();
        bool IsRewardsInit() const;
        const Cells& FlagPositions();
        // Asks the grid about each flag cell at every call, so the answer can change although the
        // cells themselves are cached.
        bool HasFlagPositions();
        Cells GetRewardsFromGroung() const;
        void ShowRewards();
        void ShowRewardsInfoTest() const;
        Vector3 GetMahpellaPosition() const; // zero without one

        // ---- it changes hands (TerraCapture.cpp) ----

        bool CheckTerraForCapturedAfterBattle();
        void CaptureFlag(const Transform& flagPoint);
        static bool IsTerraLimit();
        void OnCaptureTerra(bool needEnable);
        void EnableTerra();
        void DestroyGrayTerraDown();
        void HidePlants();
        void DestroyRandom(float coef);
        void RestoreNotCapturedTerra();
        void RemoveBuildings();

        // ---- borders (TerraBorders.cpp) ----

        void BordersSwitchOffAll();
        void BordersSetWallsAndCorner();
        void SetBorderColor();
        Color GetColor() const;

        void OnEnable() override;
        void OnFrame() override;

    private:
        void AddFlagMarker(const TerraTag& marker);

        Link<SpawPointController> spawnPoint_;
        Mobs enemies_;
        // Empty means that no flag cell has been found yet, and FlagPositions then searches again.
        // Once filled, it is not brought up to date by that method if Data->Rewards changes.
        Cells flagPositions_;
        float lastRestoreTime_ = 0;
        float uncapturingTime_ = 0; // when a cleared terra gets enemies again
    };
}
