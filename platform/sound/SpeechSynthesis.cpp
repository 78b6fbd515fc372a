/*
 * Speaks text into sample buffers with eSpeak NG, whose state is global to the process. One lazily
 * made Synthesiser therefore holds the lock, the output rate and the samples, and both public
 * functions take its lock before they touch it. During espeak_Synth the library hands its output
 * to Collect piece by piece, and Speak then moves the gathered samples into a clip. If nothing was
 * gathered, the clip gets a length estimated from the number of signs.
 */
#include "platform/sound/SpeechSynthesis.h"

#include <espeak-ng/speak_lib.h>

#include <mutex>

#include "base/Rounding.h"
#include "platform/drawing/RichText.h"
#include "platform/files/EngineLog.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr float SignsASecond = 15;
        constexpr float WordsAMinute = 160;
        constexpr float MiddlePitch = 50;

        // There is one synthesiser in the program, and it does one thing at a time.
        struct Synthesiser
        {
            std::mutex Lock;
            // The library returns its sample rate in Hz, or a negative number on failure, so this
            // field also tells whether speech is possible.
            int Rate = espeak_Initialize(AUDIO_OUTPUT_SYNCHRONOUS, 0, nullptr, espeakINITIALIZE_DONT_EXIT);
            std::vector<int16_t> Samples;

            Synthesiser()
            {
                if (Rate <= 0)
                    EngineLog::Warning("texts can't be spoken: the voices are not installed");
                else
                    espeak_SetSynthCallback(&Collect);
            }

            static Synthesiser& Current()
            {
                static Synthesiser synthesiser;
                return synthesiser;
            }

            // Runs inside espeak_Synth, on the thread that already holds Lock, so taking the lock
            // here would hang. The samples are null when the synthesis has ended; returning 0 lets
            // it go on.
            static int Collect(short* samples, int count, espeak_EVENT*)
            {
                if (samples)
                    Current().Samples.insert(Current().Samples.end(), samples, samples + count);
                return 0;
            }

            std::string Find(const std::string& culture) const
            {
                if (Rate <= 0)
                    return "";
                for (const auto** voice = espeak_ListVoices(nullptr); *voice; ++voice)
                    for (const char* language = (*voice)->languages; *language;) // each after a byte of its rank
                    {
                        const std::string_view name(language + 1);
                        if (name == culture)
                            return (*voice)->name;
                        // Skips the name, its closing zero and the next rank byte: for "en" that
                        // is 2 + 2 = 4 bytes. A zero in the place of a rank ends the list.
                        language += name.size() + 2;
                    }
                return "";
            }
        };
    }

    std::string SpeechSynthesis::FindVoice(const std::string& culture)
    {
        auto& synthesiser = Synthesiser::Current();
        const std::lock_guard guard(synthesiser.Lock);
        return synthesiser.Find(culture);
    }

    Ref<SoundClip> SpeechSynthesis::Speak(const std::string& text, const std::string& culture, float rate, float pitch)
    {
        const auto signs = RichText::Parse(text).Signs;
        const std::wstring words(signs.begin(), signs.end());

        auto& synthesiser = Synthesiser::Current();
        const std::lock_guard guard(synthesiser.Lock);
        const auto voice = synthesiser.Find(culture);
        synthesiser.Samples.clear();
        if (!voice.empty() && espeak_SetVoiceByName(voice.c_str()) == EE_OK)
        {
            espeak_SetParameter(espeakRATE, ToIntHalfEven(WordsAMinute * rate), 0);
            // Pitch 1 gives 50; pitch 2 would give 100 and is held at 99, the top of the library's
            // range.
            espeak_SetParameter(espeakPITCH, std::clamp(ToIntHalfEven(MiddlePitch * pitch), 0, 99), 0);
            espeak_Synth(words.c_str(), (words.size() + 1) * sizeof(wchar_t), 0, POS_CHARACTER, 0, espeakCHARS_WCHAR,
                         nullptr, nullptr);
        }
        // 30 signs at rate 1 make 2 seconds, at rate 2 one second. The lower bound of 0.1 keeps a
        // rate of zero from dividing by zero.
        if (synthesiser.Samples.empty())
            return MakeRef<SoundClip>("Speech", static_cast<float>(words.size()) / SignsASecond / std::max(rate, 0.1f));
        return MakeRef<SoundClip>("Speech", synthesiser.Rate, std::exchange(synthesiser.Samples, {}));
    }
}
