/*
 * Brings the shown map in line with changes of ownership and of bosses. OnLoad takes a new record
 * for one cell, puts it into the shown terra and the model and, if the owner differs, goes on to
 * spawn points, borders, the force of enemies and the capture event. CatchUp compares a whole
 * stored map with the shown one and passes the differences on to OnLoad, the collapse routine and
 * ChangeBoss. The remaining methods apply the force from the player's counters, work out borders
 * and note the tactical building of a cell.
 */
#include "client/terrain/map/GlobalMapGenerator2.h"

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/GameEvents.h"
#include "common/player/PlayerOptions.h"
#include "common/protocol/requests/BossComand.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/positions/PositionExt.h"

namespace Trelvane::Client
{
    namespace
    {
        // The cells of a neighbourhood, in its order.
        enum ENear : size_t
        {
            // The values serve as indexes into the results of GetCapturedTerras and GetTerras, so
            // they must keep the order of MakeNearCoordsSet.
            Centre,
            Up,
            Down,
            Right,
            Left,
            UpLeft,
            DownRight,
            UpRight,
            DownLeft
        };

        using Terra = TerraDataBehaviour;

        // A corner of a terra: the three cells around it, its own pieces, and the ends of the two neighbours' lines
        // that meet its outer piece.
        struct Corner
        {
            ENear Vertical, Horizontal, Diagonal;
            bool Terra::*Inner, Terra::*Outer, Terra::*OfVertical, Terra::*OfHorizontal;
        };

        // clang-format off
        constexpr Corner Corners[]{
            {Up,   Right, UpRight,   &Terra::InnerRightTop,    &Terra::OuterRightTop,    &Terra::AllowedRightBottom, &Terra::AllowedLeftTop},
            {Up,   Left,  UpLeft,    &Terra::InnerLeftTop,     &Terra::OuterLeftTop,     &Terra::AllowedLeftBottom,  &Terra::AllowedRightTop},
            {Down, Right, DownRight, &Terra::InnerRightBottom, &Terra::OuterRightBottom, &Terra::AllowedRightTop,    &Terra::AllowedLeftBottom},
            {Down, Left,  DownLeft,  &Terra::InnerLeftBottom,  &Terra::OuterLeftBottom,  &Terra::AllowedLeftTop,     &Terra::AllowedRightBottom},
        };
        // clang-format on

        void Lose(Terra& terra)
        {
            constexpr float broken = 0.15F;

            if (terra.Data->T != ETerraType::Silver) // it has no waves
                terra.Data->TV = 1;
            BuildingList::I().RemoveTerraBuildingsFromPlayer(*PlayerModel::I->GetBuildings(),
                                                             terra.Data->GetPosition());
            terra.DestroyRandom(broken);
        }

        void ReplaceBoss(std::vector<Ref<TerraBoss>>& bosses, const Ref<TerraBoss>& boss)
        {
            for (auto& known : bosses)
                if (known->IsEqual(*boss))
                {
                    // The time that the known boss has left passes to the new record, so an update
                    // doesn't set it back. A boss that isn't in the list is not added.
                    boss->CurTimeToAction = known->CurTimeToAction;
                    known = boss;
                }
        }
    }

