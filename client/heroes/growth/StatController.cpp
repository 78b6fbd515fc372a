/*
 * Fills one row with a stat's figures and its explanation together, so that SetDescVisible can
 * switch between the two without reading the profile again.
 */
#include "client/heroes/growth/StatController.h"

#include "base/Records.h"
#include "client/heroes/overview/OverviewStatRow.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Client
{
    RECORDS(StatController)

    void StatController::Show(EParamType stat, CombatProfile& profile)
    {
        const auto value = profile.GetAttribute(stat);
        // The change is counted from the first stage of the profile to its present value, so the
        // profile needs at least one stage.
        const auto base = profile.GetStages().front()->GetAttribute(stat);
        Title->Content = TextLocalExt::GetSymbolAndName(stat);
        Value->Content = value->GetInfo(1);
        Percent->Content = OverviewStatRow::GetChangeTextFull(stat, value->GetProfileValue(), base->GetProfileValue());
        Description->Content = TextLocalExt::LoadStatInnerInfo(stat).Description;
    }

    void StatController::SetDescVisible(bool isVisible)
    {
        Description->SetActive(isVisible);
        Value->SetActive(!isVisible);
        Percent->SetActive(!isVisible);
    }
}
