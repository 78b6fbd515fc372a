#pragma once

#include "client/toolkit/audio/EChannel.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Makes the source of a template carry as far as the other sounds of its kind.
    struct SoundPrefabHelper : Component
    {
        EChannel Channel = EChannel::Master; // Env and FX count
        float volume = 1;
        bool IsExplosion = false;

        FIELDS_AFTER(Component, Channel, volume, IsExplosion)

        void OnWake() override;
    };
}
