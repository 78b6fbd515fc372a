/*
 * Places the sleepers of a chapter beside the start of the map, moves them off ground that gets
 * occupied, and gives a fallen hero the place of one of them. Lay comes first and sets the whole
 * group down; KeepFree then shifts single beds, and Take uses them up. The children of the given
 * object are the only state, so their number and order decide where the next hero wakes.
 */
#include "client/battle/allies/SleepingPlaces.h"

#include "client/base/buildings/BuildingList.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    namespace
    {
        bool IsBuiltOn(Vector3 place)
        {
            // A place outside the grid has no cell and counts as not built on.
            const auto* cell = GlobalGridController::GetCell(place);
            return cell && cell->Building && cell->Building != PlayerModel::I->Landing(); // they were laid beside it
        }

        bool IsFree(Vector3 place)
        {
            // The middle of the bed, its four corners and its two sides. For a bed at (10, 0, 10)
            // the cells at (11, 0, 11.8) and (8.6, 0, 10) are among those that must be clear.
            constexpr std::array<Vector3, 7> around{
                {{0, 0, 0}, {1, 0, 1.8F}, {1, 0, -1.8F}, {-1, 0, 1.8F}, {-1, 0, -1.8F}, {1.4F, 0, 0}, {-1.4F, 0, 0}}};

            return !SleepingPlaces::IsAtRuin(place) &&
                   std::ranges::none_of(around, [place](Vector3 way) { return IsBuiltOn(place + way); });
        }
    }

    bool SleepingPlaces::IsAtRuin(Vector3 place)
    {
        constexpr float room = 2;

        const auto isNear = [place](const auto& ruin)
        {
            // The distance is taken to the ruin's position and grows with its size: a ruin of size
            // 3 keeps everything nearer than 5 clear.
            const float reach = static_cast<float>(ruin->GetSize()) + room;
            return Vector3::Distance(ServerComponentsExt::GetPosition(*ruin), place) < reach;
        };
        // Before the building list has its model there are no ruins to avoid.
        const auto& buildings = BuildingList::I().Model;
        return buildings && std::ranges::any_of(buildings->OldBuildings, isNear);
    }

    // Clear of the hero's way out of the capsule, and of the ruins of the defence. At the first landing the ground
    // falls away there.
    void SleepingPlaces::Lay(Object& sleepers)
    {
        constexpr float searchHeight = 20;

        const auto& map = *GlobalMapGenerator2::Model;
        const auto aside = map.GetLocation().Id == ELocation::T1Landing ? Vector3{1.9F, 0, 5.2F} : Vector3{-2, 0, 6.2F};
        const auto place = ClientPositionExt::ToVector3(PlayerModel::I->TerraPlayer->StartPosition) + aside;
        sleepers.GetTransform().SetPosition(SceneComponentsExt::GetPositionOnTerra(place, searchHeight));
        // Set both ways, so sleepers left on from a chapter are put out on another map.
        for (const auto& sleeper : sleepers.Children())
            sleeper->SetActive(map.IsChapter());
    }

    void SleepingPlaces::KeepFree(const Object& sleepers)
    {
        constexpr int search = 12;
        constexpr float apart = 1.5F;

        // Looks at every bed, hidden ones and the one being moved included. Beds moved earlier in
        // the loop count at their new places, so two of them can't be sent to the same cell.
        const auto isNearBed = [&](Vector3 place)
        {
            return std::ranges::any_of(sleepers.Children(), [&](const auto& bed)
                                       { return Vector3::Distance(bed->GetTransform().Position(), place) < apart; });
        };
        for (const auto& bed : sleepers.Children())
        {
            const auto place = bed->GetTransform().Position();
            // A hidden bed stays where it is, and so does one whose ground is still clear.
            if (!bed->IsActiveSelf() || IsFree(place))
                continue;
            auto cells = GlobalGridController::GetFreeCells(ClientPositionExt::ToRectInt(place, search));
            std::erase_if(cells, [&](const auto* cell) { return !IsFree(cell->Center) || isNearBed(cell->Center); });
            const auto way = [&](const auto* cell) { return Vector3::Distance(cell->Center, place); };
            // With no fitting cell within the search the bed stays on its place.
            if (const auto nearest = std::ranges::min_element(cells, {}, way); nearest != cells.end())
                bed->GetTransform().SetPosition((*nearest)->Center);
        }
    }

    // Each death uses up one of them, but for the last two.
    Vector3 SleepingPlaces::Take(Object& sleepers)
    {
        constexpr int keptMarks = 2;
        constexpr float toMesh = 0.5f;
        constexpr Vector3 atItsHead{0, 0, 0.7f};

        auto* mark = sleepers.Child(0);
        // Read before the mark is destroyed or hidden. With no sleepers left the hero wakes at the
        // place of the group itself.
        const auto position = (mark ? mark->GetTransform() : sleepers.GetTransform()).Position();
        // With five sleepers, the first three deaths take one each away. From then on the first of
        // the remaining two is hidden but stays in the list, so further deaths wake the hero at
        // that same place.
        if (sleepers.ChildCount() > keptMarks)
            mark->Destroy();
        else if (mark)
            mark->SetActive(false);
        return GlobalGridController::GetNavMeshHit(position + atItsHead, toMesh);
    }
}
