// The citizens' tents. Each keeps its cell for itself, except in building mode.

#include "client/base/citizens/SimulyantsSystem.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/allies/SleepingPlaces.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/terra/buildings/PlayerBuildings.h"

namespace Trelvane::Client
{
    // With no capsule given it draws one itself, then narrows the free cells around it to those
    // where a tent may stand. The result may be empty, which PalatkinsAdd answers with null.
    SimulyantsSystem::Cells SimulyantsSystem::GetCellsForPalatkins(Ref<Building> capsule)
    {
        constexpr int radius = 7;
        constexpr double atAnyCapsule = 0.7;

        if (auto& dice = Chance::Source(); !capsule)
        {
            const auto all = PlayerModel::I->GetBuildings()->GetCapsules();
            // A draw above 0.7 gives the landing capsule outright: 0.85 does so, 0.4 picks from
            // the list. An empty list never gets as far as Pick.
            capsule = dice.NextDouble() > atAnyCapsule || all.empty() ? PlayerModel::I->Landing() : dice.Pick(all);
        }
        auto cells = GlobalGridController::GetFreeCells(
            ClientPositionExt::ToRectInt(ServerComponentsExt::GetPosition(*capsule), radius));
        const auto isOwn = [&](const auto* cell)
        { return cell->Terra() && cell->Terra()->Data->Owner == capsule->Owner; };
        const auto hasWay = [](const auto* cell) // a plate may lie where nobody can walk
        { return GlobalGridController::IsNavMeshHit(cell->Center, GlobalGridController::GridStepHalf); };
        // Measured from the landing capsule even when the tents go round another one, as the hero
        // comes out there.
        const auto exit =
            ServerComponentsExt::GetPosition(*PlayerModel::I->Landing()) + PlayerOriginal::WayOutOfCapsule;
        const auto isAtExit = [exit](const auto* cell) // where the hero comes out
        { return ClientPositionExt::IsEqualXZ(cell->Center, exit, GlobalGridController::GridStep); };
        std::erase_if(
            cells, [&](const auto* cell)
            { return !isOwn(cell) || !hasWay(cell) || SleepingPlaces::IsAtRuin(cell->Center) || isAtExit(cell); });
        return cells;
    }

    // Strikes the drawn cell off the caller's list, so that one list can serve several tents
    // without putting two on a cell. Null means that the list was empty or that the camera would
    // see the tent appear.
    PalatkaProfile* SimulyantsSystem::PalatkinsAdd(bool testCamera, Cells& cells)
    {
        constexpr int kinds = 5;

        if (cells.empty())
        {
            LOG(Info, "No cells for Palatkins");
            return nullptr;
        }
        const auto* cell = Chance::Source().Pick(cells);
        std::erase(cells, cell);
        if (testCamera && CameraSystem::IsInScreen(cell->Center, 0))
            return nullptr;

        const auto kind = static_cast<EEnviroment>(ToNumber(EEnviroment::Palatka1) + Chance::Source().Next(kinds));
        auto* tent = Clone(PrefabExt::GetPrefab<PalatkaProfile>(kind),
                           {.Parent = &GetObject(), .Position = cell->Center, .Rotation = Chance::Turn()});
        Palatkins.emplace_back(tent);
        PalatkaToGreed(true, *tent);
        return tent;
    }

    SimulyantProfile* SimulyantsSystem::AddSimulyantWithPalatka(EMob fraction, Cells& cells)
    {
        // The camera is not asked here, so no tent means no cell, and he is made without one.
        auto* tent = PalatkinsAdd(false, cells);
        if (!tent)
            return SimulyantAdd(fraction);
        tent->Owner = SymulyantAdd(fraction, tent->Divan->Position());
        tent->Owner->SitInPalatka(*tent->Divan);
        return tent->Owner;
    }

    // They come and go unseen, and more slowly than they are wanted: no tent flickers for one citizen.
    void SimulyantsSystem::Palatkinson(int count, bool testCamera)
    {
        // A failed add must end the loop: the list has not grown, and the condition would go on
        // holding.
        while (std::ssize(Palatkins) < count)
            if (auto cells = GetCellsForPalatkins(); !PalatkinsAdd(testCamera, cells))
                break;
        // The two sides close in on each other, as kept rises while the list shrinks. With a count
        // of 5 and 9 tents, 6 < 9 and 7 < 8 remove two, then 8 < 7 fails and 7 tents stay. A
        // single tent too many is left alone.
        for (int kept = count + 1; kept < std::ssize(Palatkins); ++kept)
        {
            auto& tent = *Chance::Source().Pick(Palatkins);
            if (CameraSystem::IsInScreen(tent.GetTransform().Position(), 0))
                break;
            PalatkaToGreed(false, tent);
            PalatkinsRemove(tent);
        }
    }

    void SimulyantsSystem::PalatkaToGreed(bool add, const PalatkaProfile& tent)
    {
        // The cell is found by the tent's position, so a mark has to be cleared before the tent is
        // destroyed.
        if (auto* cell = GlobalGridController::GetSetCell(tent.GetTransform().Position()))
            cell->IsNoNavigation = add;
    }

    void SimulyantsSystem::PalatkinsToGreed(bool add)
    {
        for (const auto& tent : Palatkins)
            PalatkaToGreed(add, *tent);
    }

    // Leaves the grid mark to the caller. A sitting owner is stood up first, or his State would
    // still be Sit with no tent under him. The reference must not be used after the call.
    void SimulyantsSystem::PalatkinsRemove(PalatkaProfile& tent)
    {
        if (tent.Owner && tent.Owner->State == ESimulyantState::Sit)
            tent.Owner->StopAnimation();
        std::erase(Palatkins, &tent);
        tent.DestroyObject();
    }

    void SimulyantsSystem::LeaveRuins()
    {
        // Walks over a copy, because PalatkinsRemove erases from Palatkins itself.
        for (const auto& tent : std::vector(Palatkins))
            if (SleepingPlaces::IsAtRuin(tent->GetTransform().Position()))
            {
                PalatkaToGreed(false, *tent);
                PalatkinsRemove(*tent);
            }
    }

    void SimulyantsSystem::PalatkinsOnBuild(bool active)
    {
        // Tents whose cell was built on go first, so the marking below reaches only those that
        // stay. They need no unmarking, as entering building mode has cleared the marks.
        if (!active)
            for (const auto& tent : std::vector(Palatkins))
                if (const auto* cell = GlobalGridController::GetCell(tent->GetTransform().Position());
                    cell && cell->Building)
                    PalatkinsRemove(*tent);
        PalatkinsToGreed(!active);
        SetActive(!active);
    }
}
