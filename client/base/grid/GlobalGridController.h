#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "client/base/grid/GridCell.h"
#include "client/core/Statics.h"
#include "platform/maths/Rect.h"
#include "platform/time/Routine.h"

namespace Trelvane::Common
{
    enum class EBuff : int;

    struct BaseMap;
    struct TerraPos;
}

namespace Trelvane::Client
{
    // The grid on which buildings stand, over the whole map. Centres of cells lie on even coordinates. A cell is made
    // when it is first probed, built on or rewarded; until then, and off the map, it is nullptr.
    struct GlobalGridController
    {
        using Cells = std::vector<GridCell*>;
        using CellTest = std::function<bool(const GridCell*)>;
        using ForAllCells = std::function<bool(int x, int z)>; // true ends the walk

        static constexpr int GridStep = 2, GridStepHalf = 1;
        static constexpr float DX = 31, DZ = 31; // from the first terra's middle to the grid's corner
        static constexpr float CheckAreaRadius = 0.25F;
        static constexpr int addX = 15, addZ = 15; // columns and rows beyond the map
        static constexpr std::array<Vector3, 4> Sides{{{0, 0, 1}, {0, 0, -1}, {-1, 0, 0}, {1, 0, 0}}};

        static inline int Width = 0, Height = 0; // of the map, in cells
        static inline bool _active = false;      // building mode: the points are shown
        static inline bool ShowDebug = false;
        static inline std::vector<float> BuildNavmeshLayers{6.2F, 3.1F, 0, -5}; // heights at which ground is looked for

        static void Init(const BaseMap& map);
        static void Init(int width, int height); // in world units

        // ---- cells ----

        static GridCell* GetCell(float x, float z);
        static GridCell* GetCell(Vector3 pos) { return GetCell(pos.X, pos.Z); }
        static GridCell* GetCell(const TerraPos& pos);
        static GridCell* GetCell(const Building& building);
        static GridCell* SetCell(Vector3 pos); // a new one in place of the old
        static GridCell* GetSetCell(Vector3 pos);
        static Vector3 RoundToCell(Vector3 p);

        // Looks for walkable ground at the cell; none is made where there is no ground.
        static GridCell* SetGridPoint(float x, float z);
        static GridCell* SetGridPoint(Vector3 p) { return SetGridPoint(p.X, p.Z); }
        static bool SetShowGridPoint(float x, float z);
        static bool SetShowGridPoint(Vector3 p) { return SetShowGridPoint(p.X, p.Z); }

        // A building covers size × size cells; an even size reaches further towards +x and +z.
        static bool ForAllBuildCells(Vector3 centre, int size, const ForAllCells& action);
        static bool ForAllBuildCells(const Building& building, const ForAllCells& action);
        static bool IsAnyBuildCells(const Building& building, const CellTest& test); // each is probed anew

        static void SetBuild(const Ref<Building>& building);
        static void RemoveBuild(const Building& building);

        static void SetEnergyAroundGenerator(const Building& building);
        static void SetEnergyFromGenerators(GridCell& cell);

        static void ShowRewards(const Ref<TerraReward>& reward);
        static std::vector<EBuff> GetBuffsFromTerra(const Building& building); // one for each rewarded cell

        // ---- where there is room (GridSearch.cpp) ----

        static bool IsCanBuild(const GridCell* cell);
        static bool IsCanBuild(int x, int z, const std::string& owner, GridCell*& cell); // and its terra is his
        static bool IsFreeCell(const GridCell* cell);                                    // and without a reward
        static bool IsCanTrigger(const GridCell* cell);                                  // and without a plate
        static bool IsCanBuildOnTerra(const GridCell* cell);                             // and under the open sky
        static bool CanBuild(int buildingSize, const GridCell* cell, bool tactic);

        static Cells GetFreeCells(const RectInt& rect);
        static Cells GetCellsForBuilding(const RectInt& rect, int buildingSize);
        static Cells GetCellsForBuilding(Vector3 centre, int radius, int buildingSize);
        static void RemoveNotFreeCells(Cells& cells);
        static Cells GetAllCells(Vector3 centre, int size, const CellTest& filter = nullptr);
        static Cells GetPerimeter(const Building& building); // with nullptr where there is no cell
        static GridCell* GetNearestCellForBuildingGenerator(const Building& building);

        // When no ring has room these answer the cell at the place itself, whatever it is like.
        static GridCell* GetNearestCellForBuilding(const TerraPos& pos, int maxRadius);
        static GridCell* GetNearestCellForBuilding(const Building& building, int maxRadius);
        static GridCell* GetNearestCellForBuilding(const TerraPos& pos, int maxRadius, int r, int step);

        // Under a roof: the point, all four points around it, any of them.
        static bool IsInPodval(Vector3 p);
        static bool IsInPodval(Vector3 p, float radius);
        static bool IsInPodvalAny(Vector3 p, float radius);

        static Vector3 GetNavMeshHit(Vector3 pos, float radius); // pos itself when no mesh is so near
        static bool GetNavMeshHit(Vector3 pos, Vector3& onNavmeshPos, float radius);
        static bool IsNavMeshHit(Vector3 pos, float radius);
        static bool CheckArea(float sx, float ex, float sz, float ez, float step, float y);
        static bool CheckArea(Vector3 centre, float radius, float step);
        static bool CheckArea(Vector3 centre, float radius);

        // ---- what the player sees of it (GridDisplay.cpp) ----

        static void SetActive(bool show);
        static void ShowGridPoint(GridCell* cell);
        static void ShowGridPoints(bool show);
        static void ShowGridPoints(const Cells& cells);
        static void ResetGridPoints(bool show);

        // These probe every place anew. Without `active` the mode stays as it is.
        static void ShowGridPoints(const RectInt& rect, std::optional<bool> active);
        static void ShowGridPoints(int radius, std::optional<bool> active); // around the hero
        static void ShowGridPoints(Vector3 position, int radius, std::optional<bool> active);
        static void ShowGridPoints(const Transform& terra, std::optional<bool> active);
        static void ShowGridPoints(const TerraDataBehaviour& terra, std::optional<bool> active);
        static Routine ShowGridPointsOnMyTerras(bool show, bool tacticBlock);

        static std::string CellsToStr();
        static void DebugShowRewardPoints() {}

    private:
        static Ref<GridCell>* PlaceOf(float x, float z);
        static void ShowRewardEffect(GridCell& cell);
        static void ShowHideBuildCube(GridCell& cell);
        static void ShowBuildCube(GridCell& cell);
        static void HiheBuildCube(GridCell& cell);

        static inline std::vector<Ref<GridCell>> _cells; // column after column
        static inline const Statics resets_{Statics::EScope::Map, _cells, Width, Height, _active, BuildNavmeshLayers};
    };
}
