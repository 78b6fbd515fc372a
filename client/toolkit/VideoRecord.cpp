/*
 * Writes pictures of the running game as JPEG files, in two ways that do not depend on each other.
 * VideoRecord runs a routine on the frame loop and renders from the main camera, while
 * VideoRecordController reads the window after the interface has been drawn. Each has its own
 * IsRecord switch, but both name their files with PathOfNow and hand the outcome to Report.
 */
#include "client/toolkit/VideoRecord.h"

#include <chrono>

#include <fmt/chrono.h>
#include <fmt/format.h>

#include "base/Records.h"
#include "client/toolkit/Log.h"
#include "platform/device/Screen.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/interface/Interface.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Workers.h"
#include "platform/video/JpegFile.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(VideoRecordController)

    namespace
    {
        constexpr int Quality = 30;

        std::string PathOfNow()
        {
            using namespace std::chrono;
            // Read once, so that the seconds and the milliseconds in the name belong to the same
            // moment. Seven milliseconds past the second are written as 007.
            const auto now = system_clock::now();
            return fmt::format("{}/{:%Y-%m-%d_%I-%M-%S}-{:03}.jpg", VideoRecord::Folder(),
                               fmt::localtime(system_clock::to_time_t(now)),
                               duration_cast<milliseconds>(now.time_since_epoch()).count() % 1000);
        }

        // An empty text means that the picture was written.
        void Report(const std::string& failure)
        {
            if (!failure.empty())
                Log::Error(failure, EColor::Save);
        }
    }

    VideoRecord& VideoRecord::I()
    {
        static VideoRecord record;
        return record;
    }

    std::string VideoRecord::Folder()
    {
        return Folders::Data() + "/Screens";
    }

    void VideoRecord::StartRecord()
    {
        // Must be set before the routine starts, since its loop ends as soon as it finds this
        // false.
        IsRecord = true;
        Files::CreateFolder(Folder());
        camera_ = Camera::Main();
        if (camera_)
            camera_->IsResolutionDynamic = true;
        capture_.Stop(); // one that was stopped a moment ago would go on beside the new one
        capture_ = FrameLoop::Hub().Run(Capture());
    }

    Routine VideoRecord::Capture()
    {
        constexpr int Pause = 4; // frames
        // One frame before the picture and four after it make five from one picture to the next.
        // After StopRecord the routine ends only when it comes back to this test.
        while (IsRecord)
        {
            co_await NextFrame{};
            CaptureScreenShoot();
            for (int i = 0; i < Pause; ++i)
                co_await NextFrame{};
        }
    }

    void VideoRecord::CaptureScreenShoot()
    {
        if (!camera_)
        {
            camera_ = Camera::Main();
            return;
        }
        const auto [width, height] = Screen::Size();
        Save(camera_->Take(width / 2, height / 2));
    }

    void VideoRecord::Save(const Picture& screen) const
    {
        Report(JpegFile::Write(screen, PathOfNow(), Quality));
    }

    void VideoRecordController::OnEnable()
    {
        Interface::Current().OnDrawn.Add(this, &VideoRecordController::OnDrawn);
    }

    void VideoRecordController::OnDisable()
    {
        // The interface may already be gone when the component is switched off, and then there is
        // nothing to leave.
        if (Interface::IsRunning())
            Interface::Current().OnDrawn.Remove(this, &VideoRecordController::OnDrawn);
    }

    void VideoRecordController::OnDrawn()
    {
        const auto* window = Window::Current();
        // The count comes last, so it runs only while recording with a window. After a picture it
        // goes 5, 4, 3, 2, 1 and those five frames are skipped; at 0 the sixth is taken.
        if (!IsRecord || !window || skip_-- > 0)
            return;
        skip_ = SkipMax;
        // Without the worker the whole work of encoding and writing is done within this frame.
        if (!IsSaveThread)
            return VideoRecord::I().Save(window->Read());
        // Named here, so that the names keep the order of the frames whichever worker is first.
        Workers::Run([screen = window->Read(), path = PathOfNow()] { return JpegFile::Write(screen, path, Quality); })
            .Then(&Report);
    }
}
