#pragma once

#include "platform/maths/Vector3.h"

namespace Trelvane::Client
{
    struct DestroyInfo;

    // Flyers who come out of a destroyed block of the terrain, and what they leave when they are killed.
    struct SpawnCircle
    {
        static constexpr float CircleChance = 0.5f;
        static constexpr float FlyOutTime = 60; // seconds until they leave
        static inline bool IsDisabled = false;

        static void CircleSpawnMob(const DestroyInfo& dest);
        static void CircleSpawnMob(Vector3 position, float size);
        static void CircleSpawnBonus(Vector3 position);
    };
}
