/*
 * Draws the goal's medal as two animators playing the same animation, one of them cut by the
 * progress. OnUpdateTargets follows the server's target event and reads the current location anew
 * each time. Animate and GetProgressText are static and take what they need as arguments, so other
 * panels can show the same medal and count.
 */
#include "client/ui/hud/TargetMedalController.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/toolkit/looks/SmallVisuals.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/progress/EMedal.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/Location.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(TargetMedalController)

    void TargetMedalController::Animate(SimpleAnimator& animator, const Location& location)
    {
        using enum EMainTargetGroup;
        const auto group = location.GetTargetGroup();
        // The name of the medal becomes the last part of the animation path, so renaming a medal
        // value means renaming its animation too. A group other than these three gets None, and
        // its name goes into the path in the same way.
        const auto medal = group == Main      ? EMedal::TargetMain
                           : group == Save    ? EMedal::TargetSave
                           : group == Explore ? EMedal::TargetExplore
                                              : EMedal::None;
        animator.SetActive(true);
        animator.SetPath("UI/Animations/Medals/" + NameOf(medal));
    }

    std::string TargetMedalController::GetProgressText(const PlayerTargets& targets, const Location& location)
    {
        // Reached and needed, as in "3/5".
        return fmt::format("{0}/{1}", targets.GetProgress(location), targets.GetTargetCount(location));
    }

    void TargetMedalController::OnEnable()
    {
        // Despite its name this text holds a fixed word and no number; GetProgressText makes the
        // numbers.
        TargetCount->Content = TextResource::Цель;
        Follow(&TargetMedalController::OnUpdateTargets, ServerController::Game->OnUpdateTargets);
    }

    void TargetMedalController::OnUpdateTargets()
    {
        const auto& location = PlayerModel::Location();
        const float progress = PlayerModel::I->TerraPlayer->Targets->GetProgressCoef(location);
        Animate(*TargetMedal, location);
        // Both animators must get the same location, or the filled picture would not match the one
        // under it.
        Animate(*TargetMedalProgress, location);
        TargetMedalProgress->Target->FillAmount = progress;
        // Shines from full progress on, so going past the goal keeps it lit.
        Aura->SetActive(progress >= 1);
    }

    void TargetMedalController::OnClick()
    {
        UIPlayController::I->ShowMainTarget();
    }
}
