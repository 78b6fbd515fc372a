#pragma once

#include <vector>

#include "platform/objects/Component.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    // The jets of a ship, and the dust that they raise.
    struct TransportEngineEffect final : Component
    {
        std::vector<Link<Object>> EffectRoots;
        std::vector<Link<ParticleSystem>> EngineFlash, EngineSmoke;

        FIELDS_AFTER(Component, EffectRoots, EngineFlash, EngineSmoke)

        void Show() { SetShown(true); }
        void Hide() { SetShown(false); }

    private:
        void SetShown(bool isShown);
    };
}
