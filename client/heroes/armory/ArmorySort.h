#pragma once

#include <vector>

#include "base/Enum.h"
#include "client/heroes/items/ArmorItem.h"
#include "common/equipment/EEquipmentType.h"
#include "common/player/heroes/Character.h"

namespace Trelvane::Client
{
    ENUM(ESort, int, Type, Cost, Rarety, My, Main, Prok, Sharp, Anomality, Weight, Color, Modules, Charges, Casin,
         Chasty)

    // The orders of the armoury's list.
    struct ArmorySort
    {
        // 0 where the order means nothing for this kind of item.
        static float GetSort(ESort sort, const ArmorItem& entry, const Character& hero);

        // Upwards for a direction of 1, downwards for -1. Equal entries keep their order.
        static void Order(std::vector<ArmorItem>& entries, ESort sort, int direction, const Character& hero);

        static bool AppliesTo(ESort sort, EEquipmentType category);
    };
}
