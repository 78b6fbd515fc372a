/*
 * Plays named clips for one interface element when it is enabled or clicked, or when other code
 * asks for one. All of this goes through PlaySound, which drops empty names, makes sure that the
 * object has a source and then looks up the clip.
 */
#include "client/ui/AudioEvent.h"

#include "base/Records.h"
#include "client/toolkit/audio/AudioManager.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"

namespace Trelvane::Client
{
    RECORDS(AudioEvent)

    Ref<SoundClip> AudioEvent::GetSound(const std::string& soundName)
    {
        return AudioManager::I ? AudioManager::I->GetSoundClip(soundName, AudioManager::AudioSounds) : nullptr;
    }

    void AudioEvent::CheckSystem()
    {
        if (source_)
            return;
        source_ = &GetObject().AddComponent<SoundSource>();
        source_->Group = AudioManager::SetChanel(EChannel::UI);
    }

    void AudioEvent::PlaySound(const std::string& soundName, bool waitIfPlaying)
    {
        if (soundName.empty())
            return;
        CheckSystem();
        if (waitIfPlaying && source_->IsPlaying())
            return;
        // Without a manager or for an unknown name there is no clip, and nothing is played.
        if (const auto clip = GetSound(soundName))
            source_->PlayOnce(clip);
    }

    void AudioEvent::OnEnable()
    {
        PlaySound(OnEnabled, false);
    }

    void AudioEvent::OnPointerClick(const PointerEvent&)
    {
        PlaySound(OnClick, false);
    }
}
