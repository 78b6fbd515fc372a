#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"
#include "common/player/IEntity.h"

namespace Trelvane::Common
{
    // Something together with its owner.
    struct InventoryItem
    {
        const Ref<IEntity> Entity;
        const Ref<IEntity> Owner;
    };

    // The names of the items that a player has discovered.
    struct PlayerDiscoveredItems : IEntity
    {
        std::string Owner; // the player's id
        std::vector<std::string> Items;

        FIELDS_AFTER(IEntity, Owner, Items)
    };
}
