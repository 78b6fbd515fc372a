#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct PlayerReverseAttacks;
}

namespace Trelvane::Client
{
    // The attacks on the player's own terras.
    struct ReverseAttackSystem : Platform::Component
    {
        static inline Platform::Link<ReverseAttackSystem> I;

        FIELDS_AFTER(Component)

        void OnLoad(const Common::PlayerReverseAttacks& attacks);
        void Stop(bool block);
    };
}
