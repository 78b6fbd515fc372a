#pragma once

#include <vector>

#include "client/heroes/growth/AbilityCell.h"
#include "common/equipment/abilities/EAbility.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The hero's eighteen ability slots. While an ability is open in the centre, those that can take it blink.
    struct AbilityLeftController : Component
    {
        static inline Link<AbilityLeftController> I;

        std::vector<Required<Object>> Rows; // one for each energy
        Required<AbilityCell> SlotPrefab;
        float BlinkTime = 1.5f;

        FIELDS_AFTER(Component, Rows, SlotPrefab, BlinkTime)

        void Init();
        void HighlightColumn(EAbility ability);
        void HideHighlight();

        void OnWake() override;
        void OnEnable() override;

    private:
        void OnAbilityClick(AbilityCell& slot, int position);

        std::vector<Link<AbilityCell>> animButtons_; // energy by energy
    };
}
