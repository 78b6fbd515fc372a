#pragma once

#include "base/Enum.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EBonusGroup.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"

namespace Trelvane::Common
{
    struct PlayerBonus;
    struct PlayerParams;
    struct TerraPlayer;

    // Whether the bonuses window offers a kind: never; while the player holds some; always; always, and a held one
    // can be chosen for use.
    ENUM(EShopShow, int, No, IfExist, Show, Button)

    // What is fixed about one kind of bonus.
    struct BonusType
    {
        EBonus Bonus = EBonus::None;
        EBonusGroup Group = EBonusGroup::None;
        ECollection Collection = ECollection::None; // also pays for the kind
        ECurrency Currency = ECurrency::Gold;       // None: it has no price
        int Summ = 0;                               // the price, and the worth by which pack quantities are divided
        bool Real = false;                          // read by no rule
        EShopShow InShop = EShopShow::No;
        bool ShowBuyButton = false;
        int Taer = 0; // read by no rule

        // The price of one more, in Currency. Building kits and super buildings grow dearer with those the player
        // has; `bonus` is his held record, if any.
        int GetGoldCost(const PlayerParams& pp, const PlayerBonus* bonus) const;

        // How many of Collection one more costs when `count` are held.
        int GetCollectionCost(const TerraPlayer& tp, int count) const;
    };
}
