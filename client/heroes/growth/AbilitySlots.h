#pragma once

#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EAbilityEnergy.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // What the pages that show the hero's ability slots share.
    struct AbilitySlots
    {
        static constexpr int Energies = 3;

        static Color ColorOf(EAbilityEnergy energy);
        static int GetFirstSlot(EAbility ability); // that the tier of its class allows

        // Asks the server, or tells the player why not. A position of -1 is the first free one.
        static void Place(Component& asker, int position, EAbility ability);
    };
}
