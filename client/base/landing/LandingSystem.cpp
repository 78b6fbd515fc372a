/*
 * Swaps the player's main capsule for another and plays the camera flight of a landing. Both forms
 * of DoLand change a copy of the present capsule and hand it to Replace, which lets the old one
 * take off, waits, asks the server and later checks whether the old one has to come back. The
 * routines live across several waits, so what they hold may be gone after each one and is tested
 * again.
 */
#include "client/base/landing/LandingSystem.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "platform/animation/Animator.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(LandingSystem, Coordinator)

    void LandingSystem::OnWake()
    {
        I = this;
    }

    void LandingSystem::UnLand()
    {
        // Capsules without a view have nothing to take off and are skipped.
        for (const auto& capsule : PlayerModel::I->GetBuildings()->GetCapsules())
            if (auto* view = BuildingExt::GetView(*capsule); view && capsule->IsLanding())
            {
                view->UnLand();
                LOG(Info, fmt::format("UnLand{0}{1}", NameOf(capsule->Id), true));
            }
    }

    void LandingSystem::DoLand(EBuilding capsule)
    {
        constexpr float flight = 7;

        // A deep clone is changed, so the player's model keeps the old capsule until a new one
        // takes its place. Replace relies on this when it compares the two.
        auto next = Serialization::DeepClone(PlayerModel::I->Landing());
        next->Id = capsule;
        Replace(next, flight, nullptr);
    }

    void LandingSystem::DoLand(Vector3 position)
    {
        auto next = Serialization::DeepClone(PlayerModel::I->Landing());
        ServerComponentsExt::SetPosition(*next, position);
        Replace(next, 0, nullptr);
    }

    void LandingSystem::Replace(const Ref<Building>& capsule, float wait, std::function<void()> onSent)
    {
        // The routine runs on the hub and not on this component, so it holds a link and stops by
        // itself if the system goes during the wait.
        FrameLoop::Hub().Run(Replace(this, capsule, wait, std::move(onSent)));
    }

    Routine LandingSystem::Replace(Link<LandingSystem> system, Ref<Building> capsule, float wait,
                                   std::function<void()> onSent)
    {
        constexpr float longestFlight = 10;

        // The old capsule is remembered before any wait, because Landing() may give another one
        // afterwards.
        const auto old = PlayerModel::I->Landing();
        system->UnLand();
        co_await Seconds{wait};
        if (!system)
            co_return;
        ServerController::Game->SendSetMainCapsule(capsule);
        if (onSent)
            onSent();

        // When the server would not have the new one, the old one comes back.
        co_await Seconds{longestFlight};
        // The same capsule still in the model means that none replaced it, and a missing view
        // means that it did take off. Only both together bring it back.
        if (system && old && PlayerModel::I->Landing() == old && !BuildingExt::GetView(*old))
            CapsuleManager::I->InstantiateBuilding(old, true);
    }

    Routine LandingSystem::ShowLandingAnimation()
    {
        constexpr Vector3 high{-1, 35, 1}, steep{85, CameraSystem::DefaultAngle, 0};
        constexpr Vector3 low{-3, 8, 3}, gentle{70, CameraSystem::DefaultAngle, 0};
        constexpr float sight = 50, beat = 0.5F, descent = 1.5F;

        // Without a view or a camera there is nothing to play. Both are held as things that may
        // vanish, and are tested again after each wait.
        const auto capsule = PlayerModel::I->Landing();
        const Link<BuildingFrontController> view = capsule ? BuildingExt::GetView(*capsule) : nullptr;
        const auto camera = CameraSystem::I;
        if (!view || !camera)
            co_return;

        const auto place = ServerComponentsExt::GetPosition(*capsule);
        // The camera starts 35 up and looks almost straight down, so the far plane is raised to at
        // least 50 to keep the ground in sight. A larger value is left alone.
        camera->MoveFixedToImmidiate(place + high, steep);
        CameraSystem::MainCamera->Far = std::max(CameraSystem::MainCamera->Far, sight);
        if (view->Animator)
            view->Animator->SetTrigger(BuildingFrontController::LandTriger);
        co_await Seconds{beat};

        if (camera)
            camera->MoveFixedTo(place + low, gentle, descent, true, true);
        co_await Seconds{beat};

        // The smoke comes two beats in, at 1 second, while the camera is still going down. The
        // descent began at 0.5 and takes 1.5, so it ends at 2, just when the last wait is over and
        // the camera is let go.
        if (view && IsActive()) // else a page lies over the world
        {
            view->LandSmoke();
            Run(AudioCollection::BuildLandCapsule(EBuilding::Landing, &view->GetObject()));
        }
        co_await Seconds{1};

        if (camera)
            camera->MoveFixedStop(1);
    }
}
