#pragma once

#include "client/toolkit/audio/EChannel.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Lets the slider of its object set the volume of one channel; that of speech and of spells it leaves alone.
    struct SoundSlider : Component
    {
        EChannel eChannel = EChannel::Master;

        FIELDS_AFTER(Component, eChannel)

        void OnChenge(float v);

        void OnStart() override;
    };
}
