#pragma once

#include "base/Enum.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    ENUM(EShot, int, None, RangedCracker)
    ENUM(EEnviroment, int, None, SpawnSphere, NanorobotTarget)

    // What a shot looks like: what flies and what is seen where it hits. Each may be none.
    struct AttackEffectPrefabs
    {
        EShot ShotType = EShot::None;
        Platform::Object* FlyEffect = nullptr;
        Platform::Object* HitEffect = nullptr;
        Platform::Object* ExtEffect = nullptr;

        Platform::Object* ShowHit(Platform::Vector3 position) const;
    };
}
