#pragma once

#include "base/Fields.h"

namespace Trelvane::Common
{
    // How much the inventory and the player's side of the auction hold.
    struct InventoryParams
    {
        int MaxInventoryItems = 120;
        int MaxAuctionItems = 6;
        int AuctionBuyd = 0; // lots bought and sold so far
        int AuctionSold = 0;

        FIELDS(MaxInventoryItems, MaxAuctionItems, AuctionBuyd, AuctionSold)
    };
}
