#pragma once

#include <string>

#include "platform/interface/PointerHandlers.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class SoundClip;
    class SoundSource;
}

namespace Trelvane::Client
{
    // The sounds of one element of the interface, by their names below "Audio/Sounds/".
    struct AudioEvent : Component, IPressHandler
    {
        std::string DefaultSound;
        std::string OnClick;
        std::string OnEnabled;

        FIELDS_AFTER(Component, DefaultSound, OnClick, OnEnabled)

        static Ref<SoundClip> GetSound(const std::string& soundName); // none for an unknown name
        void PlaySound(const std::string& soundName, bool waitIfPlaying);
        void PlayDefaultSound(bool waitIfPlaying) { PlaySound(DefaultSound, waitIfPlaying); }

        void OnEnable() override;
        void OnPointerClick(const PointerEvent& event) override;

    private:
        void CheckSystem();

        Link<SoundSource> source_; // made when it is first needed
    };
}
