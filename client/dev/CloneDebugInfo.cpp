/*
 * Follows a copied hero, sums the damage through hit events and writes the figures over him. Init
 * links the hero and subscribes to his hits; each frame then redraws the text, advances the clock
 * and either steers him to his target or looks for a new one. Nothing happens in a frame before
 * Init or after his death.
 */
#include "client/dev/CloneDebugInfo.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/CalcResult2.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/ui/floats/FloatRegistry.h"
#include "client/ui/floats/UIImages.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(CloneDebugInfo)

    namespace
    {
        constexpr float Reach = 999;
        constexpr float Minute = 60;
    }

    void CloneDebugInfo::Init(PlayerOriginal& clone)
    {
        person = clone.Person;
        Detector = clone.Detector;
        person->OnPreDamageSelf.Add(this, [this](CalcResult2& hit) { self_.Total += hit.Attacker->DamageFinal; });
        // Without the interface there is no message, and ShowText then does nothing while the
        // counting goes on.
        if (UIImages::I)
            message_ = &FloatRegistry::GetOrCreate(UIImages::I->Replikas, person->GetTransform(),
                                                   *UIImages::I->InfoMessagePrefab);
    }

    void CloneDebugInfo::OnFrame()
    {
        if (!person || person->IsDead())
            return;
        ShowText();
        second_ += Clock::FrameSeconds();
        if (second_ >= Minute)
        {
            // The totals are copied but not cleared, so the shown figures keep growing: 300 in the
            // first minute and 200 in the second show as 300, then 500.
            self_.Shown = self_.Total;
            toTarget_.Shown = toTarget_.Total;
            second_ = 0;
            ++minute_;
        }
        if (mainTarget && !mainTarget->IsDead() && Detector)
        {
            Detector->SetMainTarget(mainTarget, false);
            Detector->Player = person;
            Detector->MoveToTargetInAutoRadius(mainTarget, Reach, EMoveState::NearTarget);
        }
        else
            ChooseTarget();
    }

    void CloneDebugInfo::ShowText() const
    {
        if (message_)
            message_->ShowInfo(person->GetTransform(),
                               fmt::format("{0} Урон {1}/{2} {3} : {4}", NameOf(person->CombatProfile->Recover),
                                           ToIntTruncated(self_.Shown), ToIntTruncated(toTarget_.Shown), minute_,
                                           ToIntTruncated(second_)));
    }

    void CloneDebugInfo::ChooseTarget()
    {
        auto* target = person->TargetsList->MainPerson();
        // Returning here avoids a second subscription when the list still names the same target.
        if (target == mainTarget)
            return;
        mainTarget = target;
        // Hits are counted whoever deals them, and every chosen target adds to the same sum.
        if (target)
            target->OnPreDamageSelf.Add(this,
                                        [this](CalcResult2& hit) { toTarget_.Total += hit.Attacker->DamageFinal; });
    }

    void CloneDebugInfo::OnDestroy()
    {
        // The message was made through the registry as a separate object, so it is destroyed
        // explicitly.
        if (message_)
            message_->DestroyObject();
    }
}
