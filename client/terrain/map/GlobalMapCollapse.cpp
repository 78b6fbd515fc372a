/*
 * Takes a lost terra off the map before the player's eyes. StartDestroyTerra is a routine that
 * runs over many frames: it dissolves and shakes the terra, waits until the player has left it,
 * attaches what stands on it, has DestroyTerra strike it off and then lets the object sink.
 * DestroyTerra and DestroyTerraInMap take the cell out of the navigation mesh, the shown map and
 * the model, and have the edge pieces close the new gap. Those pieces live in edges_, which
 * CreateHollows makes and ClearHollowMap drops, so it may be null.
 */
#include "client/terrain/map/GlobalMapGenerator2.h"

#include "client/base/buildings/BuildingList.h"
#include "client/base/grid/DecalesControler.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/map/EdgePieces.h"
#include "client/terrain/map/GridTerrainsController.h"
#include "client/terrain/map/Shown.h"
#include "client/terrain/navigation/LocalNavMeshBuilder.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/Materials.h"
#include "client/ui/UIController.h"
#include "platform/physics/Physics.h"
#include "platform/physics/RigidBody.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        // The shake is longer than the shortest collapse, so it doesn't run out while the terra
        // waits a little for the player to leave.
        constexpr float CollapseSeconds = 120, ShakeSeconds = 150, ShakeStrength = 0.1F;
        constexpr int SinkingFrames = 800;
        constexpr float SinkingGain = 0.125F; // metres that it sinks more in each frame

        // Whatever stands on the cell, away from its rim, becomes a part of it.
        void TakeAlong(TerraDataBehaviour& terra)
        {
            constexpr float height = 10, width = 27;

            std::vector<Hit> hits;
            Physics::CastBox({terra.GetTransform().Position() + Vector3::Up * height, -Vector3::Up},
                             Vector3::One * width, {}, hits, {.Triggers = true});
            for (const auto& hit : hits)
            {
                const auto* body = hit.Collider->Body();
                auto& node = body ? body->GetObject() : hit.GetObject();
                // The trigger of a unit reaches beyond its body. Touching the cell with that alone
                // must not drag the unit down; its solid collider decides.
                const bool isSense = hit.Collider->IsTrigger && node.GetComponentAbove<Person>(); // of a unit
                const bool isHere = !hit.Collider->IsTrigger ||
                                    ClientPositionExt::IsOnLand(terra.Data->GetPosition(), hit.Collider->Box().Center);
                // Whatever has a terra above it is left alone: it already belongs to this one or
                // is part of a neighbour that the box has touched.
                if (!isSense && isHere && !node.GetComponentAbove<TerraDataBehaviour>())
                    node.SetParent(&terra.GetObject());
            }
        }

        // The server has struck the cell off at once: nothing can be taken there any more.
        void CloseTriggers(const MapPos& cell)
        {
            // Works on a copy, so the loop holds even if a destroyed trigger takes itself out of
            // the list.
            for (const auto& trigger : std::vector(TerraTriggerController::Triggers))
                if (trigger && ClientPositionExt::IsOnLand(cell, trigger->Position))
                    trigger->Destroy();
        }

        // Cracks, stains and the marks of rewards have nothing that could be felt.
        void ClearGround(const TerraDataBehaviour& terra)
        {
            if (DecalesControler::I)
                for (const auto& stain : DecalesControler::I->Decales)
                    if (stain && ClientPositionExt::IsOnLand(terra.Data->GetPosition(), stain->Position()))
                        stain->DestroyObject();
            // Children are visited from the last to the first, so destroying one doesn't shift the
            // indexes of those still to come.
            if (GridTerrainsController::I && GridTerrainsController::I->FaultsRoot)
                for (int i = GridTerrainsController::I->FaultsRoot->ChildCount() - 1; i >= 0; --i)
                    if (auto* fault = GridTerrainsController::I->FaultsRoot->Child(i);
                        ClientPositionExt::IsOnLand(terra.Data->GetPosition(), fault->GetTransform().Position()))
                        fault->Destroy();
            constexpr int cells = 15; // across a terra
            for (auto* cell : GlobalGridController::GetAllCells(terra.GetTransform().Position(), cells))
                if (cell->Effect)
                    cell->Effect->Destroy();
            // Until the navigation mesh is made anew, its cells still count as ground.
            Dock::DoWhen(
                &terra, [] { return !LocalNavMeshBuilder::I || LocalNavMeshBuilder::I->IsSettled(); },
                [&terra] { GlobalGridController::ShowGridPoints(terra, std::nullopt); });
        }
    }

    void GlobalMapGenerator2::CreateHollows()
    {
        if (PlayerModel::IsTutorialStart())
            return;
        ClearHollowMap();
        edges_ = MakeRef<EdgePieces>(Model->Map, *HollowRoot);
    }

    void GlobalMapGenerator2::ClearHollowMap()
    {
        // EdgePieces holds only links to its objects and doesn't destroy them when it goes, so
        // they are removed through their root.
        HollowRoot->DestroyChildren();
        edges_ = nullptr;
    }

    Routine GlobalMapGenerator2::StartDestroyTerra(Link<TerraDataBehaviour> terra)
    {
        constexpr float dissolvePause = 0.1F, idlePause = 1;
        constexpr float rotten = 0.5F; // it has holes that glow, and is still seen well enough to walk on

        Materials::I->DissolveTerra->Set("_Progress", rotten);
        // Set before the first wait, so that a CatchUp in the meantime sees that this terra is
        // already on its way down.
        terra->IsInDestroyList = true;
        CloseTriggers(terra->Data->GetPosition());
        std::vector<Link<MeshRenderer>> cubes;
        std::ranges::copy(ShownBelow<MeshRenderer>(terra->GetObject()), std::back_inserter(cubes));
        const auto shake = Tweens::ShakePosition(terra->GetTransform(), ShakeSeconds, Vector3::One * ShakeStrength);
        const float deadline = Times::TimeFromStartup + CollapseSeconds;
        do
        {
            const bool isDissolving = !cubes.empty();
            if (isDissolving)
            {
                // The picked cube is swapped to the end and popped there, so each one gets its
                // turn once, in random order. With 0.1 seconds for each, 300 cubes take about 30
                // seconds; after that the loop only checks once a second whether it may end.
                std::swap(Chance::Source().Pick(cubes), cubes.back());
                if (cubes.back())
                    MaterialsExt::SetMaterial(*cubes.back(), Materials::I->DissolveTerra);
                cubes.pop_back();
            }
            co_await Seconds{isDissolving ? dissolvePause : idlePause};
            if (!terra)
                co_return;
            // Behind a page nothing can be felt that stands there: it would be left in the air.
        } while (Times::TimeFromStartup < deadline || !UIController::IsInGame() ||
                 PlayerLinks::PlayerMapPos().IsEqual(*terra->Data));

        // The shake moves the same transform and would work against the sinking.
        shake.Kill();
        TakeAlong(*terra);
        // With false the object outlives its place on the map, so that ClearGround can still read
        // it and the loop below can let it sink.
        DestroyTerra(*terra, false);
        ClearGround(*terra);
        for (int frame = 0; frame < SinkingFrames && terra; ++frame)
        {
            // At a scale of 1, frame 8 lowers it by 1 metre and frame 16 by 2, so it falls faster
            // and faster.
            terra->GetTransform().Move(-Vector3::Up * (SinkingGain * Clock::Scale() * static_cast<float>(frame)));
            co_await NextFrame{};
        }
        if (terra)
            terra->DestroyWithSpawnPoint();
    }

    bool GlobalMapGenerator2::DestroyTerra(TerraDataBehaviour& terra, bool destroy)
    {
        // Keeps the record alive for the steps after DestroyTerraInMap, which may have destroyed
        // the terra itself.
        const auto record = terra.Data;
        if (!DestroyTerraInMap(record->X, record->Y, destroy))
            return false;
        // The server has struck them off already, and tells nobody.
        for (const auto& building : BuildingList::I().Model->GetBuildings(record->GetPosition()))
            BuildingList::I().OnRemove(building);
        GameEvents::RiseOnTerraCaptured(record);
        return true;
    }

    bool GlobalMapGenerator2::DestroyTerraInMap(int x, int y, bool destroy)
    {
        auto* terra = GetTerraByCooOrNull(x, y);
        if (!terra)
            return false;
        // Nobody walks on it from now on, however long it takes to sink.
        if (LocalNavMeshBuilder::I)
            LocalNavMeshBuilder::I->RemoveFromNavmesh(terra->GetObject());
        if (destroy)
            terra->DestroyObject();
        // Both maps must lose the terra before Open is called, because it plans nothing for a cell
        // that still has one.
        Maps[static_cast<size_t>(x)][static_cast<size_t>(y)] = nullptr;
        Model->Map.Maps[static_cast<size_t>(x)][static_cast<size_t>(y)] = nullptr;
        if (edges_)
            edges_->Open(Model->Map, MapPos(x, y));
        return true;
    }
}
