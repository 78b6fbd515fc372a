#pragma once

#include <string>

#include "common/equipment/BaseEquipment.h"
#include "common/player/shop/Lot.h"

namespace Trelvane::Client
{
    // One entry of a list of items: a piece of the inventory, or a lot. Without an item it is an empty place.
    struct ArmorItem
    {
        int Price = 0;
        std::string OwnerId;
        Ref<BaseEquipment> Item;
        Ref<Common::Lot> Lot;     // none for a piece of the inventory
        bool IsOverPlace = false; // it lies beyond the places of the inventory

        std::string ToString() const { return (Item ? Item->ToString() : "") + " " + OwnerId; }
    };
}
