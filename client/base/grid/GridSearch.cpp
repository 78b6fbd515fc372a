// Where the grid has room, and what lies above and below it.

#include "client/base/grid/GlobalGridController.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraPlant.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/Footprint.h"
#include "platform/navigation/Navigation.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Client
{
    namespace
    {
        GridCell* CellAt(int x, int z)
        {
            return GlobalGridController::GetCell(static_cast<float>(x), static_cast<float>(z));
        }

        bool HasTactic(const GridCell& cell)
        {
            const auto* terra = cell.Terra();
            return terra && terra->Data->ITCL();
        }

        std::array<Vector3, 4> Around(Vector3 p, float radius)
        {
            // A cross of four points along the axes. The centre itself is not among them, so the
            // tests built on it say nothing about that point.
            return {p + Vector3::Right * radius, p - Vector3::Right * radius, p + Vector3::Forward * radius,
                    p - Vector3::Forward * radius};
        }
    }

    bool GlobalGridController::IsCanBuild(const GridCell* cell)
    {
        // A missing cell counts as one that cannot be built on, which lets the tests below take
        // the result of a lookup unchecked.
        return cell && cell->CanBuild();
    }

    bool GlobalGridController::IsCanBuild(int x, int z, const std::string& owner, GridCell*& cell)
    {
        // The cell is handed out even when the answer is false, so callers may use it only after a
        // true.
        cell = CellAt(x, z);
        if (!IsCanBuild(cell))
            return false;
        const auto* terra = cell->Terra();
        // Land without a terra matches only an empty owner.
        return terra ? terra->Data->Owner == owner : owner.empty();
    }

    bool GlobalGridController::IsFreeCell(const GridCell* cell)
    {
        // Stricter than IsCanBuild: a cell that holds a reward can be built on, yet does not count
        // as free.
        return IsCanBuild(cell) && !cell->Reward;
    }

    bool GlobalGridController::IsCanTrigger(const GridCell* cell)
    {
        return IsCanBuild(cell) && !cell->Plate;
    }

    // In force: CanBuild, also under a roof.
    bool GlobalGridController::IsCanBuildOnTerra(const GridCell* cell)
    {
        return IsCanBuild(cell) && !IsInPodvalAny(cell->Center, GridStepHalf);
    }

    bool GlobalGridController::CanBuild(int buildingSize, const GridCell* cell, bool tactic)
    {
        // A null cell has to leave here, because its centre is read below.
        if (buildingSize == 1 || !cell)
            return IsCanBuild(cell);
        // The callback answers true for a part that spoils the place, and the walk reports whether
        // that happened, hence the negation. IsCanBuild stands first because it also keeps a
        // missing part from being dereferenced.
        return !ForAllBuildCells(cell->Center, buildingSize,
                                 [&](int x, int z)
                                 {
                                     const auto* part = CellAt(x, z);
                                     return !IsCanBuild(part) || (tactic && HasTactic(*part));
                                 });
    }

    // ---- lists of cells ----

    GlobalGridController::Cells GlobalGridController::GetFreeCells(const RectInt& rect)
    {
        Cells cells;
        for (int x = rect.X + GridStepHalf; x < rect.Right(); x += GridStep)
            for (int z = rect.Y + GridStepHalf; z < rect.Top(); z += GridStep)
                if (auto* cell = CellAt(x, z); IsFreeCell(cell))
                    cells.push_back(cell);
        return cells;
    }

    GlobalGridController::Cells GlobalGridController::GetCellsForBuilding(const RectInt& rect, int buildingSize)
    {
        // The cell in the middle must be free of a reward, while the other parts of a larger
        // building may hold one, as CanBuild does not look at rewards.
        auto cells = GetFreeCells(rect);
        std::erase_if(cells, [&](const auto* cell) { return !CanBuild(buildingSize, cell, false); });
        return cells;
    }

    GlobalGridController::Cells GlobalGridController::GetCellsForBuilding(Vector3 centre, int radius, int buildingSize)
    {
        return GetCellsForBuilding(ClientPositionExt::ToRectInt(centre, radius), buildingSize);
    }

    void GlobalGridController::RemoveNotFreeCells(Cells& cells)
    {
        std::erase_if(cells, std::not_fn(&IsFreeCell));
    }

    GlobalGridController::Cells GlobalGridController::GetAllCells(Vector3 centre, int size, const CellTest& filter)
    {
        Cells cells;
        ForAllBuildCells(centre, size,
                         [&](int x, int z)
                         {
                             // An empty filter lets every existing cell through. The callback
                             // returns false throughout, so that the walk does not stop at the
                             // first match.
                             if (auto* cell = CellAt(x, z); cell && (!filter || filter(cell)))
                                 cells.push_back(cell);
                             return false;
                         });
        return cells;
    }

    GlobalGridController::Cells GlobalGridController::GetPerimeter(const Building& building)
    {
        const Footprint area(building);
        Cells cells;
        // Two sides are taken along x, then two along z. Corners are left out, since both loops
        // keep to the span of the footprint: 3 by 3 cells give 12 neighbours. Lookups go in
        // unchecked, so callers must be ready for null entries.
        for (int x = area.MinX; x <= area.MaxX; x += GridStep)
            cells.insert(cells.end(), {CellAt(x, area.MinZ - GridStep), CellAt(x, area.MaxZ + GridStep)});
        for (int z = area.MinZ; z <= area.MaxZ; z += GridStep)
            cells.insert(cells.end(), {CellAt(area.MinX - GridStep, z), CellAt(area.MaxX + GridStep, z)});
        return cells;
    }

    // ---- the nearest one ----

    GridCell* GlobalGridController::GetNearestCellForBuildingGenerator(const Building& building)
    {
        GridCell* found = nullptr;
        const bool isFound =
            ForAllBuildCells(ServerComponentsExt::GetPosition(building), building.GetSize() + 2,
                             [&](int x, int z)
                             {
                                 found = CellAt(x, z);
                                 // Cells on the diagonals of the building are refused: an offset
                                 // of 2 and 2 fails, one of 2 and 0 passes.
                                 return std::abs(building.X - x) != std::abs(building.Z - z) && IsCanBuild(found);
                             });
        // The variable is overwritten at every visited cell, so after a walk without success it
        // holds the last one tried and must not be returned.
        return isFound ? found : nullptr;
    }

    GridCell* GlobalGridController::GetNearestCellForBuilding(const TerraPos& pos, int maxRadius)
    {
        auto* cell = GetCell(pos);
        // A radius below 1 returns the cell at the position even if it cannot be built on.
        // Otherwise the search widens from one grid step outwards.
        return maxRadius < 1 || IsCanBuild(cell) ? cell : GetNearestCellForBuilding(pos, maxRadius, GridStep, 1);
    }

    GridCell* GlobalGridController::GetNearestCellForBuilding(const Building& building, int maxRadius)
    {
        return GetNearestCellForBuilding(building.GetTerraPos(), maxRadius);
    }

    GridCell* GlobalGridController::GetNearestCellForBuilding(const TerraPos& pos, int maxRadius, int r, int step)
    {
        const auto* terra = ServerComponentsExt::GetTerra(pos);
        if (!terra)
            return nullptr;

        GridCell* cell = nullptr;
        // Each trial writes into the shared cell, and the first success ends the search, so what
        // is returned below is the cell that fitted. It must belong to the owner of the terra at
        // the starting position.
        const auto fits = [&](int x, int z) { return IsCanBuild(x, z, terra->Data->Owner, cell); };
        // The lower bound of 1 keeps the stride above zero, without which the loops would not
        // advance.
        const int stride = GridStep * std::max(step, 1);
        for (int x = pos.x - r; x < pos.x + r; x += stride)
            if (fits(x, pos.z - r) || fits(x, pos.z + r))
                return cell;
        for (int z = pos.z - r + stride; z < pos.z + r - stride; z += stride)
            if (fits(pos.x - r, z) || fits(pos.x + r, z))
                return cell;
        // With a stride of 2 and a largest radius of 6 the calls use 2, 4 and 6. After the last
        // one the starting cell is returned, so a result does not prove that it can be built on.
        return r < maxRadius ? GetNearestCellForBuilding(pos, maxRadius, r + stride, 1) : GetCell(pos);
    }

    // ---- roofs and ways ----

    bool GlobalGridController::IsInPodval(Vector3 p)
    {
        constexpr float lookFrom = 20, lowestRoof = 2;
        // Ground no more than 2 above the point is taken as the land itself, which spares the cast
        // below.
        if (SceneComponentsExt::GetPositionOnTerra(p, lookFrom).Y <= p.Y + lowestRoof)
            return false;
        std::vector<Hit> roofs;
        // The ray starts 20 above and is 18 long, so it ends 2 above the point and does not meet
        // the ground he stands on.
        Physics::CastAll({p + Vector3::Up * lookFrom, -Vector3::Up}, roofs,
                         {.Length = lookFrom - lowestRoof, .Layers = static_cast<LayerMask>(Layers::TerraMask)});
        const auto isPlant = [](const Hit& hit) { return hit.GetObject().GetComponent<TerraPlant>() != nullptr; };
        // The test for an empty list is needed because all_of is true for one. Higher ground that
        // the ray did not meet still counts as a roof.
        return roofs.empty() || !std::ranges::all_of(roofs, isPlant); // who stands under a plant is on the land
    }

    bool GlobalGridController::IsInPodval(Vector3 p, float radius)
    {
        // Here all four points must lie under a roof. IsInPodvalAny is content with one, so it
        // finds the edge of a roof as well.
        return std::ranges::all_of(Around(p, radius), [](Vector3 point) { return IsInPodval(point); });
    }

    bool GlobalGridController::IsInPodvalAny(Vector3 p, float radius)
    {
        return std::ranges::any_of(Around(p, radius), [](Vector3 point) { return IsInPodval(point); });
    }

    Vector3 GlobalGridController::GetNavMeshHit(Vector3 pos, float radius)
    {
        // Where no navmesh is near, the position comes back unchanged, and the caller cannot tell
        // this from a hit. Use the overload with a bool result where that matters.
        return Navigation::Nearest(pos, radius).value_or(pos);
    }

    bool GlobalGridController::GetNavMeshHit(Vector3 pos, Vector3& onNavmeshPos, float radius)
    {
        const auto hit = Navigation::Nearest(pos, radius);
        // After a miss the point is a default vector, not the one asked for, so check the result
        // before using it.
        onNavmeshPos = hit.value_or(Vector3());
        return hit.has_value();
    }

    bool GlobalGridController::IsNavMeshHit(Vector3 pos, float radius)
    {
        return Navigation::Nearest(pos, radius).has_value();
    }

    bool GlobalGridController::CheckArea(float sx, float ex, float sz, float ez, float step, float y)
    {
        // Both ends are included: from 0 to 2 with a step of 1 there are 3 by 3 points. The step
        // must be above zero, and the height is the same for all of them.
        for (float x = sx; x <= ex; x += step)
            for (float z = sz; z <= ez; z += step)
                if (!IsNavMeshHit({x, y, z}, CheckAreaRadius))
                    return false;
        return true;
    }

    bool GlobalGridController::CheckArea(Vector3 centre, float radius, float step)
    {
        return CheckArea(centre.X - radius, centre.X + radius, centre.Z - radius, centre.Z + radius, step, centre.Y);
    }

    bool GlobalGridController::CheckArea(Vector3 centre, float radius)
    {
        // Without a step only the four outer points are tested, which is quicker but does not see
        // a gap between them.
        return std::ranges::all_of(Around(centre, radius),
                                   [](Vector3 point) { return IsNavMeshHit(point, CheckAreaRadius); });
    }
}
