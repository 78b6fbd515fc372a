/*
 * Keeps the prefab, the root and the pool behind a row of item cells.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{
    struct OperationEncounter;
}

namespace Trelvane::Client
{
    struct InfoImageController;

    // A row of loot.
    struct OperationItemsController : Component
    {
        Required<Object> ItemsRoot;
        Required<InfoImageController> ItemsPrefab;
        PoolInstancer<AnyItem, InfoImageController> Items;

        FIELDS_AFTER(Component, ItemsRoot, ItemsPrefab)

        void Show(const std::vector<AnyItem>& items);
        // Takes en as non-const, so a caller with a const encounter has to pass a list of items
        // instead.
        void Show(OperationEncounter& en);
    };
}
