#include "client/battle/CombatLogic2.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void CombatLogic2::RangeDamage(Person& attacker, EHand hand, Platform::Vector3 point, Common::EAttackType type,
                                   float radius, Person* firstTarget, float damageCoef)
    {
        NOT_BUILT;
    }
}
