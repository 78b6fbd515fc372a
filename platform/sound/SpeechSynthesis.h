#pragma once

#include <string>

#include "platform/sound/SoundClip.h"

namespace Trelvane::Platform
{
    // Turns written words into sound. It takes a moment: the place for it is a worker.
    class SpeechSynthesis
    {
    public:
        // The name of the first voice whose languages include this one, exactly: "ru", "en", "zh". Empty without one.
        static std::string FindVoice(const std::string& culture);

        // Rate 1 and pitch 1 are the voice's own. Without the voice: silence as long as the words would take.
        static Ref<SoundClip> Speak(const std::string& text, const std::string& culture, float rate, float pitch);
    };
}
