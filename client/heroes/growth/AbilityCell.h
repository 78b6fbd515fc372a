#pragma once

#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EAbilityEnergy.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // An ability, or the place for one, in the colour of its energy.
    struct AbilityCell : Component
    {
        Required<Platform::Button> Button;
        Required<Image> Icon, Edge;
        Required<Image> Highlight; // it can take the ability that is being placed

        FIELDS_AFTER(Component, Button, Icon, Edge, Highlight)

        EAbility Ability = EAbility::None;

        void Show(EAbility ability, EAbilityEnergy energy);
        void Blink(float seconds); // of one round; 0 ends it
    };
}
