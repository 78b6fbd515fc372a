/*
 * Runs the clips, effects and sounds of a harvester's flight. OnLandFinish takes the building from
 * the view on the same object, and TakeoffAndCollectMoney later asks that building for its energy
 * before it starts the takeoff clip. Flight times both the loot effect and the sound of the
 * return.
 */
#include "client/base/buildings/HarvesterController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    RECORDS(HarvesterController)

    namespace
    {
        constexpr float Flight = 5;
    }

    void HarvesterController::OnStart()
    {
        // Without a building the effect stays hidden until OnLandFinish shows it.
        Effect->SetActive(Model != nullptr);
    }

    void HarvesterController::OnLandFinish()
    {
        const auto* view = GetComponent<BuildingFrontController>();
        Effect->SetActive(true);
        Model = view ? view->Building : nullptr;
        if (!Model)
            Log::Error("Harvester model not set");
    }

    void HarvesterController::StartAcceleration()
    {
        // The template is an optional link, so the copy is checked before its removal is set for
        // five seconds later.
        if (auto* loot = Clone(LootDropEffect.Get(), {.Parent = LootDropEffectRoot, .Pose = EPose::Zero}))
            loot->Destroy(Flight);
    }

    void HarvesterController::TakeoffAndCollectMoney()
    {
        if (Model && Model->GetEnergy() > 0)
            Animator->SetTrigger("DoTakeoff");
        AudioCollection::PlayOuterSoundBindTarget(GetObject(), AudioCollection::BuildHarvesterFly);
        AudioCollection::LootSound();
        Delay(Flight, [this]
              { AudioCollection::PlayOuterSoundBindTarget(GetObject(), AudioCollection::BuildHarvesterArrival); });
    }

    void HarvesterController::CapsuleBack()
    {
        Animator->SetTrigger(animBackTriggerName);
    }
}
