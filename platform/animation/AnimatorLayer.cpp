/*
 * Runs one layer of an animator: it holds the current state, moves that state's clips on and goes
 * over to another state when a transition opens. Step drives this: it begins the first state if
 * there is none, adds the time to share_, tells the behaviours, lets the clip make its calls and
 * then looks for an open transition. Look turns the same share_ into a pose and blends it with the
 * pose that Enter kept. Behaviours and listeners may call back into Enter, so state_ can change
 * during such a call.
 */
#include "platform/animation/AnimatorLayer.h"

#include <fmt/format.h>

#include "platform/animation/Animator.h"
#include "platform/files/EngineLog.h"
#include "platform/scenes/TemplateValues.h"

namespace Trelvane::Platform
{
    // With a plan, number must be an index into its Layers. plan_ points into the plan that whole_
    // keeps alive, and its initialiser reads whole_, so whole_ has to stay declared before it.
    AnimatorLayer::AnimatorLayer(Animator& owner, int number, Ref<const AnimatorPlan> plan)
        : owner_(owner),
          number_(number),
          whole_(std::move(plan)),
          plan_(whole_ ? &whole_->Layers[static_cast<size_t>(number)] : nullptr)
    {
        if (plan_)
            Weight = plan_->Weight;
    }

    const std::string& AnimatorLayer::Name() const
    {
        static const std::string unknown = "Base";
        return plan_ ? plan_->Name : unknown;
    }

    StateMoment AnimatorLayer::Moment() const
    {
        // The name is a view into the state itself, so a moment taken in Leave still holds after
        // state_ is cleared.
        return {state_ ? std::string_view(state_->Name) : std::string_view(), number_, seconds_,
                static_cast<float>(share_)};
    }

    // ---- states ----

    // It does nothing, takes its time and leads back to the first state.
    const AnimatorLayer::State& AnimatorLayer::StandIn(const std::string& name)
    {
        const auto [found, isNew] = standIns_.try_emplace(name);
        auto& state = found->second;
        if (isNew)
        {
            state.Name = name;
            state.Clip = name;
            EngineLog::Once(ELogLevel::Warning,
                            fmt::format("{} has no state {}", plan_ ? whole_->Name : owner_.Name(), name));
        }
        return state;
    }

    const AnimatorLayer::State* AnimatorLayer::FirstState()
    {
        // PlanReader drops layers without states, so there is a front.
        if (plan_)
            return &plan_->States.front();
        const auto [found, isNew] = standIns_.try_emplace("Idle");
        found->second.Name = "Idle";
        return &found->second;
    }

    void AnimatorLayer::Begin()
    {
        if (!state_)
            Enter(*FirstState(), 0, 0, 0);
    }

    void AnimatorLayer::Enter(AnimatorName name, float fade, float share, float seconds)
    {
        const auto* state = plan_ ? plan_->Find(name.Text()) : nullptr;
        Enter(state ? *state : StandIn(name.Text()), fade, share, seconds);
    }

    void AnimatorLayer::Enter(const State& state, float fade, float share, float seconds)
    {
        // Must come first, while state_, parts_ and share_ still describe the old state. If a fade
        // is cut short, the half-blended pose is kept, and the next fade starts from there.
        before_ = state_ && owner_.rig_ ? Look(*owner_.rig_) : Pose();
        Leave();
        state_ = &state;
        share_ = static_cast<double>(share);
        seconds_ = 0;
        isStopped_ = false;
        fade_ = fade;
        if (state.IsFinal) // what was asked for before must not happen after it
            for (const auto& trigger : whole_->Triggers)
                owner_.ResetTrigger(trigger);
        Load(seconds);
        // Behaviours are made when their state is first entered and kept for later entries, so
        // what they remember outlasts a Leave.
        if (const auto found = behaviours_.find(&state); found == behaviours_.end())
        {
            auto& behaviours = behaviours_[&state];
            const TemplateValues values(owner_.GetObject());
            for (const auto& text : state.Behaviours)
            {
                behaviours.push_back(text.Class->Create());
                for (const auto& field : text.Fields)
                    try
                    {
                        // The cast gives the address of the most derived object, to which the
                        // fields of Class belong. A bad field is logged, and the others are still
                        // read.
                        values.ReadRecordField(*text.Class->Fields, dynamic_cast<void*>(behaviours.back().get()),
                                               field.Name, field.Value);
                    }
                    catch (const TemplateFault& fault)
                    {
                        EngineLog::Error(fmt::format("{}:{}: {}", whole_->File, fault.Line, fault.Text));
                    }
            }
        }
        owner_.OnEnter(Moment());
        Tell([this](StateBehaviour& behaviour) { behaviour.OnEnter(owner_, Moment()); });
    }

