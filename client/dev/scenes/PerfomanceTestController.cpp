/*
 * Clones each template of a folder many times and writes a row of timings for it, separated by
 * semicolons. OnStart runs Measure as a routine that waits between its steps, while OnFrame keeps
 * raising Fps; the frame rate comes from the difference of two readings of that counter. Save
 * sends each piece of text to the server or appends it to a file.
 */
#include "client/dev/scenes/PerfomanceTestController.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/protocol/OperationCode.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/scenes/Resources.h"
#include "platform/scenes/Templates.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    RECORDS(PerfomanceTestController)

    using Moment = std::chrono::steady_clock;

    static double SecondsSince(Moment::time_point start)
    {
        return std::chrono::duration<double>(Moment::now() - start).count();
    }

    void PerfomanceTestController::OnStart()
    {
        Run(Measure());
    }

    Routine PerfomanceTestController::Measure()
    {
        constexpr float radius = 3;

        co_await Seconds(TestTime);
        // Set before the first measurement, so that all rows are taken under the same frame
        // setting.
        FrameLoop::SetMostFramesASecond(0);
        Save("\n\n№;Type;Name;Instantiate;FirstFame;FPS;Parametrs");
        const auto templates = Templates::FindAll(Folder);
        const auto parameters =
            fmt::format("TestObjectsCount={0}, TestTime={1}, PauseTime={2}", TestObjectsCount, TestTime, PauseTime);
        co_await Seconds(PauseTime);
        for (const auto* prefab : templates)
        {
            // The start of the row is written before cloning, so if a template brings the game
            // down, its name is the last thing saved. Skipped templates leave a row without
            // timings.
            Save(fmt::format("\n{0};{1};{2};", ++N, Folder, prefab->Name));
            if (prefab->Name.find("DoNotDestroyedObjects") != std::string::npos)
                continue;
            auto& copies = Object::Create("Copies", &GetObject());
            const auto start = Moment::now();
            std::vector<Link<Object>> tested; // some move elsewhere when they wake
            for (int copy = 0; copy < static_cast<int>(TestObjectsCount); ++copy)
                tested.emplace_back(Clone(prefab, {.Parent = &copies,
                                                   .Position = ClientPositionExt::InsideUnitCircle({}, radius),
                                                   .Rotation = SceneComponentsExt::RandomRotation()}));
            const double making = SecondsSince(start);
            const auto made = Moment::now();
            co_await Seconds(PauseTime);
            // Includes the pause just waited for: with a PauseTime of 0.5 the value is about 0.5
            // or more.
            const double firstFrame = SecondsSince(made);
            // Fps is never reset, so only the growth counts: from 1000 to 1120 in 2 seconds gives
            // 60.
            const int frames = Fps;
            co_await Seconds(TestTime);
            Save(fmt::format("{0:.4f};{1:.4f};{2};{3}", making, firstFrame, static_cast<float>(Fps - frames) / TestTime,
                             parameters));
            // Copies that have left their parent would outlive it, so each is destroyed by its own
            // link.
            for (const auto& copy : tested)
                if (copy)
                    copy->DestroyNow();
            copies.DestroyNow();
            Resources::FreeUnused();
            co_await Seconds(PauseTime);
        }
    }

    void PerfomanceTestController::Save(const std::string& text)
    {
        // Files::Append reports failure as text, and an empty text means success.
        if (ServerController::Game)
            ServerController::Game->Send(OperationCode::SaveText, text);
        else if (const auto failure = Files::Append(Folders::Data() + "/" + File, text); !failure.empty())
            Log::Error(failure);
    }
}
