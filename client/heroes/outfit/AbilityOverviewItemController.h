/*
 * Declares the list entry for one ability: Init ties it to an ability and a slot, and OnClick
 * later sends that pair on.
 */
#pragma once

#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // An ability that can go into the slot which is being filled.
    struct AbilityOverviewItemController : Component
    {
        Required<Image> Icon;
        Required<Text> Description;

        FIELDS_AFTER(Component, Icon, Description)
        OPERATIONS(&AbilityOverviewItemController::OnClick)

        void Init(const PlayerAbility& ability, int idx);
        void OnClick();

    private:
        // Until Init runs these hold no ability and slot 0, so Init has to come before the first
        // tap.
        EAbility ability_ = EAbility::None;
        int slot_ = 0;
    };
}
