#pragma once

#include <string>

#include "client/battle/turrets/EShot.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // What a shot looks like: in flight, where it lands and at the muzzle. Each may be none.
    struct AttackEffectPrefabs
    {
        EShot ShotType = EShot::None;
        Object* FlyEffect = nullptr;
        Object* HitEffect = nullptr;
        Object* ExtEffect = nullptr;

        Object* ShowHit(Vector3 position) const;
        void ShowExt(const Transform& fireout) const;
        std::string ToString() const;
    };
}
