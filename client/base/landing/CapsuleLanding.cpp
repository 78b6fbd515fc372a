// From the player's word to the server's request, and from the server's record to an object of the scene.

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/buildings/WallView.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/landing/GostWalls.h"
#include "client/base/landing/LandingSystem.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/world/UIPlayController.h"
#include "common/quests/dialogs/EReplica.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingTemplate.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/Util.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Client
{
    // Checks the chosen place and the limit, then sends the building down the path that fits its
    // kind. The order of the cases matters: a capsule already landed is moved and not bought,
    // walls are taken before the test for relocated buildings, and whatever is left over is paid
    // for. Only relocation, walls and the paid path pass onLand on; the other cases don't call it.
    void CapsuleManager::LandBuilding(const Action& onLand)
    {
        if (!_capsuleDummy)
            return;
        // The dummy of a wall only begins a line: what counts is what the player has chosen.
        const bool isWall = EnumsExtensions::IsWall(_selectedBuilding->Id);
        if (!_isPosibleLand && !(isWall && GostWalls::IsAnySelected()))
            return PlayerLinks::ShowReplica(EReplica::NotPossibleBuild);

        // The model must have the chosen place before the paths below work out buffs from it and
        // send it to the server.
        SetPositionToModel();
        if (!Construction::IsWithinLimit(*_selectedBuilding, *PlayerModel::I->GetBuildings(), PlayerModel::Location()))
        {
            ShowHint("BaseLimit");
            return PlayerLinks::ShowReplicaSystem(TextResource::ДостигнутоПредельноеКоличествоЗданийНаЗемле);
        }

        const auto id = _selectedBuilding->Id;
        if (_selectedBuilding->IsLanding())
            Relocate(onLand);
        else if (_selectedBuilding->IsTactic() || id == EBuilding::Big || id == EBuilding::TransportShip)
        {
            LandBuilding(_selectedBuilding, true);
            Close();
        }
        else if (id == EBuilding::Flag)
        {
            UIPlayController::I->ShowElementsForFlag(_selectedBuilding);
            LandBuilding(_selectedBuilding, true);
        }
        else if (isWall)
            LandWalls(_selectedBuilding, onLand);
        else if (Construction::IsRelocated(*_selectedBuilding) || EnumsExtensions::IsBuildBonus(id))
            LandBonus();
        else
            LandForPrice(onLand);
    }

    void CapsuleManager::LandBonus()
    {
        constexpr float againAfter = 0.1F;

        // Held in a local, because Clear may drop the selection before the building is sent.
        const auto building = _selectedBuilding;
        // The count still includes the one being landed: with 2 another is left and a new dummy is
        // set up after a moment, with 1 the building mode ends. A relocated building is a single
        // piece, so it gets no second dummy.
        if (!Construction::IsRelocated(*building) &&
            PlayerModel::I->Player->Bonuses.Count(EnumsExtensions::ToBonus(building->Id)) > 1)
            Dock::SetDelay(_capsuleDummy, againAfter, [this] { SetBuilding(true); });
        else
        {
            Clear(false);
            UIPlayController::I->SetNormalMode();
        }
        LandBuilding(building, true);
    }

    void CapsuleManager::LandForPrice(const Action& onLand)
    {
        const auto cost = _selectedBuilding->GetBuildCost();
        // The form is tested before TryBuy, so a drone that doesn't fit ends the landing with a
        // hint and without a purchase.
        if (EnumsExtensions::IsDron(cost.Currency) &&
            !PlayerModel::I->TryUseDron(cost.Currency, _selectedBuilding->Form + _selectedBuilding->Type()->BaseForm))
            return ShowHint("BaseDroneForm");
        // The building is captured by itself, as the selection may have changed by the time the
        // purchase goes through. The guard ties the callback to this manager, whose methods it
        // uses.
        PlayerModel::I->TryBuy(cost, Lifetime(this).Guard(
                                         [this, building = _selectedBuilding, onLand]
                                         {
                                             LandBuilding(building, true);
                                             if (onLand)
                                                 onLand();
                                         }));
    }

    void CapsuleManager::Relocate(const Action& onLand)
    {
        constexpr float mainFlight = 3, otherFlight = 7;

        const auto capsule = _selectedBuilding;
        // Buffs depend on the ground, so they are taken again for the new place.
        capsule->Buffs = GlobalGridController::GetBuffsFromTerra(*capsule);
        // From here on only the local reference is sure to hold the capsule; the flight and its
        // callback use that one.
        Clear(false);
        UIPlayController::I->SetNormalMode();
        // The landing capsule flies for 3, any other for 7. The callback runs without this
        // manager, so it needs no guard.
        LandingSystem::I->Replace(capsule, capsule->Id == EBuilding::Landing ? mainFlight : otherFlight,
                                  [capsule, onLand]
                                  {
                                      if (onLand)
                                          onLand();
                                      GameEvents::RiseOnPlayerBuild(capsule);
                                  });
    }

    void CapsuleManager::LandFlag(EBuilding type)
    {
        if (!_selectedBuilding || !EnumsExtensions::IsFlag(_selectedBuilding->Id))
            return PlayerLinks::ShowReplica(EReplica::NotPossibleBuild); // no place for a flag was tapped
        // The land may be null; then there is nothing to forbid the flag.
        const auto* terra = ServerComponentsExt::GetTerra(*_selectedBuilding);
        if (terra && terra->IsInDestroyList) // since he has opened the list
            return PlayerLinks::ShowReplica(EReplica::NotPossibleBuild);
        // Taking the flag out of the selection makes a second call stop at the first check instead
        // of landing the same flag twice. The chosen type has to be set before the request is
        // sent.
        const auto flag = std::exchange(_selectedBuilding, nullptr);
        flag->Id = type;
        LandBuilding(flag, true);
        if (SpawnSystem::I)
            SpawnSystem::I->BattleFinish(ServerComponentsExt::GetTerra(*flag));
        UIPlayController::I->CloseCurrentUI();
    }

    // Sends one building to the server. With one set, the follow-up of AfterBuild runs here;
    // LandWalls passes false for each post and runs it once for the whole line.
    void CapsuleManager::LandBuilding(const Ref<Building>& building, bool one)
    {
        auto& game = *ServerController::Game;
        building->Buffs = GlobalGridController::GetBuffsFromTerra(*building);
        game.SendBuildingComand(building, EBuildingComand::Land);
        if (one)
            AfterBuild(building, false);
        if (EnumsExtensions::IsDron(building->Type()->Currency))
            DestroySystem::DronFlyAnimation(ServerComponentsExt::GetPosition(*building), 1, 1, true);
        // If blocks of land or ice lie under the building, a second command asks for plates.
        // Plates and traps themselves are left out, so a plate doesn't ask for more plates.
        if (building->Id != EBuilding::ZTrap && building->Id != EBuilding::EcoPlate &&
            building->Id != EBuilding::ZPlate && !GetTerraCubesUnder(*building).empty())
            game.SendBuildingComand(building, EBuildingComand::AddPlates);
    }

    void CapsuleManager::AfterBuild(const Ref<Building>& building, bool reset)
    {
        if (reset)
            Clear(false);
        // Listeners and remarks may throw; catching it here lets the dummy of a capsule still be
        // removed below.
        try
        {
            GameEvents::RiseOnPlayerBuild(building);
            if (const auto remark = TextLocalExt::GetRandomReplica(building->Id); !remark.empty())
                PlayerLinks::ShowReplica(remark);
        }
        catch (const std::exception& failure)
        {
            Log::Error(std::string("OnPlayerBuild: ") + failure.what());
        }
        if (building->IsCapsule())
            DestroyDummy();
    }

    // ---- walls ----

    void CapsuleManager::LandWalls(const Ref<Building>& wall, const Action& onLand)
    {
        // Posts and the pieces between them part ways here: posts are paid for and landed one by
        // one, pieces cost nothing and go to the server in one list.
        std::vector<Ref<Building>> posts, pieces;
        for (const auto* ghost : GostWalls::GetChosen())
        {
            // Each ghost needs a deep clone, as the copies differ in place and must not share one
            // position.
            const auto copy = Serialization::DeepClone(wall);
            ServerComponentsExt::SetPosition(*copy, ghost->GetTransform());
            (ghost->IsStolb ? posts : pieces).push_back(copy);
        }

        auto toBuy = static_cast<int>(posts.size());
        if (Construction::IsRelocated(*wall) && toBuy > 0) // the first is the one that he has taken down
        {
            --toBuy;
            for (const auto& post : posts)
                if (post != posts.front())
                    post->E = nullptr;
        }
        // Only posts count: 4 posts at 50 cost 200, or 150 when the first is a relocated one. A
        // line of pieces alone costs 0.
        auto cost = wall->GetBuildCost();
        cost.Ammount *= toBuy;
        // Everything is captured by value, because the purchase may go through after this method
        // has returned.
        const auto land = [=, this]
        {
            for (const auto& post : posts)
                LandBuilding(post, false);
            // The model gets the new pieces with the server's answer, and none when he refuses.
            auto all = BuildingList::I().Model->Walls;
            // The request carries the old walls together with the new pieces, so they are joined
            // in a copy and the model's list stays as it was.
            all.insert(all.end(), pieces.begin(), pieces.end());
            ServerController::Game->SendWalls(all, wall->Id == EBuilding::EcoPlate ? EBuildingsContainer::Plates
                                                                                   : EBuildingsContainer::Walls);
            // Once for the whole line, with a reset that clears the selection; the posts above
            // were landed without this step.
            AfterBuild(wall, true);
            if (onLand)
                onLand();
            else
                UIPlayController::I->SetNormalMode();
        };
        PlayerModel::I->TryBuy(cost, Lifetime(this).Guard(land));
    }

    void CapsuleManager::LandWall(const Ref<Building>& wall, bool first)
    {
        constexpr float growth = 5, spread = 4;

        const auto position = ServerComponentsExt::GetPosition(*wall);
        auto* place = Clone(
            PrefabExt::GetWallPrefab(*wall),
            {.Parent = NonTacticalRoot, .Position = position, .Rotation = ServerComponentsExt::GetRotation(*wall)});
        if (!place)
            return Log::Error("Building not found: " + wall->ToString());
        place->GetObject().AddComponent<WallView>().Show(wall);
        // Ordinary walls are done once they are shown; what follows clears the ground for plates.
        if (wall->Id != EBuilding::ZPlate && wall->Id != EBuilding::EcoPlate)
            return;

        // Goes over a copy of the list, since the loop destroys triggers and the list may change
        // under it.
        for (const auto& trigger : std::vector(TerraTriggerController::Triggers))
        {
            // Height is ignored: a trigger counts when it is within 1 of the plate on the ground
            // plane.
            if (!trigger || !ClientPositionExt::IsEqualXZ(trigger->GetTransform().Position(), position, 1))
                continue;
            trigger->GoWithGround();
            // A turret outlives its nanites, and a block of the land keeps its number: stored changes go by it.
            const bool isGuest =
                trigger->GetComponent<BuildingFrontController>() || trigger->GetComponentAbove<TerraDataBehaviour>();
            isGuest ? trigger->Destroy() : trigger->DestroyObject();
        }
        // A plate that isn't newly landed appears at once, with no growth and no falling blocks.
        if (!first)
            return;
        place->GetObject().GetOrAddComponent<MeshHolder>().DissolveBuildTimed(growth);
        // The blocks fall only after the plate has grown, and at a random moment so that
        // neighbouring plates don't drop theirs together: a Rand of 0.5 gives 5 + 4 * 0.5 = 7.
        Dock::SetDelay(place, growth + spread * static_cast<float>(Util::Rand()),
                       [wall] { DropTerraCubesUnder(*wall); });
    }

    // ---- what the server has landed ----

    BuildingFrontController* CapsuleManager::InstantiateBuilding(const Ref<Building>& building, bool first)
    {
        // A building without a prefab is logged and gives null, so callers must check the result.
        const auto* original = PrefabExt::GetPrefab(*building);
        if (!original)
        {
            Log::Error("Building not found: " + building->ToString());
            return nullptr;
        }
        auto* view = Clone(original, {.Parent = NonTacticalRoot,
                                      .Position = ServerComponentsExt::GetPosition(*building),
                                      .Rotation = ServerComponentsExt::GetRotation(*building)});
        // The copy takes the prefab's own name, so it can be found by it.
        view->GetObject().Name = original->Name();
        view->Land(building, first);
        return view;
    }

    std::vector<Object*> CapsuleManager::GetTerraCubesUnder(const Building& building)
    {
        constexpr float height = 2;

        // One less than the grid span, to keep blocks that merely border on the building out of
        // the cast: a step of 4 and a size of 2 would give 7.
        const float side = static_cast<float>(GlobalGridController::GridStep * building.GetSize() - 1);
        std::vector<Hit> hits;
        // The box is cast straight down from the building's position and reaches no deeper than
        // its height of 2. It gathers everything it meets, so the loop below keeps only blocks and
        // ice.
        Physics::CastBox({ServerComponentsExt::GetPosition(building), -Vector3::Up}, {side, height, side}, {}, hits,
                         {.Length = height});
        std::vector<Object*> blocks;
        for (const auto& hit : hits)
            if (Tags::IsCube(*hit.Collider) || Tags::IsIce(*hit.Collider))
                blocks.push_back(&hit.GetObject());
        return blocks;
    }

    void CapsuleManager::DropTerraCubesUnder(const Building& building)
    {
        // The blocks are looked up at the moment of the fall, so for a plate that has just grown
        // the list isn't out of date.
        DestroySystem::DestroyTerraBlocks(GetTerraCubesUnder(building));
    }
}
