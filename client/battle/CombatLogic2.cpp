/*
 * Defines the static RangeDamage, with NOT_BUILT as its whole body.
 */
#include "client/battle/CombatLogic2.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void CombatLogic2::RangeDamage(Person&, EHand, Platform::Vector3, Common::EAttackType, float, Person*, float)
    {
        NOT_BUILT;
    }
}
