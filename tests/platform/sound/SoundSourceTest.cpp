/*
 * Checks when a SoundSource plays and how loud it is heard. The first test has no output and
 * counts frames; the others use the TestSound fixture, where Loop moves the game on and Listen
 * takes the next tenth of a second from the output and measures it. The two advance separately, so
 * after a change many tests run frames, throw one Listen away and judge the next.
 */
#include "platform/sound/SoundListener.h"
#include "platform/sound/TestSound.h"

namespace Trelvane::Platform
{
    TEST(SoundSourceSilenceTest, ASoundEndsByTheClockWithoutAnyDevice)
    {
        // The clip lasts one second and a frame a tenth, so it takes 10 frames, or 5 at double
        // pitch. A time scale of 0.01 still gives 10: sounds follow real time, not the game's.
        struct
        {
            float Pitch;
            bool IsLoop;
            float TimeScale;
            int Frames; // until it is over; 0: never
        } const cases[] = {{1, false, 1, 10}, {2, false, 1, 5}, {1, true, 1, 0}, {1, false, 0.01f, 10}};

        for (const auto& [pitch, isLoop, timeScale, frames] : cases)
        {
            FrameLoop loop(0.1f);
            Clock::SetScale(timeScale);
            auto& source = Object::Create().AddComponent<SoundSource>();
            source.Clip = MakeRef<SoundClip>("Speech", 1.0f);
            source.Pitch = pitch;
            source.IsLoop = isLoop;
            loop.RunFrame();
            source.Play();
            int count = 0;
            // The limit of 50 keeps the looping case from running forever, and is the count
            // expected for it.
            for (; source.IsPlaying() && count < 50; ++count)
                loop.RunFrame();
            EXPECT_EQ(count, frames ? frames : 50) << pitch << ' ' << isLoop << ' ' << timeScale;
        }
    }

    class SoundSourceTest : public TestSound
    {
    };

    TEST_F(SoundSourceTest, WhatPlaysIsHeardUntilItStops)
    {
        Source.Clip = Tone(60);
        Source.Play();
        Loop.RunFor(0.3f);
        const auto loud = Listen();
        EXPECT_GT(loud.Left, 0.2f);
        EXPECT_FLOAT_EQ(loud.Left, loud.Right);

        Source.Volume = 0.5f;
        Loop.RunFrame();
        Listen(); // a change takes a moment
        EXPECT_NEAR(Listen().Left, loud.Left / 2, 0.01f);

        Source.Pause();
        Loop.RunFrame();
        Listen();
        EXPECT_FLOAT_EQ(Listen().Left, 0);
        // A paused source keeps its place, so a second later the position must be the same and
        // Resume can go on from there.
        const float paused = Source.Position();
        Loop.RunFor(1);
        EXPECT_FLOAT_EQ(Source.Position(), paused);

        Source.Resume();
        Loop.RunFor(0.3f);
        Listen();
        EXPECT_GT(Listen().Left, 0.1f);
        // Switching the source off ends the sound, whereas a pause only holds it.
        Source.SetActive(false);
        Listen();
        EXPECT_FLOAT_EQ(Listen().Left, 0);
        EXPECT_FALSE(Source.IsPlaying());
    }

    TEST_F(SoundSourceTest, LongSoundsAreReadOnWhileTheyAreHeard)
    {
        Source.Clip = Tone(5);
        Source.Play();
        Loop.RunFor(0.2f);
        float least = 1;
        // Together with the 0.2 seconds before, this is 4.7 of the clip's 5 seconds, so the sound
        // is never at its end. A single silent tenth would bring the least value down to 0.
        for (int i = 0; i < 45; ++i)
        {
            Loop.RunFrame();
            least = std::min(least, Listen().Left);
        }
        EXPECT_GT(least, 0.2f);
    }

    TEST_F(SoundSourceTest, ManySoundsShareTheVoicesThatThereAre)
    {
        // Far more one-shots than are meant to find a voice, each short and faint. They are over
        // after half a second, so the long sound must get a voice later without a second Play.
        for (int i = 0; i < 300; ++i)
            Source.PlayOnce(Tone(0.5f), 0.01f);
        Source.Clip = Tone(60);
        Source.Play(); // finds no voice at first
        Loop.RunFor(0.3f);
        for (int i = 0; i < 20; ++i)
        {
            Loop.RunFrame();
            Listen();
        }
        EXPECT_GT(Listen().Left, 0.2f);
    }

    TEST_F(SoundSourceTest, OneShotsOverlapAndEndEachInItsTime)
    {
        Source.PlayOnce(Tone(0.5f, "Hit"));
        Source.PlayOnce(Tone(1, "Echo"));
        // At 0.7 seconds the half-second sound is over and the one-second sound is not; at 1.1
        // both are.
        Loop.RunFor(0.7f);
        EXPECT_FALSE(Source.IsPlaying("Hit"));
        EXPECT_TRUE(Source.IsPlaying("Echo"));
        Loop.RunFor(0.4f);
        EXPECT_FALSE(Source.IsPlaying());
    }

    TEST_F(SoundSourceTest, ASoundOfTheWorldComesFromItsPlace)
    {
        auto& ears = Object::Create("Hero").AddComponent<SoundListener>();
        Source.Clip = Tone(60);
        Source.Blend = 1;
        Source.MaxDistance = 11;
        Source.Play();

        // Moves the source, turns the listener, and gives both time to take effect before the
        // measured tenth.
        const auto at = [&](Vector3 place, float facing)
        {
            Source.GetTransform().SetPosition(place);
            ears.GetTransform().SetAngles({0, facing, 0});
            Loop.RunFor(0.3f);
            Listen();
            return Listen();
        };
        const auto right = at({6, 0, 0}, 0);
        EXPECT_GT(right.Right, right.Left * 2);
        // The source stays where it was. Turning the listener by 180 degrees alone must bring it
        // to the other ear.
        const auto turned = at({6, 0, 0}, 180);
        EXPECT_GT(turned.Left, turned.Right * 2);
        EXPECT_GT(at({1, 0, 0}, 0).Right, right.Right * 1.8f);
        // 12 lies beyond MaxDistance, which is 11, so nothing is left to hear.
        EXPECT_FLOAT_EQ(at({12, 0, 0}, 0).Right, 0);

        // With this curve and full spread, a source 9 away to the right stays loud and is equal in
        // both ears.
        Source.RollOff = Curve::Straight(0, 1, 1, 1);
        Source.Spread = 360;
        const auto around = at({9, 0, 0}, 0);
        EXPECT_GT(around.Left, 0.2f);
        EXPECT_FLOAT_EQ(around.Left, around.Right);
    }
}
