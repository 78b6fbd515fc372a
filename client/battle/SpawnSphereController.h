#pragma once

#include "base/Enum.h"
#include "base/Ref.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    ENUM(ESpawnSphere, int, None, Bomb)

    // A sphere on the ground that counts down to what will happen there.
    struct SpawnSphereController : Platform::Component
    {
        FIELDS_AFTER(Component)

        void ShowTimer(Platform::Vector3 pos, const Ref<Platform::Sprite>& sprite, float spawnRadius, float enterRadius,
                       float seconds, ESpawnSphere type);
    };
}
