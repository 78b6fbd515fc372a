/*
 * Checks one-shot sounds, mixer gains, the music fade and the reading of clips. Sounds and Music
 * are given names without files here and still play, silently but for a certain time, so ends and
 * fades can be timed by running frames. Mixer levels and resource folders are shared by the whole
 * process, so the tests that change them put them back at their end.
 */
#include "platform/sound/Sounds.h"
#include "platform/files/Files.h"
#include "platform/sound/Mixer.h"
#include "platform/sound/Music.h"
#include "platform/sound/TestSound.h"

#include "TemporaryFolder.h"

namespace Trelvane::Platform
{
    TEST(SoundsTest, AOneShotGoesWithItsSoundAndCanWaitForAnEarlierOne)
    {
        FrameLoop loop(0.1f);
        const Link<SoundSource> first = Sounds::Play("Audio/Sounds/Missing", {.Group = "UI"});
        ASSERT_TRUE(first);
        EXPECT_TRUE(first->IsPlaying("Missing")); // silent, but with a length
        // Only a sound of the same name that still plays holds this one back; the other name on
        // the next line is free to start.
        EXPECT_FALSE(Sounds::Play("Audio/Sounds/Missing", {.SkipsWhilePlaying = true}));
        EXPECT_TRUE(Sounds::Play("Audio/Sounds/Other", {.SkipsWhilePlaying = true}));

        const auto* there = Sounds::PlayAt("Audio/Sounds/Missing", {1, 2, 3}, 8);
        EXPECT_EQ(there->GetTransform().Position(), Vector3(1, 2, 3));
        EXPECT_EQ(there->MaxDistance, 8);
        loop.RunFor(1.2f);
        // The one-shot's source goes with its sound, which empties the link. The sound at a place
        // is over by now too, or the next call would be refused.
        EXPECT_FALSE(first);
        EXPECT_TRUE(Sounds::Play("Audio/Sounds/Missing", {.SkipsWhilePlaying = true}));
    }

    TEST(MixerTest, GroupsMultiplyAndSnapshotsShiftThem)
    {
        const float music = Mixer::Gain("Music"), clicks = Mixer::Gain("UI"); // they have trims
        EXPECT_GT(music, 1);
        // Levels are in decibels: -20 is a factor of 0.1. Music passes through both levels, 0.1 *
        // 0.1 = 0.01, while UI passes through the master alone.
        Mixer::SetLevel("MasterVolume", -20);
        Mixer::SetLevel("MusicVolume", -20);
        EXPECT_FLOAT_EQ(Mixer::Gain("Music"), music * 0.01f);
        EXPECT_FLOAT_EQ(Mixer::Gain("UI"), clicks * 0.1f);
        Mixer::SetLevel("CombatVolume", Mixer::Silence);
        EXPECT_EQ(Mixer::Gain("Spells"), 0);

        Mixer::SetLevel("MasterVolume", 0);
        // The snapshot lowers Music further than its own level of -20 does, and leaves Speech at
        // 1.
        Mixer::SwitchTo("SpeakerCraft");
        EXPECT_LT(Mixer::Gain("Music"), music * 0.1f);
        EXPECT_FLOAT_EQ(Mixer::Gain("Speech"), 1);
        // An unknown name changes nothing, so the last snapshot stays in force.
        Mixer::SwitchTo("Unknown");
        EXPECT_LT(Mixer::Gain("Music"), music * 0.1f);
        Mixer::SwitchTo("Main");
        EXPECT_FLOAT_EQ(Mixer::Gain("Music"), music * 0.1f);
        // A snapshot acts on the gain only; the level that was set is kept.
        EXPECT_EQ(Mixer::Level("MusicVolume"), -20);
        Mixer::SetLevel("MusicVolume", 0);
        Mixer::SetLevel("CombatVolume", 0);
    }

    TEST(MusicTest, TheSameThemeGoesOnAndAnotherComesAfterAFade)
    {
        FrameLoop loop(0.1f);
        auto& music = Object::Create().AddComponent<Music>();
        // Adding Music brings a SoundSource with it, as this takes one from the same object at
        // once.
        const auto& source = *music.GetComponent<SoundSource>();
        music.Play("Audio/Themes/Day");
        loop.RunFor(1.5f);
        EXPECT_FLOAT_EQ(source.Volume, 0.5f);
        const float position = source.Position();
        // Asking for the theme that already plays must not restart it, so the position just moves
        // on by the 0.2 seconds that pass.
        music.Play("Audio/Themes/Day");
        loop.RunFor(0.2f);
        EXPECT_NEAR(source.Position(), position + 0.2f, 0.001f);

        // Half a second on, the old theme is still playing but fading; the new one starts after
        // that and climbs back to 0.5.
        music.Play("Audio/Themes/Night");
        loop.RunFor(0.5f);
        EXPECT_TRUE(source.IsPlaying("Day"));
        EXPECT_LT(source.Volume, 0.5f);
        loop.RunFor(2);
        EXPECT_TRUE(source.IsPlaying("Night"));
        EXPECT_FLOAT_EQ(source.Volume, 0.5f);

        // Stop fades too: the source still plays after 0.5 seconds and is done by 1.2.
        music.Stop();
        loop.RunFor(0.5f);
        EXPECT_TRUE(source.IsPlaying());
        loop.RunFor(0.7f);
        EXPECT_FALSE(source.IsPlaying());
    }

    TEST(SoundClipTest, AFileIsReadInPartsAndOverAndOver)
    {
        // The smallest uncompressed file: four moments of one channel. Its contents tell its kind, not its ending.
        const std::string wave("RIFF\x2c\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x80\x3e\0\0\2\0\x10\0"
                               "data\x8\0\0\0\1\0\2\0\3\0\4\0",
                               52);
        const TemporaryFolder folder;
        ASSERT_EQ(Files::Write(folder.Path("Audio/Steps.ogg"), wave), "");
        ASSERT_EQ(Files::Write(folder.Path("Audio/Broken.ogg"), "no sound"), "");
        Resources::AddFolder(folder.Path());

        const auto clip = Resources::Load<SoundClip>("Audio/Steps");
        ASSERT_TRUE(clip);
        EXPECT_EQ(clip->Name(), "Steps");
        EXPECT_FLOAT_EQ(clip->Length(), 4.0f / 8000);
        using Samples = std::vector<int16_t>;
        // Start and count are in samples. A read past the end is cut short, and one that starts
        // beyond it is empty. With the loop flag it wraps: from sample 3, seven samples are 4,
        // then 1 to 4, then 1 and 2.
        EXPECT_EQ(clip->Read(1, 2), (Samples{2, 3}));
        EXPECT_EQ(clip->Read(2, 10), (Samples{3, 4}));
        EXPECT_EQ(clip->Read(9, 10), Samples());
        EXPECT_EQ(clip->Read(3, 7, true), (Samples{4, 1, 2, 3, 4, 1, 2}));

        // Load fails on a file that is no sound, but Get still gives a clip with a length, so
        // whoever plays it can go on.
        EXPECT_FALSE(Resources::Load<SoundClip>("Audio/Broken"));
        EXPECT_GT(SoundClip::Get("Audio/Broken")->Length(), 0);
        Resources::RemoveFolder(folder.Path());
    }
}
