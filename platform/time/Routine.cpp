/*
 * Starts coroutines, parks them while they wait and takes them down. Resume runs one to its next
 * pause, where Suspend notes the handle, the wait and the frame; ListFor then picks the list to
 * park it in. The frame loop calls Continue on each list at its own moment. End may come from
 * outside or from within the routine itself, so IsInside decides who frees the coroutine.
 */
#include "platform/time/Routine.h"

#include "platform/files/EngineLog.h"
#include "platform/objects/Object.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Routines.h"

namespace Trelvane::Platform
{
    Wait Wait::Of(Seconds seconds)
    {
        // The due moment is fixed when the wait is made: two seconds asked for at 10 are due at
        // 12, and a later change of scale alters how soon the clock gets there.
        return {EFor::Scaled, Clock::Current().scaled_ + static_cast<double>(seconds.Count)};
    }

    Wait Wait::Of(RealSeconds seconds)
    {
        return {EFor::Unscaled, Clock::Current().unscaled_ + static_cast<double>(seconds.Count)};
    }

    Wait Wait::Of(NextFrame frames)
    {
        return {EFor::Frame, static_cast<double>(Clock::Frame() + frames.Count)};
    }

    bool Wait::IsOver() const
    {
        const auto& clock = Clock::Current();
        switch (For)
        {
        case EFor::Frame: return clock.count_ >= Due;
        case EFor::Scaled: return clock.scaled_ + Clock::Tolerance >= Due;
        case EFor::Unscaled: return clock.unscaled_ + Clock::Tolerance >= Due;
        case EFor::Test: return Test();
        // Waits for physics or the end of the frame have no condition: their lists are gone
        // through just when they are due.
        default: return true;
        }
    }

    void Routine::promise_type::Suspend(Handle handle, Wait wait)
    {
        auto& state = *handle.promise().State;
        // Resume goes on from this handle, while Whole remains what is tested for being done and
        // what is freed.
        state.Next = handle;
        state.Pause = std::move(wait);
        state.Since = Clock::Frame();
    }

    bool RoutineLink::IsRunning() const
    {
        return state_ && !state_->IsOver;
    }

    void RoutineLink::Stop() const
    {
        if (state_)
            Routines::End(state_);
    }

    RoutineLink Routines::Start(Component& owner, Routine routine)
    {
        if (!owner.IsActive())
        {
            EngineLog::Error(owner.ToText() + " is not active: its routine does not start");
            return {};
        }
        const auto state = MakeRef<RoutineState>(std::move(routine));
        state->Owner = &owner;
        state->Next = state->Whole.handle_;
        // Must be set before Resume below, because Suspend finds the state through the promise.
        state->Whole.handle_.promise().State = state.get();
        owner.routines_.emplace_back(state);
        // Runs the first stretch at once, within the caller's step; a routine without a wait is
        // over before the link is returned.
        FrameLoop::Current().routines_->Resume(state);
        return RoutineLink(state);
    }

    size_t Routines::Count()
    {
        const auto& all = *FrameLoop::Current().routines_;
        size_t count = 0;
        for (const auto* list : {&all.waiting_, &all.physics_, &all.ending_})
            count += static_cast<size_t>(std::ranges::count(*list, false, &RoutineState::IsOver));
        return count;
    }

    // Inside of its own step a routine can't be taken down: that happens when the step ends.
    void Routines::End(const Ref<RoutineState>& state)
    {
        if (state->IsOver)
            return;
        // Set before anything else, so that a second End returns early and the lists drop the
        // state when they next reach it.
        state->IsOver = true;
        if (auto* owner = state->Owner.Get())
            std::erase(owner->routines_, RoutineLink(state));
        // Destroying a coroutine that is running is undefined behaviour. From the inside the flag
        // alone is set, and Resume frees it after control has come back.
        if (!state->IsInside)
            state->Whole = Routine(nullptr);
    }

    void Routines::Resume(const Ref<RoutineState>& state)
    {
        state->IsInside = true;
        state->Next.resume();
        state->IsInside = false;

        const auto whole = state->Whole.handle_;
        // A failure was kept in the promise; throwing it again makes it the exception in flight
        // that Fail has logged. The routine then ends like any finished one.
        if (whole.done() && whole.promise().Failure)
        {
            try
            {
                std::rethrow_exception(whole.promise().Failure);
            }
            catch (...)
            {
                Fail(state);
            }
        }
        // The routine was stopped during its own step, and End left the freeing to this line.
        if (state->IsOver)
            state->Whole = Routine(nullptr);
        else if (whole.done())
            End(state);
        else
            ListFor(*state).push_back(state);
    }

    Routines::List& Routines::ListFor(const RoutineState& state)
    {
        switch (state.Pause.For)
        {
        case Wait::EFor::EndOfFrame: return ending_;
        case Wait::EFor::Physics: return physics_;
        default: return waiting_;
        }
    }

    void Routines::Continue(List& list, bool isSameFrameEnough)
    {
        const int frame = Clock::Frame();
        // Resumed routines are added to list and not to present_, so the loop below runs over a
        // vector that doesn't grow, and none gets two turns in one pass.
        present_.swap(list); // those that wait on or again go back into the list
        for (auto& state : present_)
        {
            if (state->IsOver)
                continue;
            // In the waiting list a routine that paused in frame 7 goes on in frame 8 at the
            // earliest, even if its wait is already over. Physics may step several times in a
            // frame, so there the same frame is enough.
            if ((isSameFrameEnough || state->Since < frame) && IsReady(state))
                Resume(state);
            else if (!state->IsOver)
                list.push_back(std::move(state));
        }
        present_.clear();
    }

    bool Routines::IsReady(const Ref<RoutineState>& state)
    {
        // The test is the game's own code: if it throws, that ends this one routine, and the
        // others in the list still get their turn.
        try
        {
            return state->Pause.IsOver();
        }
        catch (...)
        {
            Fail(state);
            End(state);
            return false;
        }
    }

    void Routines::Fail(const Ref<RoutineState>& state)
    {
        EngineLog::Exception(state->Owner ? state->Owner->ToText() : "a routine");
    }

    void Routines::AfterFrame()
    {
        Continue(waiting_, false);
    }
    void Routines::AfterPhysicsStep()
    {
        Continue(physics_, true);
    }
    void Routines::AtEndOfFrame()
    {
        Continue(ending_, true);
    }
}