    void AnimatorLayer::Leave()
    {
        if (!state_)
            return;
        // Tell finds the behaviours through state_, so it is cleared only after they have heard;
        // listeners of OnLeave already see a layer without a state.
        const auto moment = Moment();
        Tell([&](StateBehaviour& behaviour) { behaviour.OnLeave(owner_, moment); });
        state_ = nullptr;
        owner_.OnLeave(moment);
    }

    // A behaviour may lead the animator into another state; the rest of the old one's still hear of it.
    template <class Call>
    void AnimatorLayer::Tell(Call call)
    {
        const auto found = behaviours_.find(state_);
        if (found == behaviours_.end() || found->second.empty())
            return;
        // The loop holds its own list of references, since a call can enter another state. One
        // that throws is logged and does not keep the next from its call.
        const auto behaviours = found->second;
        for (const auto& behaviour : behaviours)
        {
            try
            {
                call(*behaviour);
            }
            catch (...)
            {
                EngineLog::Exception(owner_.ToText());
            }
        }
    }

    // ---- clips ----

    void AnimatorLayer::Load(float seconds)
    {
        parts_.clear();
        const float standInSeconds = seconds > 0 ? seconds : 1;
        if (state_->Mixed.empty())
            parts_.push_back({0, ClipOrStandIn(state_->Clip, owner_.GetObject(), standInSeconds)});
        for (const auto& [at, clip] : state_->Mixed)
            parts_.push_back({at, ClipOrStandIn(clip, owner_.GetObject(), standInSeconds)});
        // Step divides by Length, so this pace makes one round last the given seconds: a clip of 3
        // s asked to last 1.5 gets pace 2, and 0.3 s then add 0.3 * 2 / 3 = 0.2 to share_.
        pace_ = seconds > 0 ? Length() / seconds : 1;
    }

    // Relies on parts_ being sorted by At and not empty. With parts at 0, 1 and 3, a value of 2
    // gives part 1 and share 0.5. Below the first or from the last part on, the share is 0, so
    // callers never reach past the end.
    std::pair<size_t, float> AnimatorLayer::Mix() const
    {
        const float at = owner_.GetFloat(state_->By);
        size_t lower = 0;
        while (lower + 1 < parts_.size() && parts_[lower + 1].At <= at)
            ++lower;
        if (lower + 1 == parts_.size() || at <= parts_[lower].At)
            return {lower, 0};
        return {lower, (at - parts_[lower].At) / (parts_[lower + 1].At - parts_[lower].At)};
    }

    float AnimatorLayer::Length() const
    {
        const auto [lower, share] = Mix();
        const float length = parts_[lower].Played->Length;
        return share == 0 ? length : std::lerp(length, parts_[lower + 1].Played->Length, share);
    }

    Pose AnimatorLayer::Look(Rig& rig)
    {
        const bool isStill = state_->Clip.empty() && state_->Mixed.empty();
        Pose pose = before_;
        if (!isStill)
        {
            const auto sample = [&](size_t part)
            {
                const auto& clip = parts_[part].Played;
                // Each clip is sampled at the same share of its own length, which keeps a short
                // and a long one in step while they are mixed.
                return rig.Sample(clip, clip->Place(share_ * static_cast<double>(clip->Length)));
            };
            const auto [lower, share] = Mix();
            pose = sample(lower);
            if (share > 0)
                rig.Mix(pose, sample(lower + 1), share);
            // With a fade of 0.2 s, 0.05 s after entry the pose is a quarter the new one. A state
            // without clips skips this and holds before_.
            if (fade_ > 0 && seconds_ < fade_)
            {
                auto from = before_;
                rig.Mix(from, pose, seconds_ / fade_);
                pose = std::move(from);
            }
        }
        if (plan_ && !plan_->Parts.empty())
            rig.Keep(pose, plan_->Parts);
        return pose;
    }

