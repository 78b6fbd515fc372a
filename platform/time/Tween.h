#pragma once

#include <functional>
#include <memory>

#include "base/Lifetime.h"
#include "base/Ref.h"
#include "platform/maths/Curve.h"
#include "platform/time/Ease.h"

namespace Trelvane::Platform
{
    class Component;
    class TweenState;

    ENUM(ELoop, int,
         Restart, // every round from the first value
         BackAndForth,
         Incremental) // every round goes on from where the last one ended

    // A movement of a value over scaled time; Tweens makes them. It begins by itself in the present frame, ends
    // quietly when its target is gone, and can be awaited by routines:
    //     Tweens::Scale(place, 1.2f, 0.4f).SetEase(EEase::OutBack).OnDone(this, [this] { Close(); });
    class Tween
    {
    public:
        Tween() = default; // none: it is not active, and to end it is harmless
        explicit Tween(Ref<TweenState> state) : state_(std::move(state)) {}

        // ---- before it begins ----

        Tween& SetEase(EEase ease); // otherwise OutQuad
        Tween& SetEase(Curve curve);
        Tween& SetDelay(float seconds);
        Tween& SetLoops(int count, ELoop kind = ELoop::Restart); // -1 is without end
        Tween& ByAmount();                                       // the value is not where to, but how far
        Tween& OnStart(std::function<void()> action);            // after the delay
        Tween& OnStep(std::function<void()> action);
        Tween& OnDone(std::function<void()> action); // may start tweens and destroy the target

        // The same, silent once the owner is gone: for an action that uses more than the tween's own target.
        Tween& OnStart(const Lifetime& owner, std::function<void()> action);
        Tween& OnStep(const Lifetime& owner, std::function<void()> action);
        Tween& OnDone(const Lifetime& owner, std::function<void()> action);

        // ---- while it runs ----

        bool IsActive() const;  // neither at its end nor killed
        bool IsPlaying() const; // active and not held
        bool IsDone() const { return !IsActive(); }

        // Ends it where it stands, and OnDone never comes; or at its last value, and OnDone comes now.
        void Kill(bool isCompleted = false) const;
        void Rewind() const; // to the first value, and holds it there
        void Hold() const;
        void Play() const;

        bool operator==(const Tween&) const = default;

    protected:
        friend class Tweens;
        friend class Sequence;

        Ref<TweenState> state_;
    };

    // Tweens one after the other or side by side. It has loops, a delay and calls of its own; the tweens in it are
    // moved by it alone.
    class Sequence : public Tween
    {
    public:
        Sequence();

        Sequence& Append(const Tween& tween); // after all that is there
        Sequence& Join(const Tween& tween);   // together with the last appended one
        Sequence& Wait(float seconds);
        Sequence& Call(std::function<void()> action);
        Sequence& Call(const Lifetime& owner, std::function<void()> action);
    };
}
