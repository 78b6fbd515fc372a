/*
 * Keeps the base's model, its scene objects and the grid in step as buildings load, land, change
 * and go. Server commands enter through one OnChanges overload, which finds the local building by
 * its coordinates and alters it; the other overload then tells the type's own handler, the
 * player's rating, the game events and the view. CatchUp compares a whole stored base with the
 * model and sends the differences down the same paths. Model and CapsuleManager have to be there
 * before changes are accepted, and a view must exist before a building is reported as added,
 * because the timers end without one. Requests made here, such as Destroy, just send a command and
 * leave the model alone.
 */
#include "client/base/buildings/BuildingList.h"

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/WallView.h"
#include "client/base/grid/DecalesControler.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/terra/TerraTag.h"
#include "client/toolkit/EBuildingAction.h"
#include "client/toolkit/GameEvents.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingTemplate.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/timers/ETimer.h"
#include "common/timers/TimerRestoreSystem.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RESETS(Map, BuildingList::I())

    namespace
    {
        constexpr float GrassDelay = 2;
        constexpr float RemovalPeriod = 120; // seconds between two buildings of a lost terra

        // Tells which walls need a post at one end at least. Other kinds in Model->Walls, EcoPlate
        // among them, are never dropped for want of one.
        bool HangsOnPosts(EBuilding type)
        {
            return type == EBuilding::Wall || type == EBuilding::WallLaser ||
                   (EnumsExtensions::IsWall(type) && type != EBuilding::EcoPlate);
        }
    }

    BuildingList& BuildingList::I()
    {
        // Lives until the program ends, which is why timers and delayed calls may capture this.
        static BuildingList instance;
        return instance;
    }

    // ---- loading ----

    void BuildingList::Load(BaseBuildings& save)
    {
        // Keeps a pointer, not a copy: the save has to outlive its use here, and later changes are
        // written straight into it.
        Model = &save;
        map_ = GlobalMapGenerator2::Model;
        PlayerModel::I->SetBuildings(save.GetPlayerBuildings(PlayerModel::Id()));

        // Without its source a building would report that its energy has gone, and then that it is back.
        auto buildings = save.Buildings;
        // Sorts a local copy, so the save keeps its order. Radar, generator, wall, generator
        // becomes generator, generator, radar, wall. A building without a type counts as no
        // source.
        std::ranges::stable_partition(buildings,
                                      [](const auto& building)
                                      {
                                          const auto* type = building->Type();
                                          return type && type->IsEnergySource();
                                      });
        // Holds back CalcCP for each building; it runs once after the loop instead. As failures
        // are caught inside the loop, one bad building neither stops the others nor leaves the
        // flag set.
        isLoading_ = true;
        for (const auto& building : buildings)
            try
            {
                Load(building);
            }
            catch (const std::exception& failure)
            {
                Log::Error(fmt::format("Загрузка здания {0} не удалась: {1}", building->ToString(), failure.what()));
            }
        isLoading_ = false;
        CalcCP();

        for (const auto& wall : save.Walls)
            CapsuleManager::I->LandWall(wall, false);
        for (const auto& old : save.OldBuildings)
            DecalesControler::I->ShowDecal(*old);
        // Model is read when the delay has passed, not now, since it may have been reset by then;
        // in that case there is nothing to plant.
        Dock::SetDelay(CapsuleManager::I, GrassDelay, [this] { ShowGrass(Model ? Model->Buildings : List()); });
    }

    void BuildingList::Load(const Ref<Building>& b)
    {
        // The view comes first: the handlers called by OnChanges look it up to set marks and
        // switch it on or off.
        CapsuleManager::I->InstantiateBuilding(b, false);
        OnChanges(b, EBuildingAction::AddLoad);
    }

    void BuildingList::ShowGrass(const List& buildings)
    {
        if (TerrainLoader2::I)
            for (const auto& building : buildings)
                TerrainLoader2::I->PlantTreesInCircle(*building);
    }

    // ---- changes ----

    void BuildingList::OnChanges(const Ref<Building>& building, EBuildingComand command)
    {
        if (!Model || !CapsuleManager::I)
            return; // the map will bring it when it is loaded again
        // Handled before the lookup because a landing building needn't have a local counterpart
        // yet.
        if (command == EBuildingComand::Land)
            return OnLand(building);
        // What arrives is a separate object. The views and timers hold the local one, so the cases
        // below copy values into it; just AddForm swaps the object itself.
        const auto local = Model->GetByCoordinates(*building);
        if (!local)
            return Log::Error(fmt::format("Building for {0} not found: {1}", NameOf(command), building->ToString()));

        auto* view = BuildingExt::GetView(*local);
        switch (command)
        {
        case EBuildingComand::Change:
            local->CopyFrom(building.get());
            OnChanges(local, EBuildingAction::Update);
            if (view)
                view->ReinitPerson();
            break;
        case EBuildingComand::Destroy: OnRemove(local); break;
        case EBuildingComand::Rotate:
            local->RY = building->RY;
            if (view)
                view->Rotate(ServerComponentsExt::GetRotationV3(*building));
            break;
        case EBuildingComand::Repair:
            if (view)
                view->SetHealthRepair(building->HP);
            break;
        case EBuildingComand::BuildFinish:
            // Set before the view and the handlers are told, so that they find a finished
            // building.
            local->State = EBuildingState::Normal;
            if (view)
                view->FinishBuild();
            OnChanges(local, EBuildingAction::Update);
            break;
        case EBuildingComand::AddForm:
            // Removed as replaced, so that walls leaning on it survive the moment between the old
            // form and the new. Left to OnLand, the removal would count as final and drop them.
            Remove(local, true);
            OnLand(building);
            break;
        default: break;
        }
    }

    void BuildingList::OnChanges(const Ref<Building>& b, EBuildingAction action)
    {
        switch (b->Id)
        {
        case EBuilding::TacticOutpost: OutpostChange(*b); break;
        case EBuilding::TacticPlant: ZavodChange(*b); break;
        case EBuilding::TacticRadar: RadarChange(b, action); break;
        case EBuilding::TacticHarvester: HarvesterChange(b, action); break;
        case EBuilding::EcoAmplifier:
        case EBuilding::EcoAmplifierExpl:
        case EBuilding::EcoAmplifierAcid: AmplifierChange(b, action); break;
        default: break;
        }
        // While loading, Load does this once at the end.
        if (!isLoading_)
            CalcCP();
        GameEvents::RiseOnChangeBuilding(b, action);
        if (auto* view = BuildingExt::GetView(*b))
            view->OnBuildingChange();
    }

    // Brings the model to a stored state in three passes: first what is gone, then what is new or
    // different, then the walls, which need the posts from the second pass on the grid.
    void BuildingList::CatchUp(const BaseBuildings& stored)
    {
        if (!Model || !CapsuleManager::I)
            return;
        // Goes through a copy, because Remove takes entries out of Model->Buildings. A building of
        // another Id on the same place is removed as well, and the next loop lands the stored one.
        // Local buildings stay, as the server doesn't know them.
        for (const auto& known : List(Model->Buildings))
            if (const auto same = stored.GetByCoordinates(*known);
                (!same || same->Id != known->Id) && !ServerComponentsExt::IsLocal(*known))
                Remove(known, true); // the walls come below
        for (const auto& building : stored.Buildings)
        {
            // The order of the tests matters. A new form replaces the building whatever its state;
            // two unfinished ones lead to a question to the server; after that a difference in
            // state decides. Unfinished here but Normal in the store gives BuildFinish, Normal
            // here but another state there gives Change, and one that is Off here is left as it
            // is.
            const auto known = Model->GetByCoordinates(*building);
            if (!known)
                OnLand(building);
            else if (known->Form != building->Form)
                OnChanges(building, EBuildingComand::AddForm);
            else if (known->IsBuild() && building->IsBuild()) // the citizens may have ended it unheard
                ServerController::Game->SendBuildingComand(known, EBuildingComand::HP);
            else if (known->State != building->State && known->State != EBuildingState::Off) // as nanites leave it
                OnChanges(building, known->IsBuild() ? EBuildingComand::BuildFinish : EBuildingComand::Change);
        }
        SetWalls(stored.Walls);
    }

    void BuildingList::CalcCP()
    {
        // A copy, so that leaving out the local buildings for the count doesn't take them from the
        // player.
        auto known = *PlayerModel::I->GetBuildings(); // to the server, too
        std::erase_if(known.BuildingsList, [](const auto& b) { return ServerComponentsExt::IsLocal(*b); });
        PlayerModel::I->Player->Rating.TerraCP.Set(known.CountCP());
    }

    void BuildingList::OnLand(const Ref<Building>& building)
    {
        // The model keeps one building a place: the one that it drops must leave the scene too.
        if (const auto replaced = Model->GetByCoordinates(*building))
            OnRemove(replaced);
        Model->Add(building);
        if (building->IsTactic())
            GlobalMapGenerator2::SetTacticalBuilding(ServerComponentsExt::GetPosition(*building), building->Id);
        // Model, then view, then report: the handlers rely on both being in place.
        CapsuleManager::I->InstantiateBuilding(building, true);
        OnChanges(building, EBuildingAction::AddNew);
    }

    // Takes the reference by value, so the building stays alive even if the caller passed the very
    // list entry that Remove erases.
    void BuildingList::OnRemove(Ref<Building> building)
    {
        Remove(building, false);
    }

    // isReplaced says that another building or a fresh set of walls follows, so hanging walls are
    // not to be cleared yet.
    void BuildingList::Remove(const Ref<Building>& building, bool isReplaced)
    {
        auto* view = BuildingExt::GetView(*building);
        // Read now, while the view is still whole; it decides below how the model lets go of the
        // building.
        const bool isUnknownToServer = view && view->IsLocal;
        // One on an enemy's terra was never in the model.
        if (Model && std::ranges::find(Model->Buildings, building) != Model->Buildings.end())
            isUnknownToServer ? Model->Destroy(building) : Model->Remove(building);
        if (building->IsCapsule())
            GlobalMapGenerator2::RemoveTacticalBuilding(ServerComponentsExt::GetPosition(*building), building->Id);
        if (view)
            view->DoDestroyWithEffect();
        // Has to precede the next two steps. Both the energy and the search for posts go by the
        // grid, and would otherwise still find this building there.
        GlobalGridController::RemoveBuild(*building);
        if (const auto* type = building->Type(); type && type->IsEnergySource())
            GlobalGridController::SetEnergyAroundGenerator(*building);
        if (Model && !isReplaced && EnumsExtensions::IsWall(building->Id))
            RemoveWallsInAir();
        // Comes last, so that the handlers and CalcCP count without the building.
        OnChanges(building, EBuildingAction::Remove);
    }

    // Nothing leaves the model or the scene here; that is done by the Destroy case of OnChanges.
    void BuildingList::Destroy(const Ref<Building>& b)
    {
        ServerController::Game->SendBuildingComand(b, EBuildingComand::Destroy);
    }

    void BuildingList::AddLanding(const Ref<Building>& b, const Player& owner)
    {
        b->Owner = owner._id;
        if (b->Owner.empty())
            return Log::Error("Landing capsule owner not seted");
        // Keeps one landing capsule an owner in the model. The owner is checked first, since an
        // empty one can't tell whose earlier capsule to drop.
        std::erase_if(Model->Buildings, [&](const auto& old) { return old->IsLanding() && old->IsOwnedBy(b->Owner); });
        Model->Add(b);
        Load(b);
    }

    // ---- walls ----

    bool BuildingList::HasWallStolb(const TerraPos& pos) const
    {
        // Asks the grid and not the model, so the answer is right only after the grid has been
        // updated. A place without a cell has no post.
        const auto* cell = GlobalGridController::GetCell(pos);
        return cell && cell->Building && EnumsExtensions::IsWall(cell->Building->Id);
    }

    void BuildingList::RemoveWallsInAir()
    {
        const auto before = Model->Walls.size();
        for (const auto& wall : List(Model->Walls))
        {
            // A horizontal wall at (5, 0, 8) looks for posts at (5, 0, 7) and (5, 0, 9), any other
            // at (4, 0, 8) and (6, 0, 8). One post is enough to hold it; it goes when both are
            // missing.
            const auto along = wall->IsHorisontal() ? TerraPos(0, 0.0F, 1) : TerraPos(1, 0.0F, 0);
            if (HangsOnPosts(wall->Id) && !HasWallStolb(wall->GetTerraPos() - along) &&
                !HasWallStolb(wall->GetTerraPos() + along))
                RemoveWall(wall);
        }
        // The server gets the whole list of remaining walls, and just when some were dropped.
        if (Model->Walls.size() != before)
            ServerController::Game->SendWalls(Model->Walls, EBuildingsContainer::Walls);
    }

    // By value, because the wall is still needed to find its view after it has been erased from
    // the list.
    void BuildingList::RemoveWall(Ref<Building> b)
    {
        std::erase(Model->Walls, b);
        if (auto* view = WallView::Of(*b))
            view->DestroyObject();
    }

    void BuildingList::SetWalls(const List& walls)
    {
        if (!Model || !CapsuleManager::I)
            return;

        // Several walls may share a cell, hence a multimap; EqualsByCoordinates then picks the
        // right one. Walls without a view are left out, so they are landed anew and every entry
        // here has a view to call.
        std::multimap<std::pair<int, int>, Ref<Building>> old;
        for (const auto& wall : Model->Walls)
            if (WallView::Of(*wall))
                old.emplace(std::pair(wall->X, wall->Z), wall);
        for (const auto& wall : walls)
        {
            const auto [first, last] = old.equal_range({wall->X, wall->Z});
            const auto same =
                std::find_if(first, last, [&](const auto& entry) { return entry.second->EqualsByCoordinates(*wall); });
            // A matched wall keeps its scene object and is taken out of the map, so it can't be
            // matched twice. With two old walls on a cell and one of them in the new list, that
            // one is shown again and the other remains for the loop below to destroy.
            if (same == last)
                CapsuleManager::I->LandWall(wall, true);
            else
                WallView::Of(*old.extract(same).mapped())->Show(wall);
        }
        for (const auto& [place, gone] : old)
            WallView::Of(*gone)->DestroyObject();

        // Replaced before the check for hanging walls, which works on Model->Walls.
        Model->Walls = walls;
        RemoveWallsInAir();
    }

    // ---- terras that change hands ----

    void BuildingList::AddTerraBuildingsToPlayer(const std::string& newPlayerId, const MapPos& terraPosition)
    {
        const auto* terra = ServerComponentsExt::GetTerra(terraPosition);
        // A terra that can't be found counts as the enemy's, so nobody is won over or killed by
        // mistake.
        const auto fraction = terra ? terra->GetFraction() : EFraction::Enemy;
        Model->AddTerraBuildingsToPlayer(newPlayerId, terraPosition);
        for (const auto& building : Model->GetBuildings(terraPosition))
        {
            // The new owner is already in the model, so income timers start over for him.
            OnChanges(building, EBuildingAction::AddLoad);
            const auto* view = BuildingExt::GetView(*building);
            if (!view || !view->Person)
                continue;
            const auto group = building->GetGroupType();
            const auto before = view->Person->GetEFraction();
            // Going over to the player is for former enemies, bosses and the market; a person of
            // another fraction keeps it. Walls follow the terra either way, and a boss dies
            // instead when the player takes the land.
            const bool isWon =
                fraction == EFraction::Player &&
                (before == EFraction::Enemy || before == EFraction::Boss || building->Id == EBuilding::TerraMarket);
            if (group == EBuildingGroup::Boss && fraction == EFraction::Player)
                view->Person->Death(nullptr, false);
            else if (group == EBuildingGroup::Walls || isWon) // else he would fight for ever against his own radar
                view->Person->SetFraction(fraction);
        }
        // Calls off the slow demolition that DestroyTerraBuildings may have started under this id;
        // otherwise the new owner would go on losing buildings.
        TimerRestoreSystem::I.RemoveEvents(terraPosition.GetIdFromPos(ETimer::RemoveBuildings));
    }

    void BuildingList::RemoveTerraBuildingsFromPlayer(PlayerBuildings& buildings, const MapPos& terraPosition)
    {
        // Reports the loss, which ends the timers, but leaves the views standing.
        for (const auto& building : buildings.GetBuildingsFromTerra(terraPosition, true))
            OnChanges(building, EBuildingAction::Remove);
    }

    void BuildingList::DestroyTerraBuildings(const MapPos& terraPosition, bool immidiate, bool saveCapsules)
    {
        auto doomed = Model->GetBuildings(terraPosition);
        if (saveCapsules)
            std::erase_if(doomed, [](const auto& b) { return b->GetGroupType() == EBuildingGroup::Capsules; });
        // A champion's fortress stands as long as the land is his: nobody would be paid for a flag that decays.
        if (const auto* terra = ServerComponentsExt::GetTerra(terraPosition); terra && terra->Boss)
            std::erase_if(doomed, [](const auto& b) { return ServerComponentsExt::IsLocal(*b); });
        if (immidiate)
        {
            for (const auto& building : doomed)
                Destroy(building);
            return;
        }

        const auto id = terraPosition.GetIdFromPos(ETimer::RemoveBuildings);
        // Counted before the list is moved into the lambda, after which its size could no longer
        // be relied on.
        const int count = static_cast<int>(doomed.size());
        TimerRestoreSystem::I.RemoveEvents(id);
        // The lambda owns the list and takes one from its end at each tick. Three buildings go
        // after 120, 240 and 360 seconds, last one first. The tick count equals the list's size,
        // so back() never meets an empty list, and an empty one starts no timer at all.
        const auto destroyLast = [this, doomed = std::move(doomed)](SimpleEvent&) mutable
        {
            // One without a view has gone meanwhile, or its map has.
            if (BuildingExt::GetView(*doomed.back()))
                Destroy(doomed.back());
            doomed.pop_back();
        };
        if (count > 0)
            TimerRestoreSystem::I.AddEvent(id, RemovalPeriod, destroyLast, count);
    }

    void BuildingList::AddTerraBuildings()
    {
        if (Model->GetBuildings(EBuilding::TerraMarket).empty() && PlayerModel::I->Player->Account.IsMarket())
            AddTerraBuilding(ETerraTag::TerraMarket, EBuilding::TerraMarket);
    }

    void BuildingList::AddTerraBuilding(ETerraTag place, EBuilding id)
    {
        // Does nothing if no terra has the tag or the tag itself isn't found on it.
        if (auto* terra = GlobalMapGenerator2::I->GetNearestTerraWithTag(place, {}))
            if (const auto* tag = terra->PeekTerraTag(place))
                AddTerraBuilding(id, tag->GetTransform());
    }

    void BuildingList::AddTerraBuilding(EBuilding id, const Transform& tag)
    {
        // Serves just to carry Id and position in the command. It isn't added to the model here; a
        // building enters it through OnLand.
        const auto building = MakeRef<Building>();
        building->Id = id;
        ServerComponentsExt::SetPosition(*building, tag);
        // Needs the position set above, and asks for no landing where something already stands.
        if (!Construction::IsBuiltOver(*GlobalMapGenerator2::Model, *building))
            ServerController::Game->SendBuildingComand(building, EBuildingComand::Land);
    }
}
