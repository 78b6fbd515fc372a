#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Where effects and shots of the scene are placed.
    struct EffectsDb : Platform::Component
    {
        static inline Platform::Link<EffectsDb> I;

        Platform::Link<Platform::Transform> EffectsDock, BulletsDock;

        FIELDS_AFTER(Component, EffectsDock, BulletsDock)
    };
}