    void GlobalMapGenerator2::OnLoad(const Ref<TerrainDataDescription>& tdd)
    {
        constexpr float untilNewForce = 0.2F;

        auto* terra = GetTerraByCooOrNull(tdd->X, tdd->Y);
        if (!terra)
            return;
        // This comes before the exchange below: the collapse goes on for a long time and reads the
        // cell's position from the old record, which stays in place.
        if (tdd->T == ETerraType::Destroy)
            return RunWhileHidden(StartDestroyTerra(terra));

        const auto before = std::exchange(terra->Data, tdd);
        tdd->SetRestore(before->Restore()); // an outpost may have slowed it down: that does not travel
        if (tdd->T == ETerraType::Silver)
            tdd->TV = before->TV; // the server doesn't know that its leader alone holds it
        if (!tdd->Rewards)
            tdd->Rewards = before->Rewards; // special land has them from the markers of its model alone
        // The model must get the same record as the terra, since the edge pieces and others read
        // the map from there and not from the shown terras.
        Model->Map.Maps[static_cast<size_t>(tdd->X)][static_cast<size_t>(tdd->Y)] = tdd;
        for (const auto& record : tdd->Triggers)
            TerraTriggerController::PutUnderShown(record);
        // Without a change of owner only the data is renewed. The old record had to be kept for
        // this comparison, as terra->Data is the new one by now.
        if (before->Owner == tdd->Owner)
            return;

        terra->SetEnemyGroup();
        if (auto* point = terra->MadeSpawnPoint(); point && tdd->Owner.empty())
            point->ReplaceFallenChampion();
        if (tdd->Owner.empty())
            Lose(*terra);
        else
            terra->OnCaptureTerra(PlayerOptions::I().IsDestroy);
        if (auto* point = terra->Boss ? terra->MadeSpawnPoint() : nullptr)
            point->FortifyForNewBoss();
        RefreshBordres();
        UpdateTerraForce(untilNewForce);
        GameEvents::RiseOnTerraCaptured(tdd);
    }

    void GlobalMapGenerator2::CatchUp(const BaseTerra& stored)
    {
        if (!Model || Model->_id != stored._id)
            return;
        for (auto* terra : GetMapsList())
        {
            const auto cell = stored.Map.GetTerraOrNull(terra->Data->GetPosition());
            if (cell)
                TerrainLoader2::ShowAgain(*terra, cell->Changes);
            // A cell that the stored map lacks has collapsed in the meantime. IsInDestroyList
            // keeps a terra that is already sinking from getting a second routine.
            if (cell && cell->Owner != terra->Data->Owner)
                OnLoad(cell);
            else if (!cell && !terra->IsInDestroyList)
                RunWhileHidden(StartDestroyTerra(terra));
        }
        // Goes over a copy, because ChangeBoss erases the fallen one from Model->Bosses while this
        // loop runs.
        for (const auto& boss : std::vector(Model->Bosses))
            if (!stored.GetBoss(boss->Id)) // he would go on asking for his steps
            {
                const BossComand fallen(boss, EBossComand::Remove);
                ChangeBoss(fallen);
                ServerController::Game->OnUpdateBoss(fallen);
            }
        BuildingList::I().CatchUp(stored.Buildings);
    }

    void GlobalMapGenerator2::ChangeBoss(const BossComand& command)
    {
        const auto& boss = command.Boss;
        if (!boss)
            return Log::Error("ChangeBoss: No boss " + command.ToString());

        // Collected before the switch: Remove takes the owner from these terras, and after that
        // they could no longer be found by him, though they still need their force set anew below.
        const auto terras = GetPlayerTerras(boss->GetIdOwner());
        switch (command.Comand)
        {
        case EBossComand::Remove:
            std::erase_if(Model->Bosses, [&boss](const auto& known) { return known->IsEqual(*boss); });
            for (auto* terra : terras)
            {
                terra->Data->UnsetOwner();
                terra->SetEnemyGroup();
            }
            RefreshBordres();
            break;
        case EBossComand::Add: Model->Bosses.push_back(boss); break;
        default: ReplaceBoss(Model->Bosses, boss);
        }
        for (auto* terra : terras)
        {
            if (command.Comand != EBossComand::Remove)
                terra->Boss = boss;
            terra->InitForce();
        }
    }

    void GlobalMapGenerator2::SetEnemies()
    {
        ForAllTerras([](Terra& terra) { terra.SetEnemyGroup(); });
    }

    // ---- the force of enemies ----

    void GlobalMapGenerator2::UpdateTerraForce()
    {
        const int force = PlayerModel::I->Counters().TerraForce;
        // The force is expected to be at least 1 and not to fall. Another value is logged and
        // applied all the same.
        if (force < 1 || force < force_)
            Log::Error(fmt::format("UpdateTerraForce: {0} -> {1}", force_, force));
        force_ = force;
        ForAllTerras([](Terra& terra) { terra.InitForce(); });
        for (const auto& building : Model->Buildings.Buildings)
            if (auto* view = building->IsForceAsEnemies() ? BuildingExt::GetView(*building) : nullptr)
                view->ReinitPerson();
    }

