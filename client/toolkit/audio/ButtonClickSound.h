#pragma once

#include "platform/objects/Component.h"
#include "platform/sound/SoundClip.h"

namespace Trelvane::Client
{
    // Gives the button of its object a click of its own.
    struct ButtonClickSound : Component
    {
        Ref<SoundClip> ClickSound;

        FIELDS_AFTER(Component, ClickSound)
        OPERATIONS(&ButtonClickSound::PlayClickSound)

        void PlayClickSound();

        void OnStart() override;
    };
}
