/*
 * Keeps the building grid as one flat, shared array of slots, reached by turning a world position
 * into a column and a row. Init sizes the array and must come first; until then lookups find
 * nothing. Probing looks for navigable ground and makes or updates cells, while buildings, rewards
 * and energy are written into those cells and the changed points are redrawn. Energy is worked out
 * from neighbouring cells, so buildings must be entered before it is computed.
 */
#include "client/base/grid/GlobalGridController.h"

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/core/Statics.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/EBuildingAction.h"
#include "client/toolkit/Tags.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/terra/BaseMap.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/buildings/Footprint.h"
#include "platform/navigation/Navigation.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Client
{
    RESETS(Run, GlobalGridController::ShowDebug)

    namespace
    {
        using Grid = GlobalGridController;

        constexpr int TerraSide = 30;
        constexpr float ProbeReach = 0.15F;

        // Column 15 takes x from -1 up to just below 1, since (-1 + 31) / 2 is 15 and (1 + 31) / 2
        // is 16.
        int ColumnOf(float x)
        {
            return ToIntTruncated((x + Grid::DX) / Grid::GridStep);
        }

        // Rows run against z: z = 30 falls in row 0 and z = 0 in row 15.
        int RowOf(float z)
        {
            return ToIntTruncated((Grid::DZ - z) / Grid::GridStep);
        }

        Vector3 At(int x, float y, int z)
        {
            return {static_cast<float>(x), y, static_cast<float>(z)};
        }

        // Cubes and ice go by themselves when a plate is laid. Other rocks wait for drones, and a chest for its key.
        bool IsCovered(Vector3 plate)
        {
            constexpr Vector3 room{1, 2, 1};

            const auto stays = [](const Collider* thing)
            {
                const bool isRock = Tags::IsDestroy(*thing) && !Tags::IsCube(*thing) && !Tags::IsIce(*thing);
                return isRock || thing->GetObject().Tag == Tags::Box;
            };
            // Raising the box by half its height makes it stand on the plate instead of reaching
            // below it.
            return std::ranges::any_of(Physics::Touching({plate + Vector3::Up * (room.Y / 2), room}), stays);
        }

        // The market may reach over what he has built at his border. That keeps its place, whichever comes or goes.
        void Put(GridCell& cell, const Building& kind, const Ref<Building>& building)
        {
            (kind.GetGroupType() == EBuildingGroup::Terras ? cell.OfTheLand : cell.Built) = building;
            // Recomputed after either slot changes, so clearing the built one brings the land's
            // building back into view.
            cell.Building = cell.Built ? cell.Built : cell.OfTheLand;
        }
    }

    void GlobalGridController::Init(const BaseMap& map)
    {
        Init(map.Width * TerraSide, map.Height * TerraSide);
    }

    void GlobalGridController::Init(int width, int height)
    {
        Width = width / GridStep;
        Height = height / GridStep;
        // Old cells are dropped here, so cell pointers taken before Init must not be used after
        // it. A map two terras wide has 60 / 2 = 30 columns, plus 15 spare ones.
        _cells.assign(static_cast<size_t>((Width + addX) * (Height + addZ)), nullptr);
    }

    // ---- cells ----

    Ref<GridCell>* GlobalGridController::PlaceOf(float x, float z)
    {
        const int column = ColumnOf(x), row = RowOf(z);
        // Both limits are needed: a row too large would otherwise land silently in the next
        // column.
        if (_cells.empty() || column < 0 || row < 0 || column >= Width + addX || row >= Height + addZ)
            return nullptr;
        // With Height 30 a column holds 45 slots, so column 15, row 15 is slot 690.
        return &_cells[static_cast<size_t>(column * (Height + addZ) + row)];
    }

    GridCell* GlobalGridController::GetCell(float x, float z)
    {
        const auto* place = PlaceOf(x, z);
        return place ? place->get() : nullptr;
    }

    GridCell* GlobalGridController::GetCell(const TerraPos& pos)
    {
        return GetCell(ClientPositionExt::ToVector3(pos));
    }

    GridCell* GlobalGridController::GetCell(const Building& building)
    {
        return GetCell(building.GetTerraPos());
    }

    // Drops whatever the slot held, with its building, reward and energy. Use GetSetCell where an
    // existing cell must survive.
    GridCell* GlobalGridController::SetCell(Vector3 pos)
    {
        auto* place = PlaceOf(pos.X, pos.Z);
        if (!place)
            return nullptr;
        *place = MakeRef<GridCell>();
        (*place)->Center = RoundToCell(pos);
        return place->get();
    }

    GridCell* GlobalGridController::GetSetCell(Vector3 pos)
    {
        auto* cell = GetCell(pos);
        return cell ? cell : SetCell(pos);
    }

    Vector3 GlobalGridController::RoundToCell(Vector3 p)
    {
        // The height passes through unchanged. For x = 3.4 the column is 17 and the centre 34 - 30
        // = 4; for z = -0.2 the row is 15 and the centre 30 - 30 = 0.
        return At(GridStep * ColumnOf(p.X) - TerraSide, p.Y, TerraSide - GridStep * RowOf(p.Z));
    }

    GridCell* GlobalGridController::SetGridPoint(float x, float z)
    {
        auto centre = RoundToCell({x, 0, z});
        // The first height with a mesh near it wins, so the order of the layers matters: by
        // default an upper floor is found before the ground beneath it.
        for (const float height : BuildNavmeshLayers)
        {
            centre.Y = height;
            if (!Navigation::Nearest(centre, ProbeReach))
                continue;
            auto* cell = GetSetCell(centre);
            if (cell)
            {
                // Clears the mark left by an earlier probe that found no ground here.
                cell->IsNoNavigation = false;
                cell->Center = centre;
            }
            return cell;
        }

        // No layer has ground. No cell is made for that, but one that exists must be updated, or
        // it would still count as walkable.
        auto* cell = GetCell(x, z);
        if (cell)
        {
            // Nobody walks on a plate, but it is ground to build on.
            if (cell->Plate)
                cell->Center.Y = ServerComponentsExt::GetPosition(*cell->Plate).Y;
            // The height has to be set from the plate before this, because the check for things
            // lying on it starts at the cell's centre.
            cell->IsNoNavigation = !cell->Plate || IsCovered(cell->Center);
            ShowGridPoint(cell);
        }
        return cell;
    }

    bool GlobalGridController::SetShowGridPoint(float x, float z)
    {
        auto* cell = SetGridPoint(x, z);
        // SetGridPoint redraws only when it finds no ground, so a successful probe needs this call
        // to show.
        if (cell)
            ShowGridPoint(cell);
        return cell;
    }

    // ---- buildings ----

    bool GlobalGridController::ForAllBuildCells(Vector3 centre, int size, const ForAllCells& action)
    {
        return Footprint(ToIntTruncated(centre.X), ToIntTruncated(centre.Z), size).Any(action);
    }

    bool GlobalGridController::ForAllBuildCells(const Building& building, const ForAllCells& action)
    {
        return Footprint(building).Any(action);
    }

    bool GlobalGridController::IsAnyBuildCells(const Building& building, const CellTest& test)
    {
        // The test must accept nullptr, which it gets off the map and where there is neither
        // ground nor an earlier cell. Probing can also create cells, so this is more than a read.
        return ForAllBuildCells(building, [&](int x, int z) { return test(SetGridPoint(At(x, 0, z))); });
    }

    void GlobalGridController::SetBuild(const Ref<Building>& building)
    {
        ForAllBuildCells(*building,
                         [&](int x, int z)
                         {
                             const auto place = At(x, building->Y, z);
                             // Probing first gives a new cell its ground height; an existing cell
                             // is left as it is.
                             if (!GetCell(place))
                                 SetGridPoint(place);
                             // The probe makes no cell where there is no ground, yet the building
                             // must still be recorded, so one is forced. Only places off the map
                             // stay without.
                             if (auto* cell = GetSetCell(place))
                             {
                                 Put(*cell, *building, building);
                                 ShowGridPoint(cell);
                             }
                             return false;
                         });
    }

    void GlobalGridController::RemoveBuild(const Building& building)
    {
        ForAllBuildCells(building,
                         [&](int x, int z)
                         {
                             auto* cell = GetCell(At(x, 0, z));
                             if (!cell)
                                 Log::Error("ResetCell: Cell==null");
                             else
                             {
                                 // The building only selects which slot to empty; its identity is
                                 // not compared. Remove the old one before setting a successor of
                                 // the same kind, or the successor is wiped.
                                 Put(*cell, building, nullptr);
                                 // Probed again, because the ground may have changed while the
                                 // building stood.
                                 SetShowGridPoint(cell->Center);
                             }
                             return false;
                         });
    }

    // ---- energy and rewards ----

    void GlobalGridController::SetEnergyAroundGenerator(const Building& building)
    {
        // Each neighbour is summed afresh, so the same call serves when a generator starts, stops
        // or goes.
        for (const auto side : Sides)
            if (auto* cell = GetSetCell(ServerComponentsExt::GetPosition(building) + side * GridStep))
                SetEnergyFromGenerators(*cell);
    }

    void GlobalGridController::SetEnergyFromGenerators(GridCell& cell)
    {
        // Starting from zero keeps repeated calls from piling up energy.
        cell.Effectivity = 0;
        for (const auto side : Sides)
        {
            const auto* beside = GetCell(cell.Center + side * GridStep);
            const auto* source = beside ? beside->Building.get() : nullptr;
            if (source && source->IsActive() && source->Type() && source->Type()->IsEnergySource())
                cell.Effectivity += ToIntTruncated(source->GetMaxEnergy());
        }

        // A copy of the reference keeps the building alive even if a listener below clears the
        // cell.
        const auto building = cell.Building;
        if (!building || !building->Type() || !building->Type()->IsEnergyConsumer())
            return ShowGridPoint(&cell);
        if (auto* view = BuildingExt::GetView(*building))
            view->ReinitPerson();
        BuildingList::I().OnChanges(building, EBuildingAction::Update);
    }

    void GlobalGridController::ShowRewards(const Ref<TerraReward>& reward)
    {
        // A reward makes its cell even without ground under it; off the map it is ignored.
        if (auto* cell = GetSetCell(ClientPositionExt::ToVector3(reward->P)))
        {
            cell->Reward = reward;
            ShowGridPoint(cell);
        }
    }

    std::vector<EBuff> GlobalGridController::GetBuffsFromTerra(const Building& building)
    {
        std::vector<EBuff> buffs;
        ForAllBuildCells(building,
                         [&](int x, int z)
                         {
                             // Looks up without probing, so asking for buffs neither creates nor
                             // changes cells.
                             const auto* cell = GetCell(At(x, 0, z));
                             if (cell && cell->Reward)
                                 if (const auto buff = Construction::BuffOf(cell->Reward->R, building.Id))
                                     buffs.push_back(*buff);
                             // Going on through the whole footprint keeps duplicates: two cells
                             // whose rewards give the same buff add it twice.
                             return false;
                         });
        return buffs;
    }
}
