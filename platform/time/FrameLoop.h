#pragma once

#include <array>
#include <memory>

#include "base/Enum.h"
#include "base/Event.h"
#include "platform/objects/Component.h"
#include "platform/time/Clock.h"

namespace Trelvane::Platform
{
    class Lifecycle;
    class Routines;
    class Scenes;
    class TweenRunner;
    class Workers;

    // The steps of a frame, in their order. Other parts of the platform join them with FrameLoop::At.
    ENUM(EFrameStep, int,
         Input,     // what workers have finished, then the system's events
         Start,     // OnStart of components that began to live in the last frame
         Physics,   // as often as the steady pace asks: OnPhysicsStep, then movements and contacts
         Frame,     // OnFrame
         Routines,  // timed routines go on
         Tweens,    // tweened values move
         Animation, // animators, particles, frame players
         LateFrame, // OnLateFrame
         Layout,    // sizes and places of the interface
         Draw,      // cameras, then canvases
         End)       // routines that wait for it; then what was destroyed goes

    // Runs the game, frame by frame, and owns all that lives in it. There is one at a time: the newest.
    class FrameLoop
    {
    public:
        // A fixed length of frames runs as fast as it can, the same way every time; 0 runs in real time.
        explicit FrameLoop(float fixedFrame = 0);
        ~FrameLoop(); // quits: OnQuit, OnDisable and OnDestroy everywhere
        FrameLoop(const FrameLoop&) = delete;

        static FrameLoop& Current();

        // A component that lives as long as the loop: routines and delays on it outlive every scene.
        static Component& Hub();

        static bool IsRunning();

        // Handlers of a step come after its own work. A failure is logged and ends that handler's turn.
        static Event<>& At(EFrameStep step) { return Current().steps_[static_cast<size_t>(step)]; }

        void RunFrame();
        void RunFrame(float seconds); // of exactly this length
        void RunFor(float seconds);   // whole frames until so much scaled time has passed
        void Run();                   // until Stop

        static void Stop() { Current().isStopped_ = true; }
        bool IsStopped() const { return isStopped_; }

        static void SetMostFramesASecond(int count); // of real time; 0 or less: no limit

    private:
        friend class Clock;
        friend class Lifecycle;
        friend class Routines;
        friend class Scenes;
        friend class TweenRunner;
        friend class Workers;

        void RunSteps();
        void Take(EFrameStep step, const std::function<void()>& work = nullptr);
        void StepPhysics();
        void KeepPace();

        FrameLoop* before_;
        Clock clock_;
        std::array<Event<>, 11> steps_;
        std::unique_ptr<Workers> workers_;
        std::unique_ptr<Routines> routines_;
        std::unique_ptr<TweenRunner> tweens_;
        std::unique_ptr<Scenes> scenes_;
        std::unique_ptr<Lifecycle> lifecycle_;
        Link<Component> hub_;
        double physicsDue_ = 0; // scaled time that the physics has not caught up with
        int mostFrames_ = 0;
        bool isStopped_ = false;
    };
}
