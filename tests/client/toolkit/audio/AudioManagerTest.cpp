/*
 * Checks the audio manager itself: volumes at the start, the limited set of players, themes,
 * speech and actions tied to a sound. Game time is advanced with Pass, so delays and fades are
 * checked by looking shortly before and after the moment they are due. Reading clips and making
 * speech happen outside game time, and those tests repeat short steps until the result arrives or
 * a limit is reached.
 */
#include "client/toolkit/audio/AudioManager.h"

#include <thread>

#include "ErrorWatch.h"
#include "client/terrain/view/DayControl.h"
#include "client/toolkit/audio/AudioFixture.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/toolkit/audio/ButtonClickSound.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/texts/TextTables.h"
#include "platform/interface/Button.h"
#include "platform/sound/SoundOutput.h"

namespace Trelvane::Client
{
    using testing::ElementsAre;
    using testing::HasSubstr;

    namespace
    {
        struct AudioManagerTest : AudioFixture
        {
            // Full volume on the channel of the interface; wait asks to skip the sound while it
            // already plays.
            static void Play(const char* name, bool wait = false) { Audio().Play2dSound(name, wait, 1, EChannel::UI); }
        };
    }

    TEST_F(AudioManagerTest, TheOptionsCountAtTheStart)
    {
        // An older value in the preferences, which must lose to the options and be overwritten
        // with their 0.5.
        Preferences::SetFloat("MusicVolume", 0.1F);
        Options().MasterVolume = 7;
        Options().MusicVolume = 0.5F;
        Options().UIVolume = 0;
        Options().EnvVolume = -1;
        Options().CombatVolume = 0.75F;
        Options().SpeechVolume = 0.25F;
        Options().Music = false;
        Pass(8);

        // The volume is held between 0 and 1 and spread evenly over 80 decibels, so 0.75 gives
        // 0.75 * 80 - 80 = -20. The 7 counts as 1 and gives 0, and the -1 counts as 0 and gives
        // -80.
        for (const auto& [control, decibels] : {std::pair{"MasterVolume", 0},
                                                {"MusicVolume", -40},
                                                {"UIVolume", -80},
                                                {"EnvVolume", -80},
                                                {"CombatVolume", -20},
                                                {"Speech", -60}})
            EXPECT_EQ(Mixer::Level(control), decibels) << control;
        EXPECT_EQ(Preferences::GetFloat("MusicVolume"), 0.5F);
        EXPECT_EQ(Theme(), "");
    }

    TEST_F(AudioManagerTest, ANewPlayerHearsTheMusicOfTheLobbyWithoutAnybodyAsking)
    {
        SoundOutput output(22050);
        // Nothing asks for a theme here. It has to begin by itself between 6.5 and 8.5 seconds
        // after the start.
        Pass(6.5F);
        EXPECT_EQ(Theme(), "");
        Pass(2);
        EXPECT_EQ(Theme(), "Fate of the Earth");

        float peak = 0;
        // The name of the theme is set before its samples arrive, so the output is read until
        // something can be heard. The limit of 2000 steps makes a silent theme fail instead of
        // running forever.
        for (int i = 0; i < 2000 && peak < 0.01F; ++i) // a worker reads the clip
        {
            Pass(0.1F);
            for (const float sample : output.Take(0.1F))
                peak = std::max(peak, sample);
        }
        EXPECT_GE(peak, 0.01F);
    }

    TEST_F(AudioManagerTest, NineSoundsAtOnceAndOneSourceLeftForSpeech)
    {
        ExpectError("PlaySpeach - no file");
        // An unknown name takes no player and logs nothing: nine sounds still fit after it, and
        // the list of errors at the end holds just the missing speech.
        Play("nothing of this name");
        for (int i = 0; i < 9; ++i)
            Play("victory");
        // A tenth sound is dropped although there are ten players, because one is kept back so
        // that speech finds a place even in the greatest noise.
        Play("star");
        EXPECT_EQ(Heard(), Names(9, "victory"));

        Audio().PlaySpeach(ETutorialExpress::Start, 1);
        EXPECT_EQ(Heard().front(), "Start1");
        Pass(3);
        Play("star");
        EXPECT_THAT(Heard(), ElementsAre("star"));
        // The players are used again and their number doesn't grow, however many sounds are asked
        // for.
        EXPECT_EQ(Audio().SoundPlayers.size(), 10U);

        Audio().PlaySpeach(ETutorialExpress::Start, 7);
        EXPECT_THAT(Errors, ElementsAre(HasSubstr("PlaySpeach - no file: Audio/Speech/Start7")));
    }

    TEST_F(AudioManagerTest, AWaitingSoundLooksNoFurtherThanTheFirstFreeSource)
    {
        Play("UI/click");
        Play("victory");
        // The search goes through the players in order. It passes the click, meets the same clip
        // still playing and gives up, so there is one victory.
        Play("victory", true);
        EXPECT_THAT(Heard(), ElementsAre("click", "victory"));
        Pass(0.3F);
        // The click has ended, so the first player is free and is found before the one that plays
        // the same clip. The sound starts a second time although it was asked to wait.
        Play("victory", true);
        EXPECT_THAT(Heard(), ElementsAre("victory", "victory"));
    }