    void GlobalMapGenerator2::UpdateTerraForce(float delay)
    {
        Dock::SetDelay(this, delay, [this] { UpdateTerraForce(); });
    }

    void GlobalMapGenerator2::TryUpdateTerraForce()
    {
        constexpr float delay = 0.1F;

        // Without a map there is nothing to strengthen. The delayed update stores the counter in
        // force_, and from then on this does nothing until the counter changes again.
        if (!Maps.empty() && PlayerModel::I->Counters().TerraForce != force_)
            UpdateTerraForce(delay);
    }

    // ---- borders ----

    void GlobalMapGenerator2::RefreshBordres()
    {
        const auto terras = GetMapsList();
        // Three passes over all terras, which can't be merged. CheckCornersAndWalls sets these
        // flags on the neighbours of its terra, so clearing them within that pass would wipe what
        // an earlier terra had set, and drawing within it would miss what a later one has yet to
        // set.
        for (auto* terra : terras)
            terra->AllowedLeftTop = terra->AllowedLeftBottom = terra->AllowedRightTop = terra->AllowedRightBottom =
                false;
        for (const auto* terra : terras)
            CheckCornersAndWalls(terra->Data->X, terra->Data->Y);
        for (auto* terra : terras)
            terra->BordersSetWallsAndCorner();
    }

    void GlobalMapGenerator2::CheckCornersAndWalls(int x, int y)
    {
        auto* terra = GetTerraByCooOrNull(x, y);
        if (!PlayerOptions::I().TerraBorders || !terra)
            return;
        if (terra->Data->Owner.empty())
        {
            for (const auto& corner : Corners)
                terra->*corner.Outer = false; // or lost land would keep a piece of its old border
            return terra->BordersSwitchOffAll();
        }

        const auto cells = PositionExt::MakeNearCoordsSet(x, y);
        const auto isHis = GetCapturedTerras(cells, terra->Data->Owner);
        const auto near = GetTerras(cells);
        for (const auto& corner : Corners)
        {
            // Inner is for a corner that sticks out, with no land of the same owner at either
            // side; outer is for a notch. If he holds the cells above and to the right but not the
            // upper right one, InnerRightTop is false, OuterRightTop is true, and there is no wall
            // at the top or the right.
            terra->*corner.Inner = !isHis[corner.Vertical] && !isHis[corner.Horizontal];
            terra->*corner.Outer = isHis[corner.Vertical] && isHis[corner.Horizontal] && !isHis[corner.Diagonal];
            // Both neighbours are his when this holds. In the example the upper one gets
            // AllowedRightBottom and the right one AllowedLeftTop.
            if (terra->*corner.Outer)
                near[corner.Vertical]->*corner.OfVertical = near[corner.Horizontal]->*corner.OfHorizontal = true;
        }
        terra->WallTop = !isHis[Up];
        terra->WallBottom = !isHis[Down];
        terra->WallRight = !isHis[Right];
        terra->WallLeft = !isHis[Left];
    }

    // ---- the one tactical building of a cell ----

    void GlobalMapGenerator2::SetTacticalBuilding(Vector3 pos, EBuilding type)
    {
        if (const auto* terra = ServerComponentsExt::GetTerra(pos); terra && !terra->Data->ITCL())
            terra->Data->TB = type;
    }

    void GlobalMapGenerator2::RemoveTacticalBuilding(Vector3 from, EBuilding type)
    {
        // Landing stands for no tactical building. The comparison keeps the removal of one type
        // from wiping the entry of another that has taken the cell since.
        if (const auto* terra = ServerComponentsExt::GetTerra(from); terra && terra->Data->TB == type)
            terra->Data->TB = EBuilding::Landing;
    }

    void GlobalMapGenerator2::MoveTacticalBuilding(Vector3 from, Vector3 to, EBuilding type)
    {
        // Within one cell this gives Landing and then the type again; the other way round the cell
        // would end with Landing though the building still stands there.
        RemoveTacticalBuilding(from, type); // first: both may lie on one cell
        SetTacticalBuilding(to, type);
    }
}
