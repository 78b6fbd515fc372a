/*
 * Defines the tables of unlock costs for bonuses and mobs and the lookup in each, with the
 * NOT_BUILT macro and an empty static object as bodies.
 */
#include "common/player/BonusUnlockData.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    const OrderedMap<EBonus, BonusCostUnlock>& ProgressCost()
    {
        NOT_BUILT;
        static const OrderedMap<EBonus, BonusCostUnlock> none{};
        return none;
    }

    const OrderedMap<EMob, BonusCostUnlock>& MobCost()
    {
        NOT_BUILT;
        static const OrderedMap<EMob, BonusCostUnlock> none{};
        return none;
    }

    // The argument's enum type selects the overload, and each overload has its own static object.
    const BonusCostUnlock& GetBonusCostUnlock(EBonus bonus)
    {
        NOT_BUILT;
        static const BonusCostUnlock none{};
        return none;
    }

    const BonusCostUnlock& GetBonusCostUnlock(EMob mob)
    {
        NOT_BUILT;
        static const BonusCostUnlock none{};
        return none;
    }
}
