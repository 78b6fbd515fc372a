/*
 * Shows one ability with its icon, name and description, and on a tap passes it to
 * HeroUIController together with the slot that Init was given.
 */
#include "client/heroes/outfit/AbilityOverviewItemController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/heroes/outfit/HeroUIController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Client
{
    RECORDS(AbilityOverviewItemController)

    void AbilityOverviewItemController::Init(const PlayerAbility& ability, int idx)
    {
        ability_ = ability.Id;
        slot_ = idx;
        const auto info = TextLocalExt::LoadInfo(ability);
        Icon->Sprite = ImageExt::GetSprite(ability);
        // The tag colours the name alone; the description follows on its own line.
        Description->Content = fmt::format("<color=Main>{}</color>\n{}", info.Name, info.Description);
    }

    void AbilityOverviewItemController::OnClick()
    {
        HeroUIController::I->AddAbility(slot_, ability_);
    }
}
