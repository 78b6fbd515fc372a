#pragma once

#include <string>
#include <vector>

#include "common/equipment/BaseEquipment.h"
#include "common/equipment/EEquipmentType.h"
#include "common/equipment/ERarety.h"
#include "common/player/goods/PlayerInventory.h"

namespace Trelvane::Client
{
    // Something that the armoury's list can be narrowed to: a kind of weapon, the armours of a race, a stat of modules.
    struct Trait
    {
        std::string Label;
        std::vector<std::string> Filters; // one, or those of a whole row
        int Count = 0;                    // of such pieces in the inventory
        ERarety Best = ERarety::Regular;  // that the player has ever found
    };

    struct ArmoryTraits
    {
        // What the filters know an item by: its name, or the stat that a module raises.
        static std::string Of(const BaseEquipment& item);

        // Those of which the player has pieces; for the auction those that he has discovered.
        static std::vector<Trait> List(const PlayerInventory& inventory, EEquipmentType category, bool isAuction);
    };
}
