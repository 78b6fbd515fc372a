/*
 * Reads a text aloud by having a worker synthesise it and then playing the clip through a sound
 * source. Each request passes through Stop, which raises text_, and the continuation goes on to
 * Say if the number it took along is still the present one. So a slow worker can't speak over a
 * newer text.
 */
#include "platform/sound/Speaker.h"

#include "base/Records.h"
#include "platform/sound/SpeechSynthesis.h"
#include "platform/time/Workers.h"

namespace Trelvane::Platform
{
    RECORDS(Speaker)

    void Speaker::Speak(const std::string& text)
    {
        SpeakThrough(GetObject().GetOrAddComponent<SoundSource>(), text);
    }

    void Speaker::SpeakThrough(SoundSource& source, const std::string& text)
    {
        Stop();
        source_ = &source;
        isPreparing_ = true;
        Workers::Run([text, culture = Culture, rate = Rate, pitch = Pitch]
                     { return SpeechSynthesis::Speak(text, culture, rate, pitch); })
            .Then(
                [speaker = Link<Speaker>(this), number = text_](const Ref<SoundClip>& words)
                {
                    if (speaker && speaker->text_ == number)
                        speaker->Say(words);
                });
    }

    void Speaker::Say(const Ref<SoundClip>& words)
    {
        isPreparing_ = false;
        if (!source_)
            return;
        source_->Clip = words;
        source_->Volume = Volume;
        // A mute that was set before there was a source takes effect here.
        source_->IsMute = isMute_;
        source_->Play();
    }

    void Speaker::Stop()
    {
        ++text_;
        isPreparing_ = false;
        if (source_)
            source_->Stop();
    }

    void Speaker::Mute()
    {
        isMute_ = true;
        if (source_)
            source_->IsMute = true;
    }

    void Speaker::Unmute()
    {
        isMute_ = false;
        if (source_)
            source_->IsMute = false;
    }
}
