/*
 * Lets the player pick a building and have a capsule carry it off. Show sets a ghost over each
 * building that may be moved, and a click on one checks the bonus and starts Lift. That brings the
 * capsule down, sends the server the command to take the building away and save it, and flies the
 * capsule up again. The player's stock of bonuses is only read here.
 */
#include "client/battle/buildings/ZRelocatorController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingRules.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/texts/TextResource.h"
#include "platform/animation/Animator.h"
#include "platform/objects/Clone.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Tweens.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    RECORDS(ZRelocatorController)

    namespace
    {
        // Takes over just the coordinates, so the ghost stands exactly where the real building
        // does; the other fields keep their defaults.
        Building RelocatorOver(const Building& building)
        {
            Building relocator;
            relocator.Id = EBuilding::ZRelocator;
            relocator.X = building.X;
            relocator.Y = building.Y;
            relocator.Z = building.Z;
            return relocator;
        }
    }

    void ZRelocatorController::Show()
    {
        UIPlayController::I->HideUI(false, true);
        // Buildings that are only local are passed over, and so is one for which no template could
        // be made. The ghost keeps the real building in BuildingSave, as its own record is only a
        // stand for the relocator.
        for (const auto& building : PlayerModel::I->GetBuildings()->BuildingsList)
            if (BuildingRules::CanBeRelocated(*building) && !ServerComponentsExt::IsLocal(*building))
                if (auto* ghost = CapsuleManager::I->CreateBuildingTemplate(RelocatorOver(*building)))
                    ghost->GetObject().AddComponent<ZRelocatorController>().BuildingSave = building;
    }

    void ZRelocatorController::OnClick()
    {
        // Checked at the click and not in Show, so the ghosts appear even to a player who has no
        // such bonus.
        if (PlayerModel::I->Player->Bonuses.Count(EBonus::ZRelocator) == 0)
        {
            PlayerLinks::ShowReplica(TextResource::НедостаточноБонусов);
            return UIPlayController::I->SetNormalMode();
        }
        UIPlayController::I->ShowCloser(true);
        SetActive(false);
        // Run on the hub because the ghost has just been switched off. Lift gets the building and
        // the ghost as arguments and uses no member of this controller.
        FrameLoop::Hub().Run(Lift(BuildingSave, &GetObject()));
    }

    // Both parameters are taken by value, so they live in the routine across its waits. The ghost
    // is a link, tested again before it is destroyed.
    Routine ZRelocatorController::Lift(Ref<Building> building, Link<Object> ghost)
    {
        constexpr float height = 20, flightSeconds = 2;

        // Worked out once, before the command is sent, so the way back up does not depend on the
        // building still being there.
        const auto place = ServerComponentsExt::GetPosition(*building);
        const Link<Object> capsule =
            Clone(PrefabExt::GetPrefab(EEnviroment::Relocator),
                  {.Parent = CapsuleManager::I->NonTacticalRoot, .Position = place + Vector3::Up * height});
        co_await Tweens::Move(capsule->GetTransform(), place, flightSeconds);
        co_await Seconds{1};
        if (!capsule) // the map was left
            co_return;
        capsule->GetComponentBelow<ParticleSystem>()->Play();
        // Sent about three seconds after the click, two for the flight and one for the pause. If
        // the map was left before that, nothing is sent and the building stays.
        ServerController::Game->SendBuildingComand(building, EBuildingComand::DestroyAndSave);
        ReplyWait::Begin(*CapsuleManager::I, OperationCode::BuildingAction);
        // Not awaited: the capsule rises by itself and is destroyed after the same two seconds,
        // while the ghost goes at once.
        Tweens::Move(capsule->GetTransform(), place + Vector3::Up * height, flightSeconds).SetEase(EEase::InQuad);
        capsule->Destroy(flightSeconds);
        if (ghost)
            ghost->Destroy();
    }
}
