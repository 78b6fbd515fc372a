/*
 * Tells crystal bonuses by their range and maps them to creatures by offset, so both enums must
 * list them in the same order.
 */
#include "common/player/shop/ShopItemsData.h"

#include "common/player/bonuses/EBonus.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    bool ShopItemsData::IsCrystall(EBonus b)
    {
        return EBonus::Crystals1 <= b && b <= EBonus::Crystals5;
    }

    EMob ShopItemsData::ToCrystallMob(EBonus b)
    {
        return static_cast<EMob>(ToNumber(EMob::Crystallit1) + ToNumber(b) - ToNumber(EBonus::Crystals1));
    }
}
