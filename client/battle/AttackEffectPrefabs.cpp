#include "client/battle/AttackEffectPrefabs.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    Platform::Object* AttackEffectPrefabs::ShowHit(Platform::Vector3 position) const
    {
        NOT_BUILT_VALUE;
    }
}
