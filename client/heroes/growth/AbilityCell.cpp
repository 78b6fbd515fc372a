/*
 * Draws a single ability cell, with a fainter edge and no icon when it is empty, and blinks its
 * highlight on request.
 */
#include "client/heroes/growth/AbilityCell.h"

#include "base/Records.h"
#include "client/heroes/growth/AbilitySlots.h"
#include "client/toolkit/looks/ImageExt.h"
#include "platform/time/Tween.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(AbilityCell)

    void AbilityCell::Show(EAbility ability, EAbilityEnergy energy)
    {
        Ability = ability;
        Edge->Color = AbilitySlots::ColorOf(energy).WithAlpha(ability == EAbility::None ? 0.4f : 1);
        Icon->SetActive(ability != EAbility::None);
        if (ability != EAbility::None)
            Icon->Sprite = ImageExt::GetSprite(ability);
    }

    void AbilityCell::Blink(float seconds)
    {
        // The old fade may stop halfway, so it is killed first and the alpha set back to 1. A
        // round of 1.5 then fades for 0.75 each way.
        Tweens::Kill(*Highlight);
        Highlight->SetActive(seconds > 0);
        Highlight->SetAlpha(1);
        if (seconds > 0)
            Tweens::Fade(*Highlight, 0, seconds / 2).SetLoops(-1, ELoop::BackAndForth);
    }
}
