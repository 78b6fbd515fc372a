#pragma once

#include <string_view>

#include "base/Enum.h"
#include "client/battle/AttackEffectPrefabs.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EVisualEffect : int;

    struct MobType;
}

namespace Trelvane::Client
{
    struct EnemyProfile;

    // The templates of the world's objects, by what they show.
    struct PrefabExt
    {
        static EnemyProfile* GetPrefab(const Common::MobType& mob);
        static AttackEffectPrefabs GetPrefab(EShot shot);
        static Platform::Object* GetPrefab(EEnviroment thing); // nullptr when there is none

        // Gone after so many seconds; 0: it stays.
        static Platform::Object* ShowEffect(Common::EVisualEffect effect, Platform::Vector3 position, float seconds);
    };
}
