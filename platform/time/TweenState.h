#pragma once

#include <algorithm>
#include <memory>
#include <optional>
#include <vector>

#include "base/Event.h"
#include "platform/time/Tween.h"

namespace Trelvane::Platform
{
    // One tween: its time, its rounds and its calls. What it moves, its derived classes know.
    class TweenState
    {
    public:
        // Without a target it lives by itself. Targets are told apart by their address.
        TweenState(const Subscriber* target, float seconds);
        virtual ~TweenState() = default;

        struct Settings
        {
            EEase Ease = EEase::OutQuad;
            std::optional<Curve> FreeEase;
            float Delay = 0;
            int Loops = 1; // below 0: without end
            ELoop Loop = ELoop::Restart;
            bool IsAmount = false;
            std::function<void()> OnStart, OnStep, OnDone;
        };
        Settings With;

        // Goes from one moment of its own time to another, and makes the calls that lie between. In a sequence
        // that goes back and forth, time also runs backwards.
        void Pass(double from, double to);

        void Advance(double seconds); // for one that is in no sequence
        void Complete();
        void Rewind(); // and holds it there

        // For the next round of its sequence: at the first value, or ready to begin wherever the value stands.
        virtual void Restart(bool isFromPresent);

        // All rounds with the delay; one without end counts once.
        double Length() const { return static_cast<double>(With.Delay) + Duration() * std::max(With.Loops, 1); }

        // Nothing for a tween that has none.
        virtual std::optional<bool> IsTargetAlive() const;

        // Whether it moves something of this target; and the end of that part of it.
        virtual bool Has(const Subscriber& target) const { return target_ == &target; }
        virtual void Leave(const Subscriber& target);

        bool IsOver = false; // at its end or killed
        bool IsHeld = false;
        bool IsInside = false; // of a sequence
        int Since;             // the frame in which it was made

    protected:
        virtual double Duration() const { return seconds_; } // of one round
        virtual void Begin() {}                              // the first value is the present one
        virtual void Show(float /*share*/, int /*round*/) {} // share of the way, eased
        virtual void ShowRound(double time, int round);      // time within the round

    private:
        double End() const;

        const Subscriber* target_;
        std::weak_ptr<const void> life_;
        double seconds_;
        double time_ = 0;
        bool isBegun_ = false;
        bool isAtEnd_ = false;
    };

    class SequenceState final : public TweenState
    {
    public:
        SequenceState() : TweenState(nullptr, 0) { With.Ease = EEase::Linear; }

        void Append(Ref<TweenState> tween);
        void Join(Ref<TweenState> tween);
        void Wait(double seconds) { end_ += seconds; }

        void Restart(bool isFromPresent) override;
        std::optional<bool> IsTargetAlive() const override;
        bool Has(const Subscriber& target) const override;
        void Leave(const Subscriber& target) override;

    protected:
        double Duration() const override { return end_; }
        void ShowRound(double time, int round) override;

    private:
        struct Part
        {
            double At;
            Ref<TweenState> Tween;
        };

        bool IsBackwards(int round) const { return With.Loop == ELoop::BackAndForth && round % 2 == 1; }
        void PassParts(double to);

        std::vector<Part> parts_; // in the order in which they came; never fewer
        double last_ = 0;         // where the last appended one begins
        double end_ = 0;
        double time_ = 0; // within the round
        int round_ = 0;
    };

    // Moves all tweens that are in no sequence.
    class TweenRunner
    {
    public:
        static Tween Start(Ref<TweenState> state);
        static std::vector<Ref<TweenState>> Of(const Subscriber& target);

        void Step(float seconds);

    private:
        std::vector<Ref<TweenState>> tweens_;
    };
}