    // ---- time ----

    Vector3 AnimatorLayer::Step(float seconds)
    {
        Begin();
        Vector3 way;
        if (!isStopped_)
        {
            const float pace = pace_ * state_->Speed * (state_->SpeedBy.empty() ? 1 : owner_.GetFloat(state_->SpeedBy));
            const double from = share_;
            // Counts on past 1 for further rounds; a negative speed runs back no further than the
            // start.
            share_ = std::max(share_ + static_cast<double>(seconds * pace / Length()), 0.0);
            seconds_ += seconds;

            const auto [lower, share] = Mix();
            // The way comes from the stronger clip alone. This is a reference of its own, because
            // entering a state in a callback clears parts_.
            const auto clip = parts_[share > 0.5f ? lower + 1 : lower].Played;
            const auto length = static_cast<double>(clip->Length);
            const auto to = share_ * length;
            way = clip->WayAt(to) - clip->WayAt(from * length);
            const auto* state = state_;
            Tell([this](StateBehaviour& behaviour) { behaviour.OnUpdate(owner_, Moment()); });
            // A behaviour has led elsewhere: the old clip makes no more calls, and the new state's
            // transitions wait for the next Step.
            if (state_ != state)
                return way;
            // Calls at the very beginning of a clip belong to its first step.
            clip->MakeCalls(owner_.GetObject(), from == 0 ? -1 : from * length, to);
            if (state_ != state)
                return way;
        }
        // Also reached while stopped, so an open transition still leads out, and Enter ends the
        // stop.
        TakeWay();
        return way;
    }

    bool AnimatorLayer::IsOpen(const AnimatorPlan::Way& way) const
    {
        using enum AnimatorPlan::ETest;
        // The small tolerance makes up for rounding in the summed steps, so that At = 1 is not
        // missed by a hair.
        if (way.At && share_ < static_cast<double>(*way.At) - 0.00001)
            return false;
        return std::ranges::all_of(way.Conditions,
                                   [&](const AnimatorPlan::Condition& condition)
                                   {
                                       const float value = owner_.GetFloat(condition.Parameter);
                                       switch (condition.Test)
                                       {
                                       case Is: return value != 0;
                                       case Not: return value == 0;
                                       case Less: return value < condition.Value;
                                       case Greater: return value > condition.Value;
                                       case Equal: return value == condition.Value;
                                       }
                                       return false;
                                   });
    }

    void AnimatorLayer::TakeWay()
    {
        if (IsFinal())
            return;
        if (standIns_.contains(state_->Name) && state_ != FirstState())
        {
            if (share_ >= 0.99999)
                Enter(*FirstState(), 0.1f, 0, 0);
            return;
        }
        const auto isTrigger = [this](const AnimatorPlan::Condition& condition)
        { return whole_->HasTrigger(condition.Parameter); };
        const auto take = [&](const AnimatorPlan::Way& way)
        {
            // Without this, an AnyWays entry to Closed with "Force > 5" would restart Closed at
            // every step while Force is 6.
            const bool isAnew = way.To == state_->Name; // only a trigger begins the same state again
            if (!IsOpen(way) || (isAnew && std::ranges::none_of(way.Conditions, isTrigger)))
                return false;
            // Triggers are used up only by a transition that is taken; one whose other conditions
            // fail leaves them set for later.
            for (const auto& condition : way.Conditions)
                if (isTrigger(condition))
                    owner_.ResetTrigger(condition.Parameter);
            Enter(AnimatorName(way.To), way.Fade);
            return true;
        };
        // any_of ends at the first transition taken, so AnyWays go before the state's own, each in
        // the order of the plan.
        if (plan_ && std::ranges::any_of(plan_->AnyWays, take))
            return;
        (void)std::ranges::any_of(state_->Ways, take);
    }
}
