/*
 * Gives some buildings a show of their own. Three of them answer a tap: they let the base class
 * switch the building or tell of its damage, then play their part whichever it was. The other two
 * work without a tap, one through calls with a stroke number, the other through a slow check of
 * its brew.
 */
#include "client/battle/buildings/SuperBuildings.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/props/CatapultHelper.h"
#include "client/core/Dock.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/player/Times.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/generation/EPicType.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(SArmoryController, SBlackCubeController, SCatapultController, SKuznicaController, SBochkaController)

    namespace
    {
        constexpr const char* Up = "Up";
    }

    void SArmoryController::BuildingOnClick()
    {
        constexpr float openSeconds = 5;

        BonusBuildingController::BuildingOnClick();
        AudioCollection::PlayOuterSoundBindTarget(GetObject(), AudioCollection::SArmory);
        // The collider is off while the flag is up, so physics queries pass through it. Both are
        // set back in the same delayed call.
        Body->SetEnabled(false);
        SetFlag(Up, true);
        Dock::SetDelay(this, openSeconds,
                       [this]
                       {
                           SetFlag(Up, false);
                           Body->SetEnabled(true);
                       });
    }

    void SBlackCubeController::BuildingOnClick()
    {
        BonusBuildingController::BuildingOnClick();
        SetOpen(!isOpen_);
        AudioCollection::PlayOuterSoundBindTarget(GetObject(), AudioCollection::SBlackCubeTransform);
    }

    void SBlackCubeController::SetOpen(bool isOpen)
    {
        constexpr float seconds = 3;

        // Set before the tween starts, because its end reads isOpen_ to choose the looping sound.
        isOpen_ = isOpen;
        Body->SetEnabled(false);
        SetFlag(Up, isOpen);
        Effect->SetActive(isOpen);
        auto& glow = Effect->GetObject().Child(0)->GetTransform();
        // The scale grows from 0 to 1 on closing too, though Effect is inactive then; its three
        // seconds still time the return of the collider and the loop. Effect must have at least
        // one child.
        glow.SetScale(0);
        Tweens::Scale(glow, 1.0f, seconds)
            .OnDone(this,
                    [this]
                    {
                        Body->SetEnabled(true);
                        AudioCollection::PlayOuterSoundBindTargetLoop(GetObject(),
                                                                      isOpen_ ? AudioCollection::SBlackCubeOpenLoop
                                                                              : AudioCollection::SBlackCubeCloseLoop);
                    });
    }

    void SCatapultController::BuildingOnClick()
    {
        BonusBuildingController::BuildingOnClick();
        // The arms follow their own state, not IsRunning, so they also move on a damaged building
        // that the base class refuses to switch.
        IsRaised = !IsRaised;
        for (const auto& arm : Cata)
            arm->Show(IsRaised);
    }

    void SKuznicaController::SpawnEffect(int number)
    {
        // Numbers other than 0 and 1 do nothing, and neither does an effect that was not set.
        if (ParticleSystem* sparks = number == 0 ? FirstEf : number == 1 ? SecondEf : nullptr)
            sparks->Play();
    }

    void SBochkaController::EverySecond()
    {
        constexpr int interval = 5;

        // Looks only at every fifth call: the counter is raised first, so the checks fall on calls
        // 5, 10, 15 and so on, and none on the first.
        if (++seconds_ % interval != 0)
            return;
        // The mark needs a brew with a non-zero Alt whose Last has passed. Otherwise it is taken
        // away, so a used brew loses its mark at the next check.
        if (const auto& brew = build_->Building->E; brew && brew->Alt != 0 && brew->Last < Times::Now)
            build_->AddPickIfNoExist(EPicType::Use);
        else
            build_->RemovePick(EPicType::Use);
    }
}
