#pragma once

#include "platform/animation/AnimatorPlan.h"
#include "platform/animation/Rig.h"

namespace Trelvane::Platform
{
    class Animator;

    // One layer of an animator at work: the state in which it is, and how the last one fades into it.
    class AnimatorLayer
    {
    public:
        using State = AnimatorPlan::State;

        AnimatorLayer(Animator& owner, int number, Ref<const AnimatorPlan> plan); // none: all is played by stand-ins

        const std::string& Name() const;
        float Weight = 1;

        // Lets the time of its state pass, and takes a transition out of it that is open. Answers how far the figure
        // went.
        Vector3 Step(float seconds);

        // From that part of its clip on; so that it lasts that long, if that is given.
        void Enter(AnimatorName state, float fade = 0, float share = 0, float seconds = 0);
        void Begin(); // the first state, if there is none yet
        void Leave(); // whatever it is in
        void Stop() { isStopped_ = true; }

        bool IsFinal() const { return state_ && state_->IsFinal; }
        bool IsIn(AnimatorName state) const { return state_ && state_->Name == state.Text(); }
        StateMoment Moment() const;

        Pose Look(Rig& rig);

    private:
        struct Part
        {
            float At; // on the scale of the number that mixes them
            Ref<const Clip> Played;
        };

        void Enter(const State& state, float fade, float share, float seconds);
        const State& StandIn(const std::string& name);
        const State* FirstState();
        bool IsOpen(const AnimatorPlan::Way& way) const;
        void TakeWay();
        void Load(float seconds);
        std::pair<size_t, float> Mix() const; // the lower of two neighbours among the parts, and the share of the upper
        float Length() const;

        template <class Call>
        void Tell(Call call);

        Animator& owner_;
        int number_;
        Ref<const AnimatorPlan> whole_;
        const AnimatorPlan::Layer* plan_;
        std::map<std::string, State> standIns_; // states that nobody has made
        std::map<const State*, std::vector<Ref<StateBehaviour>>> behaviours_;

        const State* state_ = nullptr;
        std::vector<Part> parts_;
        double share_ = 0; // of the clip, counted on over all rounds
        float seconds_ = 0;
        float pace_ = 1;
        bool isStopped_ = false;
        Pose before_; // what was seen when the state was entered
        float fade_ = 0;
    };
}
