// Ghosts of the buildings that a quest asks for, where they could stand.

#include <span>

#include "client/base/buildings/BuildingList.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/grid/GridCell.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/PlayerReverseAttacks.h"
#include "common/terra/holding/ReverseAttack.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    namespace
    {
        void ShowGhost(const Ref<Building>& building, bool restores)
        {
            // Each ghost that is made takes over the target, so the last one shown is where the
            // way leads. If none could be made, the earlier target stays.
            if (auto* ghost = CapsuleManager::I->CreateBuildingDummy(building, false, restores, nullptr))
                DaylikTaskInformer::ActiveTaskTarget = ghost;
        }

        bool IsWithinLimit(const Building& building)
        {
            return Construction::IsWithinLimit(building, *PlayerModel::I->GetBuildings(), PlayerModel::Location());
        }

        // One more of the kind may stand on the land there.
        bool HasLimitFor(EBuilding id, Vector3 place)
        {
            // A building for the test alone, with no more than the kind and the place filled in.
            Building asked;
            asked.Id = id;
            ServerComponentsExt::SetPosition(asked, place);
            return IsWithinLimit(asked);
        }

        // What lies beside a building near the border may be another's land.
        bool IsOwn(const GridCell& cell)
        {
            const auto* terra = cell.Terra();
            // Where no terra or no data is loaded, the cell counts as not his.
            return terra && terra->Data && terra->Data->Owner == PlayerModel::Id();
        }

        // The way leads to the last one shown. Who has set off for it would be sent back as soon as others are farther.
        void KeepAim(std::vector<Ref<Building>>& ruins, Vector3 aim, size_t shown)
        {
            constexpr float near = 0.5F;

            const auto isAim = [aim](const auto& ruin)
            { return ClientPositionExt::IsEqualXZ(ServerComponentsExt::GetPosition(*ruin), aim, near); };
            const auto found = std::ranges::find_if(ruins, isAim);
            if (found == ruins.end())
                return;
            // Copied before the erase, which makes the iterator invalid.
            const auto ruin = *found;
            ruins.erase(found);
            // Puts the aim last among those that will be shown. With four ruins A, B, C, D, shown
            // = 2 and the aim at D, the order becomes A, D, B, C: A and D get ghosts, and D stays
            // the target. shown must be at least 1, or the unsigned subtraction would wrap around.
            ruins.insert(ruins.begin() + static_cast<std::ptrdiff_t>(std::min(shown - 1, ruins.size())), ruin);
        }

        // A price that is made anew under the player's finger would never hear of the tap.
        bool AreShown(std::span<const Ref<Building>> ruins)
        {
            constexpr float near = 0.5F;

            const auto& ghosts = CapsuleManager::I->DummyOld->Children();
            const auto isShown = [&ghosts](const auto& ruin)
            {
                const auto place = ServerComponentsExt::GetPosition(*ruin);
                return std::ranges::any_of(
                    ghosts, [place](const auto& ghost)
                    { return ClientPositionExt::IsEqualXZ(ghost->GetTransform().Position(), place, near); });
            };
            // The numbers must agree too, or a ghost too many would go unnoticed. Places are
            // compared, not kinds.
            return ghosts.size() == ruins.size() && std::ranges::all_of(ruins, isShown);
        }

        // Beside the capsules, then beside what they feed.
        bool ShowAmplifiers(int count)
        {
            constexpr int cellRadius = 12;

            const auto buildings = PlayerModel::I->GetBuildings();
            // Shares count with the loops and tells them when enough are shown. It places a ghost
            // before it counts, so even a count of 0 gives one.
            const auto show = [&count](Vector3 place)
            {
                DaylikTaskInformer::ShowPathToBuildDummy(EBuilding::EcoAmplifier, place);
                return --count <= 0;
            };
            for (const auto& capsule : buildings->GetCapsules())
            {
                const auto place = ServerComponentsExt::GetPosition(*capsule);
                // The limit is tested once, at the capsule itself, and then holds for the cells
                // around it.
                if (!HasLimitFor(EBuilding::EcoAmplifier, place))
                    continue;
                for (const auto* cell : GlobalGridController::GetCellsForBuilding(place, capsule->GetSize() + 1, 1))
                    if (IsOwn(*cell) && show(cell->Center))
                        return true;
            }
            // Walks a copy, so that a change of the list during the loop cannot invalidate the
            // iteration.
            for (const auto& building : std::vector(buildings->BuildingsList))
            {
                const auto* type = building->Type();
                if (building->IsTactic() || !type || type->EnergyConsumer != EEnergyConsumer::Consumer)
                    continue;
                const auto place = ServerComponentsExt::GetPosition(*building);
                if (!HasLimitFor(EBuilding::EcoAmplifier, place))
                    continue;
                const auto middle = ClientPositionExt::GetCentrPos(building->GetMapPos());
                // Cells beside the building count only while they lie within 12 of the middle of
                // its own land, and that land is his.
                for (const auto* cell : GlobalGridController::GetCellsForBuilding(place, building->GetSize(), 1))
                    if (ClientPositionExt::IsInRect(cell->Center, middle, cellRadius) && IsOwn(*cell) &&
                        show(cell->Center))
                        return true;
            }
            // Fewer were shown than asked for, perhaps some all the same.
            return false;
        }
    }

    bool DaylikTaskInformer::ShowPathBuild(EBuilding id, int count)
    {
        constexpr float inside = 0.2F, atTheBorder = 0.1F; // of the way from the border to the middle

        if (!CapsuleManager::I || !BuildingList::I().Model)
            return false;
        // Taken before the old ghosts are hidden, since the target may be one of them.
        const auto aim = ActiveTaskTarget ? std::optional(ActiveTaskTarget->Position()) : std::nullopt;
        std::vector<Ref<Building>> kept;
        // Old buildings of this kind are offered first, if they stand on his land, have room there
        // and keep within the limit.
        for (const auto& old : BuildingList::I().Model->OldBuildings)
            if (const auto* terra = old->Id == id ? ServerComponentsExt::GetTerra(*old) : nullptr;
                terra && terra->Data && terra->Data->Owner == PlayerModel::Id() && CapsuleManager::HasRoom(*old) &&
                IsWithinLimit(*old))
                kept.push_back(old);
        // Farthest first, because the last ghost becomes the target. With distances 10, 30, 20 and
        // a count of 2, the ghosts stand at 30 and 20, and the way leads to 20.
        std::ranges::stable_sort(kept, std::greater(), [](const auto& old)
                                 { return PlayerLinks::GetDistance(ServerComponentsExt::GetPosition(*old)); });
        if (aim)
            KeepAim(kept, *aim, static_cast<size_t>(std::max(count, 1)));
        // At least one, in step with the loops below, which show a ghost before they look at the
        // count.
        const auto wanted = static_cast<size_t>(std::max(count, 1));
        const bool isTapped = Input::IsPointerHeld() && CapsuleManager::I->DummyOld->ChildCount() > 0;
        // What is shown stays untouched while the pointer is held, or when the right ghosts
        // already stand. The size is compared first, as the span must not reach past the end of
        // kept.
        if (aim && (isTapped || (kept.size() >= wanted && AreShown({kept.data(), wanted}))))
            return true;
        CapsuleManager::I->HideTemplateBuildings();
        for (const auto& old : kept)
        {
            ShowGhost(old, true);
            // What remains of the count goes to new places: of 3 asked for and 1 old building, 2
            // are left for the switch.
            if (--count <= 0)
                return true;
        }
        switch (id)
        {
        case EBuilding::DTurret:
        case EBuilding::DLaser:
        case EBuilding::DStation:
        case EBuilding::DStationB:
        case EBuilding::DTrap:
        case EBuilding::DTrapB: return ShowPathBuildDefence(id, inside, count);
        case EBuilding::DTurretB:
        case EBuilding::DLaserB:
        case EBuilding::DForceField:
        case EBuilding::DMetalWall: return ShowPathBuildDefence(id, atTheBorder, count);
        case EBuilding::EcoAmplifier: return ShowAmplifiers(count);
        default: return false;
        }
    }

    // Across the way of the next attack, from the middle to both sides.
    bool DaylikTaskInformer::ShowPathBuildDefence(EBuilding id, float fromBorder, int count)
    {
        constexpr int farthest = 12, step = 2, searchRadius = 10, capsuleRadius = 4;

        const auto hasRoom = [id](const auto& attack)
        { return HasLimitFor(id, ClientPositionExt::GetCentrPos(attack->Target)); };
        const auto& attacks = ReverseAttackSystem::AttackList().Attacks;
        // Attacks whose target has room for the building come first, and among equals the
        // earliest: one at time 9 with room is preferred to one at time 5 without.
        const auto next = std::ranges::min_element(attacks, {}, [&](const auto& attack)
                                                   { return std::pair(!hasRoom(attack), attack->Time); });
        if (next == attacks.end())
            return false;
        const auto frontier = ClientPositionExt::GetCentrPos((*next)->Frontier);
        const auto target = ClientPositionExt::GetCentrPos((*next)->Target);
        const auto way = (frontier - target).Unit();
        // With fromBorder 0 this would be halfway between the two centres. For a frontier at 0 and
        // a target at 100, 0.2 gives 60 and 0.1 gives 55, so a larger value lies deeper in his own
        // land.
        const auto middle = (frontier * (1 - fromBorder) + target * (1 + fromBorder)) * 0.5F;
        // X and Z change places, so a way along X, (1, 0, 0), gives a row along Z, (0, 0, 1).
        const Vector3 side{way.Z, way.Y, way.X};
        const float lowest = PlayerLinks::PlayerPosition.Y - 1;

        const auto probe = [&](int at)
        {
            const auto point = middle + side * static_cast<float>(at);
            const auto* cell = GlobalGridController::GetCell(point);
            // The point itself must be fit for building and higher than one unit below the player;
            // only then is the nearest fitting cell looked for.
            if (!cell || !cell->CanBuild() || cell->Center.Y <= lowest)
                return false;
            const auto* place =
                GlobalGridController::GetNearestCellForBuilding(ClientPositionExt::ToTerraPos(point), searchRadius);
            if (!place)
            {
                Log::Error("No cells for task build");
                return false;
            }
            ShowPathToBuildDummy(id, place->Center);
            // True ends the search, when enough have been shown; a point that is refused leaves
            // the count alone.
            return --count < 1;
        };
        const bool isFull = !hasRoom(*next); // then a capsule may still have room beside it
        // Goes outward by turns: 0, -2, 2, -4, 4 and so on, up to 12 and -14.
        for (int k = 0; !isFull && k <= farthest; k += step)
            if (probe(k) || probe(-k - step))
                return true;

        for (const auto& capsule : PlayerModel::I->GetBuildings()->GetCapsules())
        {
            const auto* place = GlobalGridController::GetNearestCellForBuilding(capsule->GetTerraPos(), capsuleRadius,
                                                                                capsuleRadius, 1);
            // The cell found may lie on other land than the capsule, so owner and limit are tested
            // at the cell.
            if (place && place->CanBuild() && IsOwn(*place) && HasLimitFor(id, place->Center))
                ShowPathToBuildDummy(id, place->Center);
            if (--count <= 0)
                return true;
        }
        return count < 1;
    }

    void DaylikTaskInformer::ShowPathToBuildDummy(EBuilding id, Vector3 pos)
    {
        const auto building = MakeRef<Building>();
        building->Id = id;
        ServerComponentsExt::SetPosition(*building, pos);
        // The position has to be set before, as the rotation is worked out from the building's own
        // map position.
        building->RY = ClientPositionExt::RotationToNearestSide(building->GetMapPos(), pos);
        ShowGhost(building, false);
    }

    bool DaylikTaskInformer::ShowPathToBuildCube(const TerraPos& p)
    {
        constexpr int searchRadius = 10;

        auto* cell = GlobalGridController::GetNearestCellForBuilding(p, searchRadius);
        if (!cell)
        {
            Log::Error("No cells for task build");
            return false;
        }
        GlobalGridController::ShowGridPoint(cell);
        // Without a cube the grid point is still shown and the result is true, but the target
        // stays as it was.
        if (cell->Cube)
            ActiveTaskTarget = &cell->Cube->GetTransform();
        return true;
    }
}
