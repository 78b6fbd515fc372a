#pragma once

#include <memory>

#include "base/Enum.h"
#include "platform/animation/AnimationRunner.h"
#include "platform/animation/AnimatorPlan.h"
#include "platform/animation/Rig.h"

namespace Trelvane::Platform
{
    class AnimatorLayer;
    class Joints;

    ENUM(ELimb, int, LeftHand, RightHand, LeftFoot, RightFoot)

    // Moves its object through the states of a plan:
    //     + Animator  Plan = Units/Soldier
    // What has no plan, no such state or no clip is played by a stand-in, which takes its time, enters, leaves and
    // makes the calls for which the object's components wait (IClipListener): any parameter is taken, and a trigger
    // that the plan does not know, or a flag where there is no plan, plays a state of its name.
    class Animator final : public Component, public IAnimated
    {
    public:
        FIELDS_AFTER(Component, plan_, Speed, UsesRootMotion, KeepsState, LastState)
        OPERATIONS(&Animator::PlayState, &Animator::Fire, &Animator::Reset)

        float Speed = 1;
        bool UsesRootMotion = false; // the clip's root motion moves the object; else it walks on the spot
        bool KeepsState = false;     // also while its object is off; else it then begins anew
        std::string LastState;       // with its end the object is destroyed: a death

        const Ref<AnimatorPlan>& Plan() const { return plan_; }
        void SetPlan(Ref<AnimatorPlan> plan); // from the start

        // ---- parameters ----

        void SetTrigger(AnimatorName name); // until a state is left by it
        void ResetTrigger(AnimatorName name) { parameters_[name] = 0; }
        void SetBool(AnimatorName name, bool value);
        void SetInt(AnimatorName name, int value) { SetFloat(name, static_cast<float>(value)); }
        void SetFloat(AnimatorName name, float value) { parameters_[name] = value; }
        void SetFloat(AnimatorName name, float value, float damping); // every frame: it gets there in so many seconds
        bool GetBool(AnimatorName name) const { return GetFloat(name) != 0; }
        int GetInt(AnimatorName name) const { return static_cast<int>(GetFloat(name)); }
        float GetFloat(AnimatorName name) const; // 0 for one that nobody has set

        // ---- states ----

        void Play(AnimatorName state, int layer = 0, float share = 0); // at once, from that part of the clip on
        void Fade(AnimatorName state, float seconds, int layer = 0);
        void Stop();  // as it stands, until a state is played
        void Reset(); // to the first states and parameters

        bool IsIn(AnimatorName state, int layer = 0) const;
        bool IsInFinalState() const;
        StateMoment State(int layer = 0) const; // without a name before its first frame

        Event<const StateMoment&> OnEnter;
        Event<const StateMoment&> OnLeave;

        int LayerCount() const { return static_cast<int>(layers_.size()); }
        const std::string& LayerName(int layer) const;
        float LayerWeight(int layer) const; // 0 for a layer that it does not have
        void SetLayerWeight(int layer, float weight);

        // ---- the figure ----

        // What the clips move: the object itself, another one, or none.
        void SetFigure(Object* figure);
        Object* Figure() const { return figure_; }
        Vector3 RootPosition() const { return GetTransform().Position(); }

        // Raised for each layer after the clips have moved the figure. What is set then holds for this frame.
        Event<int> OnReach;
        void SetReach(ELimb limb, Vector3 point, float weight = 1);
        void SetReachRotation(ELimb limb, Quaternion rotation, float weight = 1);
        // How much the whole figure, and each part of it, turns to the point; 0.5 of clamp allows half a turn at most.
        void SetLook(Vector3 point, float weight = 1, float body = 0, float head = 1, float eyes = 0,
                     float clamp = 0.5f);

        Animator();
        ~Animator() override;
        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;
        void Animate(float seconds) override;

    private:
        friend class AnimatorLayer;

        struct Goal
        {
            Vector3 Point;
            Quaternion Rotation;
            float Weight = 0;
            float RotationWeight = 0;
        };

        struct LookGoal
        {
            Vector3 Point;
            float Weight = 0, Body = 0, Head = 0, Eyes = 0, Clamp = 0;
        };

        void PlayState(const std::string& state) { Play(state); }
        void Fire(const std::string& trigger) { SetTrigger(trigger); }
        AnimatorLayer* Layer(int layer) const;
        void Build();
        void ShowFigure();
        void Bend();
        void Unbend();
        void TurnHead(const Joints& joints);
        void Remember(Object* joint);

        Ref<AnimatorPlan> plan_;
        std::map<AnimatorName, float> parameters_;
        std::vector<Ref<AnimatorLayer>> layers_;
        std::unique_ptr<Rig> rig_;
        Link<Object> figure_;
        Link<AnimationRunner> runner_;
        std::array<Goal, 4> goals_;
        LookGoal look_;
        std::vector<std::pair<Link<Object>, Quaternion>> bent_; // joints, and how the clips had left them
    };
}
