#pragma once

#include "base/Enum.h"
#include "base/OrderedMap.h"
#include "common/player/bonuses/EBonus.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    ENUM(EUnlockGroup, int, Collection, Allies, Buildings, Targets, Info)

    // What it takes to unlock something: two kinds of unlock bonuses and a level.
    struct BonusCostUnlock
    {
        EBonus Bonus1 = EBonus::None;
        EBonus Bonus2 = EBonus::None;
        int Sum1 = 0;
        int Sum2 = 0;
        int Lvl = 0;
        bool IsRealised = false; // realised ones are listed first
        EUnlockGroup Group = EUnlockGroup::Collection;
    };
}

// The unlock prices of super buildings, targets and allies.
namespace Trelvane::Common::BonusUnlockData
{
    const OrderedMap<EBonus, BonusCostUnlock>& ProgressCost();
    const OrderedMap<EMob, BonusCostUnlock>& MobCost();

    // The price; an empty one, and a warning, for what cannot be unlocked.
    const BonusCostUnlock& GetBonusCostUnlock(EBonus bonus);
    const BonusCostUnlock& GetBonusCostUnlock(EMob mob);
}
