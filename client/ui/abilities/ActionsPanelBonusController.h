#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/player/bonuses/UseAbilities.h"

namespace Trelvane::Client
{
    struct AbilityBonusController;
    struct UseAbilityController;

    // The abilities that are not on the bar. One that is dragged onto a button there changes places with it.
    struct ActionsPanelBonusController : Component
    {
        static inline Link<ActionsPanelBonusController> I;

        Required<UseAbilityController> AbilityPrefab;
        Required<Object> AbilityRoot;
        Link<AbilityBonusController> MoveAbility; // the picture under the finger

        FIELDS_AFTER(Component, AbilityPrefab, AbilityRoot, MoveAbility)

        UseAbilities Abilities;
        PoolInstancer<UseAbility, UseAbilityController> ButtonsBonus;
        EUseAbility ability = EUseAbility::None; // what is being dragged

        void OnWake() override;

        void CreateListAbilities();
        void ShowBonus();
        void Move(const UseAbility& abil); // it was dropped on the button of this one
    };
}
