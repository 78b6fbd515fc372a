/*
 * Defines ShowHit, whose whole body is the NOT_BUILT_VALUE macro.
 */
#include "client/battle/AttackEffectPrefabs.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    Platform::Object* AttackEffectPrefabs::ShowHit(Platform::Vector3) const
    {
        NOT_BUILT_VALUE;
    }
}
