/*
 * Holds the fixed table of market weapon kinds, built on the first call of Types and shared from
 * then on. Market walks it by position, while Type looks a kind up by its id.
 */
#include "common/player/shop/MarketWeaponData.h"

#include "common/equipment/combat/EParamType.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    using M = EMarketWeapon;
    using W = EWeapon;
    using P = EParamType;

    // A row repeats its key as Id because Market::NextType passes on the value without the key.
    // The number of rows is also the divisor of the rotation there, so adding one changes which
    // kinds come next.
    const OrderedMap<EMarketWeapon, MarketWeapon>& MarketWeaponData::Types()
    {
        // clang-format off
        static const OrderedMap<EMarketWeapon, MarketWeapon> types{
            {M::XP,           {W::Net,            M::XP,           {{P::BodyMovement, 25}}, 90000}},
            {M::Vision,       {W::ResonatorSword, M::Vision,       {{P::BodyVision, 25}},   90000}},
            {M::Ricoshet,     {W::ShotgunDvach,   M::Ricoshet,     {{P::MeleeDefence, 2}},  90000}},
            {M::ArmHp,        {W::Trimmer,        M::ArmHp,        {{P::BodyCharge, 25}},   90000}},
            {M::FateInverter, {W::ZeroInverter,   M::FateInverter, {{P::RangePereskok, 1}}, 90000}},
        };
        // clang-format on
        return types;
    }

    const MarketWeapon* MarketWeaponData::Type(EMarketWeapon id)
    {
        return CollectionsExtensions::TryGetLog(Types(), id);
    }
}
