/*
 * Pairs an action with the item it is for. The item may be null, and ToString allows for that.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/player/goods/EItemCommand.h"

namespace Trelvane::Common
{
    struct BaseEquipment;

    struct InventoryItemCommand
    {
        EItemCommand Command = EItemCommand::None;
        Ref<BaseEquipment> Item;

        FIELDS(Command, Item)

        std::string ToString() const;
    };
}
