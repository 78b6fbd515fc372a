/*
 * Show() draws random medals and plays the opening animation, whose end starts a timer of LifeTime
 * seconds; the timer or a click then leads to Hide(), and isHided_ lets only the first of them
 * through.
 */
#include "client/lobby/rewards/LevelupController.h"

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/WindowShowHideHelper.h"
#include "client/ui/world/UIPlayController.h"
#include "common/texts/TextResource.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    RECORDS(LevelupController)

    void LevelupController::Show(int level)
    {
        SetActive(true);
        // A timer left from an earlier level would otherwise close this announcement too soon.
        StopRoutines();
        isHided_ = false;
        auto& chance = Chance::Source();
        SceneComponentsExt::SetActive(Medals, chance.Next(static_cast<int>(Medals.size())) + 1);
        for (const auto& medal : Medals)
            medal->Sprite = chance.Pick(MedalsSprite);
        LevelText->Content = std::to_string(level) + TextResource::LevelUp;
        UIPlayController::I->AnimateShowUI(&GetObject(), [this] { OnShowFinished(); }, ShowTimeMultiplier);
    }

    void LevelupController::OnShowFinished()
    {
        Delay(LifeTime, [this] { Hide(); });
    }

    void LevelupController::Hide()
    {
        // Sets the mark and tests its old value in one step.
        if (std::exchange(isHided_, true))
            return;
        StopRoutines();
        GetComponent<WindowShowHideHelper>()->Hide(nullptr);
    }
}
