/*
 * Runs a frame as a fixed row of steps and owns the parts that do the work. RunFrame moves the
 * clock first, then RunSteps goes through the steps, and in real time KeepPace sleeps if a limit
 * is set. Take wraps each step, so that a failure is logged and the following steps still run.
 * Loops can be nested: the newest is current, and its destructor brings back the one before.
 */
#include "platform/time/FrameLoop.h"

#include <thread>

#include "platform/files/EngineLog.h"
#include "platform/files/Preferences.h"
#include "platform/objects/Lifecycle.h"
#include "platform/scenes/Resources.h"
#include "platform/scenes/Scenes.h"
#include "platform/scenes/Templates.h"
#include "platform/time/Routines.h"
#include "platform/time/TweenState.h"
#include "platform/time/Workers.h"

namespace Trelvane::Platform
{
    namespace
    {
        FrameLoop* current = nullptr;
    }

    FrameLoop::FrameLoop(float fixedFrame)
        : before_(current),
          clock_(fixedFrame),
          workers_(std::make_unique<Workers>()),
          routines_(std::make_unique<Routines>()),
          tweens_(std::make_unique<TweenRunner>()),
          lifecycle_(std::make_unique<Lifecycle>())
    {
        current = this;
        // Made after current is set, so that whatever it runs can already reach this loop through
        // Current.
        scenes_ = std::make_unique<Scenes>();
    }

    FrameLoop::~FrameLoop()
    {
        // The order matters: components hear of the end first, then the scenes close, and what
        // that leaves behind is ended before the preferences are saved. All of it happens while
        // current still points here, so these calls find their loop.
        lifecycle_->Quit();
        scenes_->Close();
        lifecycle_->End();
        Preferences::Save();
        if (!before_) // what templates and caches hold goes while the window is still open
        {
            Templates::Forget();
            Resources::FreeUnused();
        }
        current = before_;
    }

    FrameLoop& FrameLoop::Current()
    {
        if (!current)
            throw std::logic_error("no frame loop runs");
        return *current;
    }

    bool FrameLoop::IsRunning()
    {
        return current;
    }

    Component& FrameLoop::Hub()
    {
        auto& loop = Current();
        // Made at the first call, among the kept objects, and held by a link rather than owned
        // here.
        if (!loop.hub_)
            loop.hub_ = &Object::Create("Hub", &Scenes::Kept()).AddComponent<Component>();
        return *loop.hub_;
    }

    void FrameLoop::RunFrame()
    {
        clock_.BeginFrame();
        RunSteps();
        KeepPace();
    }

    void FrameLoop::RunFrame(float seconds)
    {
        clock_.BeginFrame(seconds);
        RunSteps();
    }

    void FrameLoop::RunFor(float seconds)
    {
        // If ten frames of 0.1 add up to a hair less than 1 second, the tolerance ends the run
        // there instead of adding an eleventh. The time is scaled, so at scale 0.5 it takes twice
        // as many frames.
        const double end = clock_.scaled_ + static_cast<double>(seconds) - Clock::Tolerance;
        while (clock_.scaled_ < end && !isStopped_)
            RunFrame();
    }

    void FrameLoop::Run()
    {
        while (!isStopped_)
            RunFrame();
    }

    void FrameLoop::RunSteps()
    {
        Take(EFrameStep::Input, [this] { workers_->Deliver(!clock_.IsRealTime()); });
        Take(EFrameStep::Start, [this] { lifecycle_->Start(); });
        StepPhysics();
        Take(EFrameStep::Frame, [this] { lifecycle_->CallFrame(); });
        Take(EFrameStep::Routines,
             [this]
             {
                 // Routines go on before the objects that are due are destroyed, so what a routine
                 // does in this step comes first.
                 routines_->AfterFrame();
                 lifecycle_->DestroyDue();
             });
        Take(EFrameStep::Tweens, [this] { tweens_->Step(clock_.frame_); });
        // Without work of its own, a step consists of the handlers that joined it through At.
        Take(EFrameStep::Animation);
        Take(EFrameStep::LateFrame,
             [this]
             {
                 lifecycle_->CallLateFrame();
                 lifecycle_->End(); // a list that was filled anew is not drawn with its old rows
             });
        Take(EFrameStep::Layout);
        Take(EFrameStep::Draw);
        Take(EFrameStep::End,
             [this]
             {
                 routines_->AtEndOfFrame();
                 lifecycle_->End();
                 scenes_->Settle();
                 Preferences::SaveSometimes();
             });
    }

    void FrameLoop::Take(EFrameStep step, const std::function<void()>& work)
    {
        // Called from within a catch block, where the exception is still at hand for the log.
        const auto failed = [step] { EngineLog::Exception(NameOf(step)); };
        try
        {
            if (work)
                work();
        }
        catch (...)
        {
            failed();
        }
        // Outside of the try block: the handlers get their turn even if the step's own work has
        // failed.
        steps_[static_cast<size_t>(step)].RaiseAll(failed);
    }

    void FrameLoop::StepPhysics()
    {
        constexpr int MostSteps = 25; // a frame; the rest is dropped, or a slow machine would never catch up
        constexpr double Length = Clock::PhysicsStep;

        // A frame of 0.05 takes two steps of 0.02 and leaves 0.01; the next one of 0.05 then has
        // 0.06 and takes three. A frame shorter than a step may take none.
        physicsDue_ += static_cast<double>(clock_.frame_);
        for (int i = 0; i < MostSteps && physicsDue_ + Clock::Tolerance >= Length; ++i)
        {
            physicsDue_ -= Length;
            Take(EFrameStep::Physics, [this] { lifecycle_->CallPhysicsStep(); });
            routines_->AfterPhysicsStep();
        }
        // After 25 steps, which are half a second, at most one further step is carried over.
        physicsDue_ = std::min(physicsDue_, Length);
    }

    void FrameLoop::SetMostFramesASecond(int count)
    {
        Current().mostFrames_ = count;
    }

    void FrameLoop::KeepPace()
    {
        if (mostFrames_ <= 0 || !clock_.IsRealTime())
            return;
        static Clock::Steady::time_point due; // when the present frame was to begin

        // Each sleep ends a little late: if that added up, a picture would miss the screen's own pace now and then.
        const auto length =
            std::chrono::duration_cast<Clock::Steady::duration>(std::chrono::duration<double>(1.0 / mostFrames_));
        // After a gap the old schedule lies too far back, so it starts again from the beginning of
        // this frame.
        if (due + length < clock_.last_) // the first one, or the first after a time without a pace
            due = clock_.last_;
        // Counts on from the planned moment, not from the real end of the last sleep. If that
        // moment has passed, now becomes the plan: the sleep ends at once and later frames don't
        // hurry to make up for it.
        due = std::max(due + length, Clock::Steady::now());
        std::this_thread::sleep_until(due);
    }
}
