/*
 * Each lookup, whichever overload the argument's type picks, and the effect call alike consist of
 * the macro NOT_BUILT_VALUE alone, so none of these bodies reads its arguments.
 */
#include "client/toolkit/PrefabExt.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    EnemyProfile* PrefabExt::GetPrefab(const Common::MobType& mob)
    {
        NOT_BUILT_VALUE;
    }

    AttackEffectPrefabs PrefabExt::GetPrefab(EShot shot)
    {
        NOT_BUILT_VALUE;
    }

    Platform::Object* PrefabExt::GetPrefab(EEnviroment thing)
    {
        NOT_BUILT_VALUE;
    }

    Platform::Object* PrefabExt::ShowEffect(Common::EVisualEffect effect, Platform::Vector3 position, float seconds)
    {
        NOT_BUILT_VALUE;
    }
}
