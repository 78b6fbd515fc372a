/*
 * Puts one slider in charge of one mixer channel. At the start the stored preference is applied to
 * the mixer; later changes go to the mixer, the preferences and the options alike.
 */
#include "client/toolkit/audio/SoundSlider.h"

#include <optional>

#include "base/Records.h"
#include "client/toolkit/audio/AudioManager.h"
#include "common/player/PlayerOptions.h"
#include "platform/files/Preferences.h"
#include "platform/interface/Slider.h"

namespace Trelvane::Client
{
    RECORDS(SoundSlider)

    namespace
    {
        struct Volume
        {
            const char* Key; // in the mixer and among the preferences
            // Points to the member of PlayerOptions, so one handler can serve all these channels.
            float PlayerOptions::* Option;
        };

        // Speech and Spells give nothing, and both callers then return without touching slider or
        // mixer.
        std::optional<Volume> VolumeOf(EChannel channel)
        {
            switch (channel)
            {
            case EChannel::Master: return Volume{AudioManager::MasterVolume, &PlayerOptions::MasterVolume};
            case EChannel::Music: return Volume{AudioManager::MusicVolume, &PlayerOptions::MusicVolume};
            case EChannel::UI: return Volume{AudioManager::UIVolume, &PlayerOptions::UIVolume};
            case EChannel::FX: return Volume{AudioManager::CombatVolume, &PlayerOptions::CombatVolume};
            case EChannel::Env: return Volume{AudioManager::EnvVolume, &PlayerOptions::EnvVolume};
            default: return std::nullopt;
            }
        }
    }

    void SoundSlider::OnStart()
    {
        const auto volume = VolumeOf(eChannel);
        if (!volume)
            return;
        auto& slider = *GetComponent<Slider>();
        const float stored = Preferences::GetFloat(volume->Key);
        AudioManager::SetVolume(volume->Key, stored);
        if (eChannel == EChannel::Master)
            slider.SetValue(stored);
        // Attached last, so that setting the slider above does not write the stored value back.
        slider.OnChange.Add(this, &SoundSlider::OnChenge);
    }

    void SoundSlider::OnChenge(float v)
    {
        const auto volume = VolumeOf(eChannel);
        if (!volume)
            return;
        AudioManager::SetVolume(volume->Key, v);
        Preferences::SetFloat(volume->Key, v);
        // For Music this sets PlayerOptions::MusicVolume.
        PlayerOptions::I().*volume->Option = v; // the next start goes by the options
        PlayerOptions::I().Save();
    }
}
