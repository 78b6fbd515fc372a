/*
 * Lists the packs that pay out by the day, with their number of days and daily portion. Days times
 * portion must equal the Count in the shop's table: 14 days of 6 make the 84 of AllyPack2 and
 * DronPack2.
 */
#include "common/player/shop/ShopResourceAdder.h"

#include "common/player/goods/ECurrency.h"
#include "common/player/shop/EShopItem.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    const OrderedMap<EShopItem, ShopResourceAdder>& ShopResourceAdder::Adders()
    {
        static const OrderedMap<EShopItem, ShopResourceAdder> adders{
            {EShopItem::AllyPack1, {7, {EMob::AllyDroidX2, 5}}},
            {EShopItem::AllyPack2, {14, {EMob::AllyDroidX2, 6}}},
            {EShopItem::AllyPack3, {28, {EMob::AllyDroidX2, 7}}},
            {EShopItem::DronPack1, {7, {ECurrency::DronRed, 5}}},
            {EShopItem::DronPack2, {14, {ECurrency::DronRed, 6}}},
            {EShopItem::DronPack3, {28, {ECurrency::DronRed, 7}}},
        };
        return adders;
    }
}
