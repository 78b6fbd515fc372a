/*
 * Ties one ability to its button: Show hands the ability over, and EverySecond and OnUpdate redraw
 * from that stored copy, the first for time and the second for counts.
 */
#pragma once

#include "common/player/bonuses/UseAbilities.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // The button of one ability.
    struct UseAbilityController : Component
    {
        Required<Text> Count;
        Required<Platform::Image> Image, Reload;
        Required<Platform::Button> Button;

        FIELDS_AFTER(Component, Count, Image, Reload, Button)

        UseAbility Ability; // as it was shown last

        void OnWake() override;

        void Show(const UseAbility& ability, std::function<void()> onClick);
        void EverySecond();
        void OnUpdate();
    };
}
