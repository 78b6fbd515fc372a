/*
 * Declares a window that stores its items when they arrive and can redraw them without asking
 * again.
 */
#pragma once

#include <vector>

#include "client/lobby/shop/MarketItemController.h"
#include "client/ui/PoolInstancer.h"
#include "common/player/shop/Market.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The weapons of the week; a player buys one of each.
    struct MarketUIController : Component
    {
        Required<Object> LootRoot;

        FIELDS_AFTER(Component, LootRoot)

        PoolInstancer<MarketItem, MarketItemController> Items;

        void Show(const Market& market);
        // Redraws from prize_, for when the player's data changed but the items did not.
        void Show();

        void OnEnable() override;

    private:
        // Empty until the first market arrives.
        std::vector<MarketItem> prize_;
    };
}
