/*
 * Shows the evil character through two players: one loops his moving eyes, the other plays his
 * coming and going. PlayAnimation records every state it is given, but only EyeMoving, Appear and
 * Dissapear change the picture. ShowCharging uses it to start the eyes together with the cover.
 */
#include "client/craft/quests/figures/CraftQuestEvilCharacterController.h"

#include "base/Records.h"
#include "client/craft/animation/CustomAnimation.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestEvilCharacterController)

    void CraftQuestEvilCharacterController::OnWake()
    {
        I = this;
    }

    void CraftQuestEvilCharacterController::OnStart()
    {
        // An Appear asked for before the start has already changed the state, so he then stays
        // visible.
        if (CurrentAnimState == AnimState::Dissapear)
            SetActive(false);
    }

    void CraftQuestEvilCharacterController::PlayAnimation(AnimState state, Action startAction, Action endAction)
    {
        CurrentAnimState = state;
        if (state == AnimState::EyeMoving)
        {
            EyeAnimation->SetActive(true);
            EyeAnimation->NewAnimationForAtlass("Craft/Animations/Quest/EvilPinkFace", {.Speed = 0.8f, .IsLoop = true});
        }
        if (state != AnimState::Appear && state != AnimState::Dissapear)
            return;
        // He must be active before his sheet starts below.
        if (state == AnimState::Appear)
            SetActive(true);
        EyeAnimation->SetActive(false);
        MyImage->SetAlpha(1);
        Animation->NewAnimationForAtlass("Craft/Animations/Quest/Evil" + NameOf(state))->OnEnd = std::move(endAction);
        if (startAction)
            startAction();
    }

    void CraftQuestEvilCharacterController::ShowCharging(bool isCharging)
    {
        // Emptied on both calls, so that nothing of an earlier charge is left on the cover.
        FilledCover->FillAmount = 0;
        FilledCover->SetActive(isCharging);
        if (isCharging)
            PlayAnimation(AnimState::EyeMoving);
        else
            EyeAnimation->SetActive(false);
    }
}
