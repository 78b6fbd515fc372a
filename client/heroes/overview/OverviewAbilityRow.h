#pragma once

#include "common/player/heroes/CharacterAbilities.h"
#include "platform/interface/Button.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The hero's eighteen ability slots in small, six for each energy. On the outfit page a tap opens the picker.
    struct OverviewAbilityRow : Component
    {
        Required<Button> SlotPrefab;

        FIELDS_AFTER(Component, SlotPrefab)

        void Show(CharacterAbilities abilities);

        void OnWake() override;
    };
}
