/*
 * Plays short picture sequences with a FramePlayer and checks the order of its steps and events.
 * The fixture writes the pictures to a temporary folder, registers it with Resources and collects
 * what the handlers hear in Notes. As a picture's width is its number, Shown tells which one is on
 * the screen. A frame lasts a twentieth of a second.
 */
#include "platform/interface/FramePlayer.h"

#include <gmock/gmock.h>

#include "TemporaryFolder.h"
#include "platform/interface/TestScreen.h"

namespace Trelvane::Platform
{
    using testing::ElementsAre;

    class FramePlayerTest : public TestScreen
    {
    protected:
        // Sequences of pictures whose width is their number, from 1.
        FramePlayerTest()
        {
            for (const auto& [name, count] : {std::pair{"open", 3}, {"burn", 2}})
                for (int number = 1; number <= count; ++number)
                {
                    std::filesystem::create_directories(Folder.Path(name));
                    // One row of as many pixels as the number says, at four bytes a pixel; 255
                    // makes them opaque white.
                    const Picture picture{number, 1, std::vector<uint8_t>(static_cast<size_t>(number) * 4, 255)};
                    EXPECT_TRUE(picture.SavePng(Folder.Path(fmt::format("{}/frame{:02}.png", name, number))));
                }
            Resources::AddFolder(Folder.Path());
            Player.OnStep.Add([this](int frame) { Notes.push_back(fmt::format("{}:{}", frame, Shown())); });
            Player.OnSequence.Add([this](int number) { Notes.push_back(fmt::format("over {}", number)); });
            Player.OnEnd.Add([this] { Notes.emplace_back("end"); });
        }
        // Runs before the members are destroyed, so Resources lets go of the folder while it still
        // exists.
        ~FramePlayerTest() override { Resources::RemoveFolder(Folder.Path()); }

        int Shown() { return Picture_.Sprite ? Picture_.Sprite->Area.Width : 0; }

        TemporaryFolder Folder;
        Image& Picture_ = Plate(Top, "Picture", {0, 0}, {10, 10});
        FramePlayer& Player = Picture_.GetObject().AddComponent<FramePlayer>();
        std::vector<std::string> Notes;
    };

    TEST_F(FramePlayerTest, SequencesFollowEachOther)
    {
        Player.Sequences = {{"open", 20}, {"burn", 10, false, true}}; // a step each frame, then every second one
        Frame();
        EXPECT_EQ(Shown(), 1);
        Frame(8);
        // A note is the step's number and the width shown. "open" starts at picture 1 and steps to
        // 2 and 3. "burn" runs backwards from 2, so its step 1 shows picture 1. A sequence's end
        // is told before the next one steps, and "end" comes last.
        EXPECT_THAT(Notes, ElementsAre("1:2", "2:3", "over 0", "1:1", "over 1", "end"));
        EXPECT_EQ(Shown(), 1); // backwards: the last one shown is the first picture
        EXPECT_FALSE(Player.IsPlaying());
    }

    TEST_F(FramePlayerTest, ALoopRunsUntilItIsStopped)
    {
        Player.Set("burn", 1000, true); // still one step a frame
        Player.Speed = 2;
        Frame(5);
        Player.Pause();
        Frame(5);
        // The five frames after Pause are included, so a pause that failed to hold would push the
        // count up.
        EXPECT_LE(Notes.size(), 3u);
        Player.Resume();
        Player.Stop();
        // A loop has no end of its own; Stop gives it one and tells the same handlers.
        EXPECT_EQ(Notes.back(), "end");
    }

    TEST_F(FramePlayerTest, AMissingAnimationEndsAndSaysSo)
    {
        Player.Sequences = {{"missing", 1000}};
        Player.DestroysAtEnd = true;
        Frame(60);
        ASSERT_GT(Notes.size(), 48u); // steps of the game wait for numbers up to 48
        EXPECT_EQ(Notes[Notes.size() - 1], "end");
        // DestroysAtEnd has removed the picture's object with the player on it, so Picture_ and
        // Player must not be used after this.
        EXPECT_EQ(Top.ChildCount(), 0);
    }
}
