#pragma once

#include "platform/sound/SoundSource.h"

namespace Trelvane::Platform
{
    // Plays one theme at a time on the source of its object, over and over. Asked for the one that plays, it lets it
    // go on; another one comes when the present one has faded out.
    class Music final : public Component
    {
    public:
        FIELDS_AFTER(Component, Volume, FadeSeconds)
        OPERATIONS(&Music::Play, &Music::Stop)

        float Volume = 0.5f;
        float FadeSeconds = 1;

        void Play(const std::string& path);
        void Stop(); // fades out first
        const std::string& Theme() const { return theme_; }

        void OnWake() override;

    private:
        void FadeTo(float volume, std::function<void()> then);
        void Begin();

        Link<SoundSource> source_;
        std::string theme_; // the path of the one that plays or comes next
        Tween fade_;
    };
}
