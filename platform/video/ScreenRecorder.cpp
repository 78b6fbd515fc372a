/*
 * Turns the screen into JPEG files in two steps. Take only notes a wish and hooks TakeWanted to
 * the interface's OnDrawn event; when that fires, TakeWanted reads the window for each wish and
 * hands the picture to Save, which leaves encoding and writing to a worker. An enabled component
 * calls Take by itself at a steady distance of frames. The wishes and the count of unfinished
 * files are shared by the static calls and all components.
 */
#include "platform/video/ScreenRecorder.h"

#include <chrono>

#include <fmt/chrono.h>

#include "base/Records.h"
#include "platform/files/EngineLog.h"
#include "platform/files/Folders.h"
#include "platform/interface/Interface.h"
#include "platform/screen/Window.h"
#include "platform/time/Workers.h"
#include "platform/video/JpegFile.h"

namespace Trelvane::Platform
{
    RECORDS(ScreenRecorder)

    namespace
    {
        constexpr int MostWaiting = 8; // pictures in memory; a slow disk costs frames of the video, not the game

        struct Wish
        {
            std::string Folder;
            int Quality;
        };

        int waiting = 0;
        std::vector<Wish> wanted; // of the present frame

        std::string NameOfNow()
        {
            using namespace std::chrono;
            const auto now = system_clock::now();
            // The milliseconds keep pictures of the same second apart: 12,345 ms since the epoch
            // gives 345.
            const auto part = duration_cast<milliseconds>(now.time_since_epoch()).count() % 1000;
            return fmt::format("{:%Y-%m-%d_%H-%M-%S}-{:03}.jpg", fmt::localtime(system_clock::to_time_t(now)), part);
        }

        void TakeWanted()
        {
            Interface::Current().OnDrawn.Remove(&TakeWanted);
            for (const auto& [folder, quality] : std::exchange(wanted, {}))
                if (const auto* window = Window::Current())
                    ScreenRecorder::Save(window->Read(), folder, quality);
        }
    }

    void ScreenRecorder::Save(Picture picture, const std::string& folder, int quality)
    {
        if (waiting >= MostWaiting)
            return EngineLog::Once(ELogLevel::Warning, "pictures of the screen come faster than they can be written");
        ++waiting;
        const auto path = (folder.empty() ? Folders::Data() + "/Screenshots" : folder) + "/" + NameOfNow();
        Workers::Run([picture = std::move(picture), path, quality] { return JpegFile::Write(picture, path, quality); })
            .Then(
                [](const std::string& reason)
                {
                    --waiting;
                    if (!reason.empty())
                        EngineLog::Once(ELogLevel::Error, reason);
                });
    }

    void ScreenRecorder::Take(const std::string& folder, int quality)
    {
        auto& drawn = Interface::Current().OnDrawn;
        // Removing first keeps a single hook however many wishes one frame brings, so TakeWanted
        // runs once and serves them together.
        drawn.Remove(&TakeWanted);
        drawn.Add(&TakeWanted);
        wanted.push_back({folder, quality});
    }

    void ScreenRecorder::OnLateFrame()
    {
        if (wait_-- > 0)
            return;
        // With FramesApart at 5 this sets 4: four frames count down and return, the fifth takes
        // the next picture.
        wait_ = FramesApart - 1;
        Take(Folder, Quality);
    }
}
