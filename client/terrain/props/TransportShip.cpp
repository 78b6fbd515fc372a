/*
 * Takes a ship through waiting, landing, loading and departure. Land and OnEnable both lead to
 * Resume, which picks the stage from the task and the building: leave, stand landed, or wait as a
 * ghost. FlyToLandWait holds the ghost until OkTime and then hands over to FlyToLand, which plays
 * the landing and may borrow the camera. Stages change through SetState, which also tells the rest
 * of the game.
 */
#include "client/terrain/props/TransportShip.h"

#include "base/Records.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/base/landing/StepAside.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/LoadingSystem.h"
#include "client/quests/NotificationPersonController.h"
#include "client/terrain/props/TransportEngineEffect.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/ui/Attention.h"
#include "client/ui/UIObjects.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/buildings/BuildingComand.h"
#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    RECORDS(TransportShip)

    int TransportShip::ToPrilet(const Common::Building& ship)
    {
        return Times::GlobalSecondsFromNow(ship.T + FlightSeconds);
    }

    void TransportShip::Land(const Ref<Common::Building>& building, bool first)
    {
        Init(building);
        if (first)
        {
            StepAside(*building);
            TerraTriggerController::RemoveInRadius(building->GetTerraPos(), building->GetSize(), ETerraTrigger::Plant);
            UIObjects::NotificationPerson()->Drop(ETutorialExpress::TitanStart); // he has found its place
        }
        OnBuildingChange.Add(this, &TransportShip::SetWaitTime); // it may be hurried
        Resume();
        if (Person)
            Person->SetIsShowHealth(EShowHealth::Hide);
    }

    void TransportShip::OnEnable()
    {
        BuildingFrontController::OnEnable();
        if (Building)
            Resume();
    }

    void TransportShip::Resume()
    {
        // This comes before any wait is started, since OkTime begins at the largest int and the
        // ship would otherwise not come.
        SetWaitTime();
        const auto& tasks = PlayerModel::I->TerraPlayer->Dayliks;
        // Without this return, enabling the ship in mid-flight could start a second wait beside
        // the flight.
        if (State == EShipState::FlyToLand || State == EShipState::FlyFromLand)
            return; // that goes on by itself
        if (!tasks || !tasks->GetDaylik(ETask::Titan))
            return FlyFromLand();
        // A building that is already on has had its landing, so the ship just stands there and the
        // flight is not played again.
        if (Building->IsSpecOn())
            return SetState(EShipState::Land);
        // FlyToLand takes the ghost's material and layer away again. It expects to find the
        // MeshHolder that is added here.
        GetObject().GetOrAddComponent<MeshHolder>().SetMaterial(Materials::I->BuildPosible);
        GetObject().Layer = Layers::IgnoreRaycast;
        // An inactive ship starts no wait; OnEnable comes back here later.
        if (IsActive())
            Run(FlyToLandWait());
    }

    void TransportShip::SetState(EShipState state)
    {
        // The state is stored before the event, so listeners that read State see the new one.
        State = state;
        GameEvents::OnTitanShip(*this, state);
    }

    void TransportShip::SetWaitTime()
    {
        // With T = 1000 the ship is due at global second 10000. The waiting loop reads OkTime on
        // each pass, so a changed T takes effect during a wait.
        OkTime = Building->T + FlightSeconds;
    }

    void TransportShip::HideEngines()
    {
        // OnStart calls this, and a landing that has already begun must keep its jets.
        if (State != EShipState::FlyToLand)
            Effect->Hide();
    }

    // The camera goes there in a straight line, which must not lead through the ship.
    void TransportShip::TakeSideOfCamera()
    {
        // In the ship's own space the sign of X tells the side. With the camera at X = -4 and
        // CamPos1 at X = 6 the product is -24, so both places are mirrored: 6 becomes -6, and a
        // turn of 30 about Y becomes -30. A product of zero or more leaves them as they are.
        const auto eye = GetTransform().ToLocal(CameraSystem::MainCamera->GetTransform().Position());
        if (eye.X * CamPos1->LocalPosition().X >= 0)
            return;
        for (auto* place : {CamPos1.Get(), CamPos2.Get()})
        {
            const auto at = place->LocalPosition(), angles = place->LocalAngles();
            place->SetLocalPosition({-at.X, at.Y, at.Z});
            place->SetLocalAngles({angles.X, -angles.Y, angles.Z});
        }
    }

    Routine TransportShip::FlyToLandWait()
    {
        constexpr float afterLoading = 3;

        SetState(EShipState::Wait);
        // The landing should not start behind the loading screen. Even a ship that is overdue
        // waits for its end and three seconds more.
        while (LoadingSystem::I)
            co_await Seconds{1};
        co_await Seconds{afterLoading};
        while (Times::Now < OkTime)
            co_await Seconds{1};
        // The flight is run by the frame hub and holds a link instead of this, so it has to test
        // the link after its waits before it uses the ship again.
        FrameLoop::Hub().Run(FlyToLand(this));
    }

    Routine TransportShip::FlyToLand(Link<TransportShip> ship)
    {
        constexpr float untilSeen = 7, cameraIn = 3, watched = 8, cameraOut = 2, farClip = 35;

        // If the building has been switched on in the meantime, the command must not go out a
        // second time.
        if (ship->Building->IsSpecOn())
            co_return;
        ship->SetState(EShipState::FlyToLand);
        ServerController::Game->SendBuildingComand(ship->Building, EBuildingComand::OnOff);
        // The local state changes at once, without waiting for the server's answer.
        ship->Building->State = EBuildingState::On;
        ship->Animator->SetTrigger(Down);
        ship->Effect->Show();
        ship->GetComponent<MeshHolder>()->ResetMaterial();
        co_await Seconds{untilSeen};
        if (!ship)
            co_return;

        const auto camera = CameraSystem::I;
        // The answer is kept, so that the camera is released below only if it was taken here.
        const bool isWatched = Attention::MayCome(EGuest::Ship); // else he goes on with what he does
        if (isWatched)
        {
            ship->TakeSideOfCamera();
            camera->MoveFixedTo(*ship->CamPos1, cameraIn, true, true);
            CameraSystem::MainCamera->Far = farClip;
        }
        // The end is fixed once, when the lambda is made, and both waits share it. If a battle
        // starts 3 seconds into the 8, the camera is let go at once, and the ship still lands
        // after the remaining 5.
        const auto isDown = [end = Times::TimeFromStartup + watched] { return Times::TimeFromStartup >= end; };
        co_await Until{[isDown] { return isDown() || PlayerLinks::IsBattle; }};
        if (camera && isWatched)
            camera->MoveFixedStop(cameraOut);
        co_await Until{isDown};
        if (!ship)
            co_return;
        // Only now does the ship leave the layer that rays ignore.
        ship->GetObject().Layer = Layers::Player;
        ship->Effect->Hide();
        ship->SetState(EShipState::Land);
    }

    void TransportShip::FlyFromLand()
    {
        constexpr float untilEngines = 1, untilGone = 20;

        // A second call would set the timers again and send Destroy twice.
        if (State == EShipState::FlyFromLand)
            return;
        Animator->SetTrigger(Up);
        StopSimWork();
        Dock::SetDelay(this, untilEngines, [this] { Effect->Show(); });
        // Destroy goes out 20 seconds after the start of the departure, which leaves the clip time
        // to play.
        Dock::SetDelay(this, untilGone,
                       [this] { ServerController::Game->SendBuildingComand(Building, EBuildingComand::Destroy); });
        SetState(EShipState::FlyFromLand);
    }

    void TransportShip::StartSimWork()
    {
        // The ship may be asked to start more than once, but it stands in the list of targets only
        // once.
        if (std::ranges::count(SimulyantsSystem::I->Targets, this) == 0)
            SimulyantsSystem::I->AddTarget(*this);
    }

    void TransportShip::StopSimWork()
    {
        if (SimulyantsSystem::I)
            SimulyantsSystem::I->RemoveTarget(*this);
    }

    void TransportShip::OnBringCollection()
    {
        if (State == EShipState::FlyFromLand) // he comes too late
            return;
        // The count is raised here at once, and the command reports the same step to the server.
        ++Building->Melt;
        ServerController::Game->SendBuildingComand(Building, EBuildingComand::AddMelt);
    }

    void TransportShip::SpawnEffect(int step)
    {
        // The clips pass these as plain numbers, 0 for jets to 3 for departure, so the order must
        // stay as it is. Other numbers do nothing.
        enum EStep
        {
            Jets,
            Dust,
            Arrival,
            Departure
        };

        if (step == Jets || step == Dust)
            for (const auto& particles : step == Jets ? Effect->EngineFlash : Effect->EngineSmoke)
            {
                particles->SetActive(true);
                particles->Play();
            }
        else if (step == Arrival || step == Departure)
            AudioCollection::PlayUIsound(step == Arrival ? AudioCollection::BuildTransportShipArrival
                                                         : AudioCollection::BuildTransportShipFlyAway);
    }
}
