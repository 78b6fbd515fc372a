/*
 * Looks up the weapon of its hand once the player has entered, since it is read from his person,
 * and answers each click with a dip of the lever and a new fill of its progress.
 */
#include "client/battle/hero/SpecAbilityContoller.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "platform/interface/Button.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(SpecAbilityContoller)

    void SpecAbilityContoller::OnStart()
    {
        GameEvents::DoOnPlayerEnter(this, [this] { Init(); });
        if (auto* button = GetComponent<Button>())
            button->OnClick.Add(this, &SpecAbilityContoller::Click);
    }

    void SpecAbilityContoller::Init()
    {
        Weapon = PlayerLinks::PlayerPerson->GetBaseWeapon(Hand);
    }

    void SpecAbilityContoller::LeverEffect()
    {
        constexpr float pressed = 0.95f, pressSeconds = 0.05f, fillSeconds = 3;

        // A quick second click would otherwise leave two sequences working on one scale. The dip
        // to 0.95 and back takes a tenth of a second.
        Tweens::Kill(Lever->GetTransform());
        Sequence()
            .Append(Tweens::Scale(Lever->GetTransform(), pressed, pressSeconds).SetEase(EEase::Linear))
            .Append(Tweens::Scale(Lever->GetTransform(), 1.0f, pressSeconds).SetEase(EEase::Linear));
        // A click during the fill starts it again from zero.
        Tweens::Kill(*LeverProgress);
        LeverProgress->FillAmount = 0;
        Tweens::Fill(*LeverProgress, 1, fillSeconds);
    }
}
