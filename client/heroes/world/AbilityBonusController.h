#pragma once

#include "common/player/bonuses/UseAbilities.h"
#include "platform/interface/Image.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct ActionsPanelBonusController;
    struct UseAbilityController;

    // The picture of a spare ability under the finger. Let go over a button of the bar, the two change places.
    struct AbilityBonusController : Component
    {
        Required<Image> Ico;

        FIELDS_AFTER(Component, Ico)

        Link<ActionsPanelBonusController> PanelBonus;
        Link<UseAbilityController> Ability; // where the drag began

        void Show(const UseAbility& abil, const Transform& from, ActionsPanelBonusController& panelBonus,
                  UseAbilityController& ability);
        void UnShow() { SetActive(false); }

        void OnFrame() override;

    private:
        Vector2 pointer_; // in the last frame
    };
}
