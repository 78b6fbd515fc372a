/*
 * Records a small offscreen window to JPEG files, once as a running film and once as a single
 * picture, and counts what lands in the folders.
 */
#include <gtest/gtest.h>

#include "platform/files/Files.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"
#include "platform/video/ScreenRecorder.h"

#include "TemporaryFolder.h"

namespace Trelvane::Platform
{
    TEST(ScreenRecorderTest, EveryFifthFrameBecomesAFile)
    {
        const auto window = Window::Open({.Width = 64, .Height = 32, .IsOffscreen = true});
        ASSERT_TRUE(window) << window.Error();
        FrameLoop loop(0.05f);
        Input input;
        Interface interface(**window);
        const TemporaryFolder folder;

        auto& recorder = Object::Create().AddComponent<ScreenRecorder>();
        recorder.Folder = folder.Path("film");
        // Three pictures, five frames apart, fit into eleven frames if the first frame is taken
        // too: 1, 6 and 11.
        for (int i = 0; i < 11; ++i)
        {
            loop.RunFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(2)); // their names are their times
        }
        // The film is stopped first, so that the frames run for the single picture add nothing to
        // it.
        recorder.SetEnabled(false);
        ScreenRecorder::Take(folder.Path("one"));
        loop.RunFrame();
        loop.RunFrame();

        const auto film = Files::List(folder.Path("film"), ".jpg");
        EXPECT_EQ(film.size(), 3u);
        ASSERT_EQ(Files::List(folder.Path("one"), ".jpg").size(), 1u);
        const auto start = Files::ReadStart(film[0], 3);
        ASSERT_TRUE(start);
        // JPEG files begin with these three bytes, so the content is checked as well as the ending
        // of the name.
        EXPECT_EQ(*start, "\xff\xd8\xff");
    }
}
