/*
 * Moves one source from theme to theme through fades: Play and Stop change theme_ at once, while
 * Begin, which loads and starts the clip, waits until a playing source has faded out.
 */
#include "platform/sound/Music.h"

#include "base/Records.h"

namespace Trelvane::Platform
{
    RECORDS(Music)

    void Music::OnWake()
    {
        source_ = &GetObject().GetOrAddComponent<SoundSource>();
        source_->IsLoop = true;
        source_->Group = "Music";
    }

    void Music::Play(const std::string& path)
    {
        if (path == theme_)
            return;
        theme_ = path;
        if (source_->IsPlaying())
            FadeTo(0, [this] { Begin(); });
        else
            Begin();
    }

    void Music::Stop()
    {
        // Cleared before the fade ends, so that Play with the same path starts it anew.
        theme_.clear();
        FadeTo(0, [this] { source_->Stop(); });
    }

    void Music::Begin()
    {
        source_->Clip = SoundClip::Get(theme_);
        source_->Volume = 0;
        source_->Play();
        FadeTo(Volume, nullptr);
    }

    void Music::FadeTo(float volume, std::function<void()> then)
    {
        fade_.Kill();
        fade_ = source_->Fade(volume, FadeSeconds);
        if (then)
            fade_.OnDone(std::move(then));
    }
}
