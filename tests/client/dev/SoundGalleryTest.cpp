/*
 * Checks the sounds of the game and the page that plays them. The first test decodes the clips
 * that the gallery lists and measures loudness, clipping and the join of end and start. The second
 * puts a broken file in front of a good one, builds the page, and expects the broken sound on top
 * and a theme that starts and stops by clicks. Resources is shared by the whole program, so the
 * added folder is taken out and the cache forgotten as soon as the page is built.
 */
#include "client/dev/SoundGallery.h"

#include <cstdlib>
#include <set>

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "platform/files/Files.h"
#include "platform/input/Input.h"
#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/interface/ScrollView.h"
#include "platform/screen/Window.h"
#include "platform/sound/SoundSource.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        struct SoundGalleryTest : testing::Test
        {
            SoundGalleryTest() { TextLocalExt::Init(&FileResource::Load); }
        };

        // Second by second, as it is played.
        std::vector<int16_t> SamplesOf(const SoundClip& clip)
        {
            std::vector<int16_t> all;
            // The number of samples so far is where the next part starts. A clip of 2500 at a rate
            // of 1000 is read from 0, 1000 and 2000, and the empty part at 2500 ends the loop.
            for (auto part = clip.Read(0, clip.Rate()); !part.empty(); part = clip.Read(std::ssize(all), clip.Rate()))
                all.insert(all.end(), part.begin(), part.end());
            return all;
        }

        // The step from the last sample to the first, beside the greatest of the steps around it.
        bool HasSmoothSeam(const std::vector<int16_t>& samples)
        {
            constexpr int Unheard = 300;
            int greatest = 0;
            // Takes in the steps near both ends, so it needs a clip of at least 200 samples.
            for (size_t i = 1; i < 200; ++i)
                for (const size_t at : {i, samples.size() - i})
                    greatest = std::max(greatest, std::abs(samples[at] - samples[at - 1]));
            const int seam = std::abs(samples.front() - samples.back());
            // A seam under 300 passes at once. A larger one has to fit the movement around it:
            // where the greatest step is 400, a seam of 700 passes and one of 900 doesn't. If the
            // clip ends in 0, only the first rule can let it pass.
            return seam < Unheard || (samples.back() != 0 && seam < 2 * greatest);
        }
    }

    TEST_F(SoundGalleryTest, EverySoundThatTheGameCanAskForIsThereAndWellMade)
    {
        std::set<std::string> known; // many names share their sound
        for (const auto& [path, clip] : SoundGallery::Sounds())
        {
            EXPECT_TRUE(clip) << path << " needs its line in assets/Sounds.txt";
            // Compares the text of the resource files and not the paths, so a sound with many
            // names is measured once. A missing clip is sorted out first, before its file would be
            // looked up.
            if (!clip || !known.insert(*Files::ReadText(Resources::Find(path, SoundClip::Ending)->File)).second)
                continue;
            const auto samples = SamplesOf(*clip);
            const auto [least, most] = std::ranges::minmax(samples);
            // The minus turns the sample into an int, so even -32768 has a positive counterpart.
            EXPECT_GT(std::max<int>(-least, most), 3000) << path << " is hardly heard";
            EXPECT_LT(std::max<int>(-least, most), 31000) << path << " is cut off";
            EXPECT_TRUE(HasSmoothSeam(samples)) << path << " ticks at its ends";
            if (path.ends_with("InnerTheme") || path.ends_with("UI/defeat")) // a long one and a short one
                EXPECT_TRUE(samples == clip->Read(0, std::ssize(samples)))
                    << "the seconds of " << path << " don't join";
        }
        EXPECT_GT(known.size(), 100U);
    }

    // With SHOTS=folder in the environment the page is kept there, to be looked at.
    TEST_F(SoundGalleryTest, WhatIsMissingStandsOnTopAndTheRestPlays)
    {
        const TemporaryFolder folder;
        // Write returns its error as text, so an empty one means that the file is there. Its
        // content can't be decoded, which makes a known sound a missing one.
        ASSERT_EQ(Files::Write(folder.Path("Audio/Sounds/victory.ogg"), "no sound"), "");
        Resources::AddFolder(folder.Path());
        Resources::Forget();
        const auto window = Window::Open({"Sounds", 1920, 1080, true});
        ASSERT_TRUE(window) << window.Error();
        FrameLoop loop(0.1F);
        Input input;
        Interface interface(**window);
        auto& page = Object::Create("Page").AddComponent<Canvas>();
        page.GetObject().AddComponent<SoundGallery>().Show();
        Resources::RemoveFolder(folder.Path());
        Resources::Forget();

        EXPECT_EQ(page.GetComponentBelow<Button>()->Name(), "Audio/Sounds/victory");
        // The button is kept by reference, since the same one is clicked twice: first to play,
        // then to stop.
        auto& theme = *page.GetObject().FindBelow("Audio/Themes/In Space")->GetComponent<Button>();
        const auto& player = *page.GetComponentBelow<SoundSource>();
        theme.Click();
        EXPECT_TRUE(player.IsPlaying("In Space"));
        theme.Click();
        EXPECT_FALSE(player.IsPlaying());

        if (const char* shots = std::getenv("SHOTS"))
            for (const int position : {1, 0})
            {
                page.GetComponentBelow<ScrollView>()->SetVerticalPosition(static_cast<float>(position));
                loop.RunFor(0.2F);
                EXPECT_TRUE((*window)->Read().SavePng(fmt::format("{}/gallery-sounds-{}.png", shots, 1 - position)));
            }
    }
}
