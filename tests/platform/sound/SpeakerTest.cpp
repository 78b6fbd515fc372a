/*
 * Checks that a Speaker turns text into sound that is heard through the output, and that
 * SpeechSynthesis gives speech a fitting length. The speaker tests run frames and listen in step,
 * and compare the loudest moment with silence.
 */
#include "platform/sound/Speaker.h"
#include "platform/sound/SpeechSynthesis.h"
#include "platform/sound/TestSound.h"

namespace Trelvane::Platform
{
    class SpeakerTest : public TestSound
    {
    protected:
        Speaker& Captain = Object::Create("Captain").AddComponent<Speaker>();

        // Takes the loudest tenth rather than the average, since speech may start late and has
        // pauses.
        float Loudest(float seconds)
        {
            float loudest = 0;
            for (int i = 0; i < static_cast<int>(seconds * 10); ++i)
            {
                Loop.RunFrame();
                loudest = std::max(loudest, Listen().Left);
            }
            return loudest;
        }
    };

    TEST_F(SpeakerTest, ATextIsSpokenInItsLanguageToTheEnd)
    {
        for (const auto& [culture, text] :
             {std::pair{"ru", "Ресурсы восполнены"}, {"en", "All is full"}, {"zh", "你好"}})
        {
            ASSERT_NE(SpeechSynthesis::FindVoice(culture), "") << culture;
            Captain.Culture = culture;
            Captain.Speak(text);
            EXPECT_TRUE(Captain.IsSpeaking());
            EXPECT_GT(Loudest(0.5f), 0.01f) << culture;
            Loop.RunFor(4);
            EXPECT_FALSE(Captain.IsSpeaking());
        }
    }

    TEST_F(SpeakerTest, AMuteOrStoppedSpeakerIsNotHeard)
    {
        Captain.Mute();
        Captain.Speak("Nobody hears this");
        EXPECT_FLOAT_EQ(Loudest(0.5f), 0);
        // Muting hides the speech but does not end it, so the rest is heard after Unmute.
        EXPECT_TRUE(Captain.IsSpeaking());
        Captain.Unmute();
        EXPECT_GT(Loudest(0.5f), 0.01f);

        Captain.Speak("Nor this");
        Captain.Stop(); // before a word is ready
        Listen();
        EXPECT_FLOAT_EQ(Loudest(0.5f), 0);
        EXPECT_FALSE(Captain.IsSpeaking());
    }

    TEST(SpeechSynthesisTest, TagsAreSilentAndAMissingVoiceTakesItsTime)
    {
        const auto length = [](const char* text, const char* culture = "en", float rate = 1)
        { return SpeechSynthesis::Speak(text, culture, rate, 1)->Length(); };
        EXPECT_NEAR(length("The <color=#f00>red</color> one"), length("The red one"), 0.01f);
        EXPECT_GT(length("The red one"), length("The red one", "en", 2) * 1.3f);
        // A part of a language's name must not match, though "en" has a voice.
        EXPECT_EQ(SpeechSynthesis::FindVoice("e"), "");
        // Without a voice the length comes from the text: 19 signs in 1.27 seconds, about 15 a
        // second.
        EXPECT_NEAR(length("Three hundred signs", "none"), 1.27f, 0.01f);
    }
}
