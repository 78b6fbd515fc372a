/*
 * Plays small films written on the spot, and a stored one with sound, and checks when playback
 * begins and ends, what is heard and what the reader underneath delivers. The player is driven by
 * frames, so the tests run the loop past a known moment and then look at its state and the noted
 * events. The reader is tested directly, without a loop.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/time/FrameLoop.h"
#include "platform/video/VideoPlayer.h"

#include "TemporaryFolder.h"
#include "platform/sound/TestSound.h"

namespace Trelvane::Platform
{
    using testing::ElementsAre;

    namespace
    {
        // Grey pictures of 16 by 16 pixels, ten a second, each brighter than the one before.
        std::string WriteFilm(const TemporaryFolder& folder, int count)
        {
            std::string film = "YUV4MPEG2 W16 H16 F10:1 Ip A1:1 C420jpeg\n";
            // A picture is 256 bytes of brightness and two colour planes of 8 by 8, where 0x80
            // means no colour. The brightness must fit into a byte, so a film can have at most 26
            // pictures.
            for (int i = 0; i < count; ++i)
                film += "FRAME\n" + std::string(256, static_cast<char>(i * 10)) + std::string(128, '\x80');
            EXPECT_EQ(Files::Write(folder.Path("film.y4m"), film), "");
            return folder.Path("film.y4m");
        }
    }

    class VideoPlayerTest : public testing::Test
    {
    protected:
        // The listeners are added before playback starts, so that no event is missed. A second
        // call in one test would add them twice and double the events.
        void Play(const std::string& address)
        {
            Player.Address = address;
            Player.OnBegin.Add([this] { Events.emplace_back("begin"); });
            Player.OnEnd.Add([this] { Events.emplace_back("end"); });
            Player.Play();
        }

        // Members go in reverse order, so the folder outlives the loop.
        TemporaryFolder Folder;
        FrameLoop Loop{0.1f};
        VideoPlayer& Player = Object::Create("Film").AddComponent<VideoPlayer>();
        std::vector<std::string> Events;
    };

    TEST_F(VideoPlayerTest, AFilmBeginsLastsAndEnds)
    {
        Play(WriteFilm(Folder, 20));
        // The player counts as playing from the call on, before a frame has run.
        EXPECT_TRUE(Player.IsPlaying());
        // Twenty pictures at ten a second last 2 seconds: after 1.5 the film is still on, after
        // 2.5 it is over.
        Loop.RunFor(1.5f);
        EXPECT_TRUE(Player.IsPlaying());
        EXPECT_THAT(Events, ElementsAre("begin"));
        EXPECT_EQ(Player.GetComponent<RawImage>()->Picture->Width(), 16);
        Loop.RunFor(1);
        EXPECT_FALSE(Player.IsPlaying());
        EXPECT_THAT(Events, ElementsAre("begin", "end"));
    }

    TEST_F(VideoPlayerTest, WhatCantBePlayedBeginsAndEndsAtOnce)
    {
        Play(Folder.Path("missing.mp4"));
        Loop.RunFor(0.3f);
        EXPECT_FALSE(Player.IsPlaying());
        // Both events come even without a film, so code that waits for the end goes on.
        EXPECT_THAT(Events, ElementsAre("begin", "end"));
    }

    TEST_F(VideoPlayerTest, AStoppedFilmIsSilent)
    {
        Play(WriteFilm(Folder, 20));
        Player.Stop(); // while it is opened
        Loop.RunFor(0.5f);
        EXPECT_TRUE(Events.empty());
    }

    using VideoSoundTest = TestSound;

    // Three seconds, compressed: the middle one is white, and has a tone on the left.
    TEST_F(VideoSoundTest, TheSoundOfAFilmIsHeardAtItsTime)
    {
        auto& player = Object::Create("Film").AddComponent<VideoPlayer>();
        player.Address = Folders::Assets() + "/../test-files/platform/video/Flash.mp4";
        player.Play();
        std::vector<float> loud; // the film's positions
        // The limit keeps a film that fails to end from hanging the test.
        for (int frame = 0; frame < 50 && player.IsPlaying(); ++frame)
        {
            Loop.RunFrame();
            const auto ears = Listen();
            // The small constant lets silent frames pass, where both ears are near 0.
            EXPECT_LT(ears.Right, ears.Left / 4 + 0.01f);
            if (ears.Left > 0.2f)
                loud.push_back(player.Position());
        }
        EXPECT_FALSE(player.IsPlaying());
        // One second of tone is heard in about ten frames. This is an ASSERT because front() below
        // needs a list that is not empty.
        ASSERT_NEAR(static_cast<double>(loud.size()), 10, 1);
        EXPECT_NEAR(loud.front(), 1.1f, 0.25f) << "it takes a frame to reach the device";
    }

    TEST(MediaReaderTest, PicturesComeInTheirTimeAndSoundFromAnyMoment)
    {
        const TemporaryFolder folder;
        const auto film = WriteFilm(folder, 20);
        const auto pictures = MediaReader::Open(film, MediaReader::ETrack::Pictures);
        ASSERT_TRUE(pictures) << pictures.Error();
        EXPECT_EQ((*pictures)->ReadPictures(15).size(), 15u);
        // Reading goes on where the last call stopped, and returns fewer than asked at the end: 5
        // of the 20 are left. The last one, number 19, is due at 1.9 seconds.
        const auto frames = (*pictures)->ReadPictures(15);
        ASSERT_EQ(frames.size(), 5u);
        EXPECT_NEAR(frames[4].Time, 1.9, 0.001);
        // Brightness runs from 16 to 235 in films, so the stored 190 becomes (190 - 16) * 255 /
        // 219, about 202.
        EXPECT_NEAR(frames[4].Content.Pixels[0], (190 - 16) * 255 / 219, 3); // films have neither black 0 nor white 255
        EXPECT_FALSE(MediaReader::Open(film, MediaReader::ETrack::Sound));

        // 1000 moments of two channels at the rate of the output, uncompressed: each holds its own number.
        std::string sound(
            "RIFF\xc4\x0f\0\0WAVEfmt \x10\0\0\0\1\0\2\0\x44\xac\0\0\x10\xb1\2\0\4\0\x10\0data\xa0\x0f\0\0", 44);
        // Left and right get the same number, low byte first: moment 700 is written as 188 and 2,
        // twice.
        for (int i = 0; i < 2000; ++i)
            sound += {static_cast<char>(i / 2 & 255), static_cast<char>(i / 2 >> 8)};
        ASSERT_EQ(Files::Write(folder.Path("sound.wav"), sound), "");
        const auto track = MediaReader::Open(folder.Path("sound.wav"), MediaReader::ETrack::Sound);
        ASSERT_TRUE(track) << track.Error();
        EXPECT_THAT((*track)->ReadSound(0, 2), ElementsAre(0, 0, 1, 1));
        EXPECT_THAT((*track)->ReadSound(700, 1), ElementsAre(700, 700));
        // This lies before the last place read, so the reader has to go back as well as forward.
        EXPECT_THAT((*track)->ReadSound(300, 1), ElementsAre(300, 300));
        // From 998 two moments are left of the ten wanted, with two values each.
        EXPECT_EQ((*track)->ReadSound(998, 10).size(), 4u);
    }
}
