#pragma once

#include <coroutine>
#include <vector>

#include "platform/objects/Link.h"
#include "platform/time/Routine.h"

namespace Trelvane::Platform
{
    struct RoutineState
    {
        explicit RoutineState(Routine routine) : Whole(std::move(routine)) {}

        Routine Whole;
        Link<Component> Owner;
        std::coroutine_handle<> Next;
        Wait Pause;
        int Since = 0; // the frame in which the pause began
        bool IsInside = false;
        bool IsOver = false;
    };

    // Lets the timed routines of all components go on when their waits are over.
    class Routines
    {
    public:
        static RoutineLink Start(Component& owner, Routine routine);
        static void End(const Ref<RoutineState>& state);
        static size_t Count(); // that wait now

        void AfterFrame();
        void AfterPhysicsStep();
        void AtEndOfFrame();

    private:
        using List = std::vector<Ref<RoutineState>>;

        void Resume(const Ref<RoutineState>& state);
        void Continue(List& list, bool isSameFrameEnough);
        List& ListFor(const RoutineState& state);
        static bool IsReady(const Ref<RoutineState>& state);
        static void Fail(const Ref<RoutineState>& state);

        List waiting_; // for a frame, a moment or a test
        List physics_;
        List ending_;
        List present_; // those whose turn it is
    };
}
