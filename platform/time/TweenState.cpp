/*
 * Keeps the time of tweens and turns it into shown values and calls. Once a frame
 * TweenRunner::Step advances its tweens: Advance moves a tween's clock and hands the stretch to
 * Pass, which begins the tween, shows the present round and makes the calls. A sequence goes the
 * same way, but its ShowRound passes the stretch on to its parts, each in its own time. To end a
 * tween is to set IsOver, and Step drops it after its walk, so that calls may end or start tweens
 * meanwhile.
 */
#include "platform/time/TweenState.h"

#include <limits>

#include "platform/files/EngineLog.h"
#include "platform/maths/Maths.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    namespace
    {
        // An action that throws is logged and goes no further, so the other tweens of the frame
        // still get their turn.
        void Call(const std::function<void()>& call)
        {
            if (!call)
                return;
            try
            {
                const auto copy = call; // it may end the tween that holds it
                copy();
            }
            catch (...)
            {
                EngineLog::Exception("tween");
            }
        }
    }

    TweenState::TweenState(const Subscriber* target, float seconds)
        : Since(Clock::Frame()), target_(target), seconds_(std::max(seconds, 0.0f))
    {
        if (target)
            life_ = target->Life();
    }

    // Three answers: alive, gone, or nothing without a target. Callers compare with false, so a
    // tween without a target goes on.
    std::optional<bool> TweenState::IsTargetAlive() const
    {
        return target_ ? std::optional(!life_.expired()) : std::nullopt;
    }

    void TweenState::Leave(const Subscriber& target)
    {
        IsOver = IsOver || Has(target);
    }

    // Endless rounds need a length. Without one the end is where the delay ends, so a forward pass
    // is at its end at once and Pass does not divide by zero.
    double TweenState::End() const
    {
        return With.Loops < 0 && Duration() > 0 ? std::numeric_limits<double>::infinity() : Length();
    }

    void TweenState::Pass(double from, double to)
    {
        if (IsOver || IsTargetAlive() == false)
            return;
        const double delay = static_cast<double>(With.Delay);
        const bool isForward = to >= from;
        // Forwards there is nothing to do within the delay or after the end; backwards, nothing
        // for a tween that has not begun.
        if (isForward ? isAtEnd_ || to + Clock::Tolerance < delay : !isBegun_)
            return;
        // Begin waits for the delay, so the first value is the one found then. Both come once,
        // until Restart clears the flag.
        if (!std::exchange(isBegun_, true))
        {
            Begin();
            Call(With.OnStart);
        }

        const double end = End(), duration = Duration();
        // Worked out anew on each pass: running backwards, away from the end, clears it.
        isAtEnd_ = to + Clock::Tolerance >= end;
        // The last round is shown in full, however far time went beyond it. Two rounds of
        // BackAndForth end with round 1, at the first value.
        if (isAtEnd_)
            ShowRound(duration, std::max(With.Loops, 1) - 1);
        else
        {
            // With a delay of 0.5 and rounds of 2, the moment 5.5 gives time 5, round 2, and 1
            // within it. The tolerance lets a time just short of 4 count as round 2, and max then
            // keeps the rest from falling below 0.
            const double time = std::max(to - delay, 0.0);
            const int round = static_cast<int>((time + Clock::Tolerance) / duration);
            ShowRound(std::max(time - round * duration, 0.0), round);
        }
        // ShowRound of a sequence makes the calls of its parts, and each call may kill this tween,
        // so IsOver is asked again before the next.
        if (!IsOver)
            Call(With.OnStep);
        if (!IsOver && isAtEnd_)
            Call(With.OnDone);
    }

    void TweenState::ShowRound(double time, int round)
    {
        const double duration = Duration();
        float share = duration > 0 ? static_cast<float>(time / duration) : 1;
        // Turned round before the ease, so the way back retraces the same curve: a quarter into
        // round 1 is eased as share 0.75.
        if (With.Loop == ELoop::BackAndForth && round % 2 == 1)
            share = 1 - share;
        Show(With.FreeEase ? With.FreeEase->At(share) : Ease(With.Ease, share),
             With.Loop == ELoop::Incremental ? round : 0);
    }

    void TweenState::Advance(double seconds)
    {
        const double from = time_;
        time_ += seconds;
        Pass(from, time_);
        // Read after the calls: an OnDone that rewinds the tween has cleared isAtEnd_, and the
        // tween lives on.
        IsOver = IsOver || isAtEnd_;
    }

    // Endless, with delay 1, rounds of 2 and time 6, it gets 1 + 2 = 3 rounds and ends at 7. Pass
    // makes the calls still due, OnStart among them if it had not begun.
    void TweenState::Complete()
    {
        if (With.Loops < 0) // the present round is the last one
            With.Loops =
                1 + (Duration() > 0
                         ? static_cast<int>(std::max(time_ - static_cast<double>(With.Delay), 0.0) / Duration())
                         : 0);
        Pass(time_, End());
        IsOver = true;
    }

    // From the present, the next pass begins anew: it takes its first value again and calls
    // OnStart again. Otherwise the first value once taken is kept and shown now.
    void TweenState::Restart(bool isFromPresent)
    {
        if (isFromPresent)
            isBegun_ = false;
        else if (isBegun_ && !IsOver && IsTargetAlive() != false)
            ShowRound(0, 0);
        isAtEnd_ = false;
        time_ = 0;
    }

    void TweenState::Rewind()
    {
        Restart(false);
        IsHeld = true;
    }

    // ---- sequences ----

    void SequenceState::Append(Ref<TweenState> tween)
    {
        // Appending 1 second, then 0.5, then joining 2 puts the parts at 0, 1 and 1 and the end at
        // 3, where the next one goes.
        last_ = end_;
        Join(std::move(tween));
    }

    void SequenceState::Join(Ref<TweenState> tween)
    {
        tween->IsInside = true;
        // The length is read here once, so the tween needs its delay and loops before it is added.
        end_ = std::max(end_, last_ + tween->Length());
        parts_.push_back({last_, std::move(tween)});
    }

    void SequenceState::ShowRound(double time, int round)
    {
        // Rounds that a long frame skipped are first played to their edge, so that their parts
        // still arrive and make their calls.
        while (round_ < round)
        {
            PassParts(IsBackwards(round_) ? 0 : end_);
            ++round_;
            if (With.Loop != ELoop::BackAndForth)
            {
                // Last part first: where several move the same value, the first value of the
                // earliest is written last and stays.
                for (auto part = parts_.rbegin(); part != parts_.rend(); ++part)
                    part->Tween->Restart(With.Loop == ELoop::Incremental);
                time_ = 0;
            }
        }
        // In a backward round of a sequence 3 long, time 1 is the moment 2.
        PassParts(IsBackwards(round) ? end_ - time : time);
    }

    void SequenceState::PassParts(double to)
    {
        const double from = std::exchange(time_, to);
        if (to >= from)
        {
            // By index, as a call may append parts and so move the vector. Pass itself refuses
            // parts that are not yet due or already at their end.
            for (size_t i = 0; i < parts_.size() && !IsOver; ++i)
                parts_[i].Tween->Pass(from - parts_[i].At, to - parts_[i].At);
            return;
        }
        // Backwards the later parts come first, and those that lie before the moment keep still.
        for (size_t i = parts_.size(); i-- > 0 && !IsOver;)
            if (const auto& part = parts_[i]; from >= part.At && to < part.At + part.Tween->Length())
                part.Tween->Pass(from - part.At, std::max(to - part.At, 0.0));
    }

    void SequenceState::Restart(bool isFromPresent)
    {
        for (auto part = parts_.rbegin(); part != parts_.rend(); ++part)
            part->Tween->Restart(isFromPresent);
        time_ = 0;
        round_ = 0;
        // True whatever was asked: the parts are already set back, and false could show a round
        // and move them again.
        TweenState::Restart(true);
    }

    // Alive as long as one of its parts has something to move.
    std::optional<bool> SequenceState::IsTargetAlive() const
    {
        // Parts without a target do not count, so a sequence of mere calls answers nothing and
        // goes on.
        std::optional<bool> isAlive;
        for (const auto& part : parts_)
        {
            const auto one = part.Tween->IsTargetAlive();
            if (one)
                isAlive = isAlive.value_or(false) || (*one && !part.Tween->IsOver);
            if (isAlive == true)
                break;
        }
        return isAlive;
    }

    bool SequenceState::Has(const Subscriber& target) const
    {
        return std::ranges::any_of(parts_, [&](const Part& part) { return part.Tween->Has(target); });
    }

    void SequenceState::Leave(const Subscriber& target)
    {
        for (const auto& part : parts_)
            part.Tween->Leave(target);
        IsOver = IsOver || IsTargetAlive() == false;
    }

    // ---- all of them ----

    Tween TweenRunner::Start(Ref<TweenState> state)
    {
        FrameLoop::Current().tweens_->tweens_.push_back(state);
        return Tween(std::move(state));
    }

    void TweenRunner::Step(float seconds)
    {
        const size_t count = tweens_.size(); // those that a call makes come in the next frame
        const int frame = Clock::Frame();
        for (size_t i = 0; i < count; ++i)
        {
            // This refers to the state, not to its place in the list, so it holds when a call
            // makes the list grow.
            auto& tween = *tweens_[i];
            if (tween.IsOver || tween.IsHeld || tween.IsInside)
                continue;
            // In the frame in which it was made, a tween advances by 0: it begins without a jump
            // over time that passed before it was there.
            if (tween.IsTargetAlive() == false)
                tween.IsOver = true;
            else
                tween.Advance(tween.Since == frame ? 0 : static_cast<double>(seconds));
        }
        std::erase_if(tweens_, [](const auto& tween) { return tween->IsOver || tween->IsInside; });
    }

    std::vector<Ref<TweenState>> TweenRunner::Of(const Subscriber& target)
    {
        // A list of its own, so that completing these tweens may start others. Parts of a sequence
        // are found through the sequence.
        std::vector<Ref<TweenState>> found;
        for (const auto& tween : FrameLoop::Current().tweens_->tweens_)
            if (!tween->IsOver && !tween->IsInside && tween->Has(target))
                found.push_back(tween);
        return found;
    }

    // ---- what others hold ----

    Tween& Tween::SetEase(EEase ease)
    {
        state_->With.Ease = ease;
        return *this;
    }

    Tween& Tween::SetEase(Curve curve)
    {
        state_->With.FreeEase = std::move(curve);
        return *this;
    }

    Tween& Tween::SetDelay(float seconds)
    {
        state_->With.Delay = seconds;
        return *this;
    }

    Tween& Tween::SetLoops(int count, ELoop kind)
    {
        // A count of 0 plays one round, like 1.
        state_->With.Loops = count;
        state_->With.Loop = kind;
        return *this;
    }

    Tween& Tween::ByAmount()
    {
        state_->With.IsAmount = true;
        return *this;
    }

    Tween& Tween::OnStart(std::function<void()> action)
    {
        state_->With.OnStart = std::move(action);
        return *this;
    }

    Tween& Tween::OnStep(std::function<void()> action)
    {
        state_->With.OnStep = std::move(action);
        return *this;
    }

    Tween& Tween::OnDone(std::function<void()> action)
    {
        state_->With.OnDone = std::move(action);
        return *this;
    }

    Tween& Tween::OnStart(const Lifetime& owner, std::function<void()> action)
    {
        return OnStart(owner.Guard(std::move(action)));
    }

    Tween& Tween::OnStep(const Lifetime& owner, std::function<void()> action)
    {
        return OnStep(owner.Guard(std::move(action)));
    }

    Tween& Tween::OnDone(const Lifetime& owner, std::function<void()> action)
    {
        return OnDone(owner.Guard(std::move(action)));
    }

    bool Tween::IsActive() const
    {
        return state_ && !state_->IsOver && state_->IsTargetAlive() != false;
    }
    bool Tween::IsPlaying() const
    {
        return IsActive() && !state_->IsHeld;
    }

    void Tween::Kill(bool isCompleted) const
    {
        if (!IsActive())
            return;
        if (isCompleted)
            state_->Complete();
        state_->IsOver = true;
    }

    void Tween::Rewind() const
    {
        if (IsActive())
            state_->Rewind();
    }

    void Tween::Hold() const
    {
        if (state_)
            state_->IsHeld = true;
    }

    void Tween::Play() const
    {
        if (state_)
            state_->IsHeld = false;
    }

    Sequence::Sequence() : Tween(TweenRunner::Start(MakeRef<SequenceState>())) {}

    Sequence& Sequence::Append(const Tween& tween)
    {
        static_cast<SequenceState&>(*state_).Append(tween.state_);
        return *this;
    }

    Sequence& Sequence::Join(const Tween& tween)
    {
        static_cast<SequenceState&>(*state_).Join(tween.state_);
        return *this;
    }

    Sequence& Sequence::Wait(float seconds)
    {
        static_cast<SequenceState&>(*state_).Wait(static_cast<double>(seconds));
        return *this;
    }

    Sequence& Sequence::Call(const Lifetime& owner, std::function<void()> action)
    {
        return Call(owner.Guard(std::move(action)));
    }

    Sequence& Sequence::Call(std::function<void()> action)
    {
        // With no length, it is at its end as soon as its moment is reached, which makes OnDone
        // the call. It is never given to the runner; the sequence alone holds it.
        auto call = MakeRef<TweenState>(nullptr, 0.0f);
        call->With.OnDone = std::move(action);
        return Append(Tween(std::move(call)));
    }
}
