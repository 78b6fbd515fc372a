#pragma once

#include <vector>

#include "base/OrderedMap.h"
#include "common/equipment/EquipmentDopParam.h"
#include "common/player/shop/EMarketWeapon.h"

namespace Trelvane::Common
{
    enum class EWeapon : int;

    // One kind of market weapon.
    struct MarketWeapon
    {
        EWeapon Weapon{};
        EMarketWeapon Id = EMarketWeapon::None;
        std::vector<EquipmentDopParam> Dops; // what it adds to the combat profile
        int Cost = 0;                        // what it adds to the price
    };
}

// The market weapons, in the order in which the weeks walk through them.
namespace Trelvane::Common::MarketWeaponData
{
    const OrderedMap<EMarketWeapon, MarketWeapon>& Types();
    const MarketWeapon* Type(EMarketWeapon id); // nullptr, and a warning, for None
}
