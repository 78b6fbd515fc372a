#include "client/ui/AudioEvent.h"

#include "base/Records.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"

namespace Trelvane::Client
{
    RECORDS(AudioEvent)

    void AudioEvent::PlaySound(const std::string& soundName, bool waitIfPlaying)
    {
        if (soundName.empty())
            return;
        if (!source_)
        {
            source_ = &GetObject().AddComponent<Platform::SoundSource>();
            source_->Group = "UI";
        }
        if (waitIfPlaying && source_->IsPlaying())
            return;
        if (const auto clip = Platform::Resources::Load<Platform::SoundClip>("Audio/Sounds/" + soundName))
            source_->PlayOnce(clip);
    }

    void AudioEvent::OnEnable()
    {
        PlaySound(OnEnabled, false);
    }

    void AudioEvent::OnPointerClick(const Platform::PointerEvent&)
    {
        PlaySound(OnClick, false);
    }
}
