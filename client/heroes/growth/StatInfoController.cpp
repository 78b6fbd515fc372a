/*
 * Writes the name and explanation of a stat and, if GetMaxValue has a scale for it, fills a bar
 * with the share that the player's person has reached.
 */
#include "client/heroes/growth/StatInfoController.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Client
{
    RECORDS(StatInfoController)

    float StatInfoController::GetMaxValue(EParamType stat)
    {
        using P = EParamType;
        // These are the values of a full bar, so a MeleeDamage of 20 fills 20 / 50 = 0.4 of it. A
        // stat that is not listed gets 0, and Show then leaves out its bar.
        switch (stat)
        {
        case P::CommonXp: return 100'000;
        case P::TotalDurability: return 5000;
        case P::CombatPotential: return 1000;
        case P::MeleeCriticalDamage:
        case P::RangeCriticalDamage: return 200;
        case P::FuryEnergy:
        case P::MoraleEnergy:
        case P::VitalityEnergy: return 100;
        case P::MeleeDefence:
        case P::RangeDefence:
        case P::MagicDefence:
        case P::MeleeAttack:
        case P::RangeMagicAttack:
        case P::MeleeDamage:
        case P::RangeDamage: return 50;
        case P::MeleeMaxTargets: return 8;
        case P::MeleeAttackArea:
        case P::MeleeAttackDistance: return 3;
        case P::MeleeAttackSpeed: return 2;
        default: return 0;
        }
    }

    void StatInfoController::Show(EParamType stat)
    {
        const auto info = TextLocalExt::LoadStatInnerInfo(stat);
        Title->Content = info.Name;
        Info->Content = info.Description;

        const float most = GetMaxValue(stat);
        const auto& person = PlayerLinks::PlayerPerson;
        // The scale is checked first, which also keeps the division below from a zero. The person
        // or his profile can be absent, and then the page has its words but no bar.
        const auto value =
            most > 0 && person && person->CombatProfile ? person->CombatProfile->GetAttribute(stat) : nullptr;
        ProgressFon->SetActive(value != nullptr);
        if (value)
            Progress->FillAmount = value->GetProfileValue() / most;
    }
}
