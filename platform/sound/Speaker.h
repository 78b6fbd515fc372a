#pragma once

#include "platform/sound/SoundSource.h"

namespace Trelvane::Platform
{
    // Somebody who reads texts aloud. There may be several, each with a manner of its own; one says one thing at a
    // time, and a new text ends the one before.
    class Speaker final : public Component
    {
    public:
        FIELDS_AFTER(Component, Culture, Rate, Pitch, Volume)
        OPERATIONS(&Speaker::Speak, &Speaker::Stop, &Speaker::Mute, &Speaker::Unmute)

        std::string Culture = "en"; // the language, which needs a voice of exactly this name
        float Rate = 1;
        float Pitch = 1;
        float Volume = 1;

        void Speak(const std::string& text); // through a source of its own object
        void SpeakThrough(SoundSource& source, const std::string& text);
        void Stop();
        void Mute();
        void Unmute();
        bool IsMute() const { return isMute_; }
        bool IsSpeaking() const { return isPreparing_ || (source_ && source_->IsPlaying()); }

        void OnDisable() override { Stop(); }

    private:
        void Say(const Ref<SoundClip>& words);

        Link<SoundSource> source_;
        int text_ = 0; // counts them: what was stopped while it was prepared stays unsaid
        bool isPreparing_ = false;
        bool isMute_ = false;
    };
}
