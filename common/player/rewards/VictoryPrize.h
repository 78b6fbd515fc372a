#pragma once

#include "common/player/goods/AnyItem.h"
#include "common/player/rewards/ELootbox.h"

namespace Trelvane::Common
{
    // One prize of a loot box.
    struct VictoryPrize : AnyItem
    {
        int PrizeId = 0; // its number in the box, by which the player chooses it
        EVictoryBonus Bonus = EVictoryBonus::No;
        EPrizeSelection Selected = EPrizeSelection::No;

        FIELDS_AFTER(AnyItem, PrizeId, Bonus, Selected)

        VictoryPrize() = default;
        VictoryPrize(ECurrency currency, int count) : AnyItem(currency, count) {}
        VictoryPrize(ETrigger element, int count) : AnyItem(element, count) {}
        VictoryPrize(ECollection collection, int count) : AnyItem(collection, count) {}
        VictoryPrize(EBonus bonus, int count) : AnyItem(bonus, count) {}
        VictoryPrize(Ref<BaseEquipment> piece, int count);
        explicit VictoryPrize(const AnyItem& item) : AnyItem(item) {}

        bool IsSelected() const;
        bool IsOne() const; // of those of which one may be taken

        // Crystals or keys worth about twice as many award points.
        static VictoryPrize CrystalsOrKeys(int cp);
    };
}