    TEST_F(AudioManagerTest, TheFirstThemeToComeCancelsTheOthersAndIsNotBegunAgain)
    {
        // Both themes wait before they begin. The one for the shop is due first, and by beginning
        // it cancels the one for building, which doesn't replace it later.
        AudioTheme::Shop();
        Pass(1);
        AudioTheme::Build();
        Pass(9);
        EXPECT_EQ(Theme(), "Memories Of The Future");

        AudioTheme::Shop();
        Pass(2.5F);
        EXPECT_EQ(Audio().ThemePlayer->Volume, 0.5F);
        // Asking for the theme that already plays lets it go on. Begun again, it would be at most
        // 2.5 seconds in, not past 9.
        EXPECT_GT(Audio().ThemePlayer->Position(), 9);

        Audio().StopTheme();
        Pass(1.5F);
        EXPECT_EQ(Theme(), "");
        // After a stop the same theme is no longer the current one, so asking for it starts it
        // again.
        AudioTheme::Shop();
        Pass(4);
        EXPECT_EQ(Theme(), "Memories Of The Future");
    }

    TEST_F(AudioManagerTest, TheThemeOfTheMapGoesByTheDayUnlessThereIsABattle)
    {
        auto& weather = Object::Create();
        weather.SetActive(false); // only its part of the day is asked for
        DayControl::I = &weather.AddComponent<DayControl>();
        // In peace the part of the day decides and the place is ignored; in battle the place
        // decides and the day is ignored. The rows follow one another without a stop, so each
        // theme also has to replace the one before it.
        for (const auto& [part, isBattle, place, theme] :
             {std::tuple{EDay::Day, false, EHeroPlace::Podval, "Ring Of Spring"},
              {EDay::Night, false, EHeroPlace::Normal, "In Space"},
              {EDay::Night, true, EHeroPlace::Normal, "Sci-Fi Battle"},
              {EDay::Day, true, EHeroPlace::Podval, "Shadowland, The Pit"}})
        {
            DayControl::I->DayPart = part;
            PlayerLinks::IsBattle = isBattle;
            PlayerLinks::Place = place;
            AudioTheme::Game();
            Pass(3.5F);
            EXPECT_EQ(Theme(), theme);
        }
    }

    TEST_F(AudioManagerTest, TheMusicStepsBackOnlyWhileSomebodySpeaks)
    {
        // A frame passes first, so that the gain kept for comparison is the one the mixer has
        // after the manager's start.
        Pass(0.1F);
        const float music = Mixer::Gain("Music");
        Options().NoSpeechDialog = true;
        // Three ways to stay silent: dialogs switched off in the options, the kind Off, and all
        // speech switched off, which also stops the kind Craft. None of them may make a source or
        // lower the music.
        Audio().Speak("Go", ESpeak::Cap);
        Audio().Speak("Go", ESpeak::Off);
        Options().NoSpeech = true;
        Audio().Speak("Go", ESpeak::Craft);
        EXPECT_FALSE(Audio().SpeakSource);
        EXPECT_EQ(Mixer::Gain("Music"), music);

        Options().NoSpeech = false;
        Options().Language = "En";
        Audio().Speak("<color=#ffd359>Go</color>", ESpeak::Craft);
        // The speech is prepared in real time, which Pass doesn't advance, so each turn also
        // sleeps for 5 milliseconds. After 2000 turns, at least ten seconds, the check below
        // fails.
        for (int i = 0; i < 2000 && !Audio().SpeakSource->IsPlaying(); ++i)
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            Pass(0.1F);
        }
        ASSERT_TRUE(Audio().SpeakSource->IsPlaying());
        EXPECT_LT(Mixer::Gain("Music"), music);
        Pass(1.5F); // too short for the tags to be read out
        EXPECT_EQ(Mixer::Gain("Music"), music);

        for (const auto& [language, culture] : {std::pair{"En", "en"}, {"Ru", "ru"}}) // whatever the options say
        {
            TextLocalExt::SetCurrentLanguage(language);
            EXPECT_EQ(AudioManager::GetCulture(), culture);
        }
    }

    TEST_F(AudioManagerTest, AnActionFollowsItsSoundThroughAChangeOfTheTheme)
    {
        for (const auto condition : ValuesOf<SoundConditionE>())
        {
            int calls = 0;
            // A link and not a plain pointer, because the source is destroyed when its sound is
            // over, and the link then tells so by being empty.
            const Link<SoundSource> source =
                &Audio().PlaySoundAsyncCondition("UI/defeat", condition, [&] { ++calls; }); // of 2.7 seconds
            // The change of theme in the middle must neither stop the sound nor lose its action.
            AudioTheme::Play(AudioTheme::DayTheme, false);
            Pass(2.3F);
            EXPECT_EQ(calls, 0) << NameOf(condition);
            // The comparison relies on the order of the enum: from EndFade on, the conditions let
            // the sound fade, so at 2.3 of 2.7 seconds it is already quieter.
            EXPECT_EQ(source->Volume < 1, condition >= SoundConditionE::EndFade) << NameOf(condition);
            Pass(0.8F);
            // At 3.1 seconds the sound is over, and the action must have come exactly once,
            // whichever condition was chosen.
            EXPECT_EQ(calls, 1) << NameOf(condition);
            EXPECT_FALSE(source);
        }
    }

    TEST_F(AudioManagerTest, AButtonHasItsOwnClick)
    {
        ExpectError("No click sound on Fire");
        auto& button = Object::Create("Fire").AddComponent<Button>();
        auto& sound = button.GetObject().AddComponent<ButtonClickSound>();
        Pass(0.4F);
        button.Click();
        EXPECT_THAT(Errors, ElementsAre(HasSubstr("No click sound on Fire")));
        // The clip can be given after the component has started, since it is looked up at each
        // click. Without one, the click above just logged an error with the name of the button.
        sound.ClickSound = Audio().GetSoundClip("star", AudioManager::AudioSounds);
        button.Click();
        EXPECT_TRUE(Audio().Click2dSoundPlayer->IsPlaying("star"));
    }
}
