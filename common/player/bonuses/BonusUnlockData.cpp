/*
 * Finds an unlock price by bonus or by mob, the argument type choosing the table, and returns a
 * reference instead of a copy.
 */
#include "common/player/bonuses/BonusUnlockData.h"

#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    const BonusCostUnlock& BonusUnlockData::GetBonusCostUnlock(EBonus bonus)
    {
        return CollectionsExtensions::TryGetValueOrDefaultLog(ProgressCost(), bonus);
    }

    const BonusCostUnlock& BonusUnlockData::GetBonusCostUnlock(EMob mob)
    {
        return CollectionsExtensions::TryGetValueOrDefaultLog(MobCost(), mob);
    }
}
