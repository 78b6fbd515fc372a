/*
 * Plays a figure's animation in layers and bends its limbs and head towards goals. Layers are
 * built from a plan, or a single one without a plan, and enabling enters the animator with the
 * AnimationRunner. In every frame the last bending is undone, the layers step, root motion moves
 * the object, the blended pose is shown and new bending is laid over it.
 */
#include "platform/animation/Animator.h"

#include "base/Records.h"
#include "platform/animation/AnimatorLayer.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/animation/Joints.h"
#include "platform/animation/Reach.h"
#include "platform/maths/Maths.h"
#include "platform/time/Clock.h"

namespace Trelvane::Platform
{
    RECORDS(Animator, Joints, ClipPlayer)

    Animator::Animator() = default;
    Animator::~Animator() = default;

    void Animator::OnWake()
    {
        if (!figure_)
            figure_ = &GetObject();
        rig_ = std::make_unique<Rig>(figure_);
        // SetPlan may have built the layers before waking.
        if (layers_.empty())
            Build();
    }

    void Animator::OnEnable()
    {
        auto& runner = AnimationRunner::Current();
        // Remembered so that switching off need not ask Current, which would create a missing
        // runner.
        runner_ = &runner;
        runner.Add(*this);
    }

    // Switched off alone it keeps its state; with its object it begins anew, unless it stands for something lasting.
    void Animator::OnDisable()
    {
        if (runner_)
            runner_->Remove(*this);
        if (!IsActive() && !KeepsState)
            Reset();
    }

    void Animator::SetPlan(Ref<AnimatorPlan> plan)
    {
        for (const auto& layer : layers_)
            layer->Leave();
        plan_ = std::move(plan);
        Build();
    }

    void Animator::Build()
    {
        layers_.clear();
        const int count = plan_ ? static_cast<int>(plan_->Layers.size()) : 0;
        // At least one layer is made, so states can be played by name without a plan.
        for (int i = 0; i < std::max(count, 1); ++i)
            layers_.push_back(MakeRef<AnimatorLayer>(*this, i, count > 0 ? plan_ : nullptr));
        if (!plan_)
            return;
        // Parameters that exist already keep their values, so those set before a plan arrives, or
        // under the plan before it, survive.
        for (const auto& [name, value] : plan_->Bools)
            parameters_.try_emplace(name, value ? 1.0f : 0.0f);
        for (const auto& [name, value] : plan_->Ints)
            parameters_.try_emplace(name, static_cast<float>(value));
        for (const auto& [name, value] : plan_->Floats)
            parameters_.try_emplace(name, value);
    }

    // ---- parameters ----

    void Animator::SetTrigger(AnimatorName name)
    {
        // Once the first layer is in a final state, triggers are dropped. Otherwise a trigger the
        // plan knows is stored as 1, and another name is played as a state.
        if (IsInFinalState())
            return;
        if (plan_ && plan_->HasTrigger(name))
            parameters_[name] = 1;
        else
            Play(name);
    }

    void Animator::SetBool(AnimatorName name, bool value)
    {
        // Read before the new value is stored. Without a plan only the change from false to true
        // plays the state, so setting true in every frame does not restart it.
        const bool isNew = value && !GetBool(name);
        parameters_[name] = value ? 1.0f : 0.0f;
        if (isNew && !plan_)
            Play(name);
    }

    void Animator::SetFloat(AnimatorName name, float value, float damping)
    {
        float& present = parameters_[name];
        // After the damping time about 95% of the gap is closed, whatever the frame rate. With a
        // damping of 0.3 and a frame of 0.1 seconds the share is 1 - e^-1, so 0 moves to about 6.3
        // on its way to 10.
        const float share = damping > 0 ? 1 - std::exp(-3 * Clock::FrameSeconds() / damping) : 1;
        present += (value - present) * share;
    }

    float Animator::GetFloat(AnimatorName name) const
    {
        const auto found = parameters_.find(name);
        return found == parameters_.end() ? 0 : found->second;
    }

    // ---- states ----

    AnimatorLayer* Animator::Layer(int layer) const
    {
        // Null for an index out of range, which callers answer by doing nothing or with an empty
        // value.
        return layer >= 0 && layer < LayerCount() ? layers_[static_cast<size_t>(layer)].get() : nullptr;
    }

    void Animator::Play(AnimatorName state, int layer, float share)
    {
        if (auto* played = Layer(layer))
            played->Enter(state, 0, share);
    }

    void Animator::Fade(AnimatorName state, float seconds, int layer)
    {
        if (auto* played = Layer(layer))
            played->Enter(state, seconds);
    }

    void Animator::Stop()
    {
        for (const auto& layer : layers_)
            layer->Stop();
    }

    void Animator::Reset()
    {
        for (const auto& layer : layers_)
            layer->Leave();
        // Cleared before building, which would otherwise keep the old values instead of the
        // plan's.
        parameters_.clear();
        Build();
    }

    bool Animator::IsIn(AnimatorName state, int layer) const
    {
        const auto* asked = Layer(layer);
        return asked && asked->IsIn(state);
    }

    bool Animator::IsInFinalState() const
    {
        return !layers_.empty() && layers_.front()->IsFinal();
    }

    StateMoment Animator::State(int layer) const
    {
        const auto* asked = Layer(layer);
        return asked ? asked->Moment() : StateMoment{};
    }

    const std::string& Animator::LayerName(int layer) const
    {
        // Static, because a reference to it is returned.
        static const std::string none;
        const auto* asked = Layer(layer);
        return asked ? asked->Name() : none;
    }

    float Animator::LayerWeight(int layer) const
    {
        const auto* asked = Layer(layer);
        return asked ? asked->Weight : 0;
    }

    void Animator::SetLayerWeight(int layer, float weight)
    {
        if (auto* changed = Layer(layer))
            changed->Weight = Clamp01(weight);
    }

    // ---- every frame ----

    void Animator::Animate(float seconds)
    {
        Unbend();
        // A step may destroy this animator or replace its layers. The link tells the first, and
        // the copied list keeps the layers alive while they are walked.
        const Link<Component> self(this);
        const auto layers = layers_; // a call may begin everything anew
        Vector3 way;
        for (const auto& layer : layers)
        {
            // Asked before the step, which may leave that state. A layer that enters it during
            // this step does not end the object yet.
            const bool isLast = !LastState.empty() && layer->IsIn(LastState);
            const auto moved = layer->Step(seconds * Speed);
            // The link is tested first, as the members may be gone. If the layers were replaced,
            // the rest of the frame is dropped.
            if (!self || layers_ != layers)
                return;
            if (isLast && (!layer->IsIn(LastState) || layer->Moment().Share >= 1))
                return GetObject().Destroy();
            // Only the first layer's motion moves the object.
            if (layer == layers.front())
                way = moved;
        }
        // The way is in the object's own directions and is turned into the world's before moving.
        if (UsesRootMotion && !(way == Vector3::Zero))
            GetTransform().Move(GetTransform().DirectionToWorld(way));
        ShowFigure();
        // Follows the pose, which would otherwise overwrite the bending.
        Bend();
    }

    void Animator::ShowFigure()
    {
        if (!figure_)
            return;
        Pose pose;
        for (const auto& layer : layers_)
            if (layer->Weight > 0)
                rig_->Cover(pose, layer->Look(*rig_), layer->Weight);
        rig_->Show(pose);
    }

    void Animator::SetFigure(Object* figure)
    {
        figure_ = figure;
        // A rig belongs to one figure, so it is replaced along with it.
        rig_ = std::make_unique<Rig>(figure);
    }

    // ---- reaching and looking ----

    void Animator::SetReach(ELimb limb, Vector3 point, float weight)
    {
        // The limb's number is the index here and in the table in Bend, so both must keep the same
        // order.
        auto& goal = goals_[static_cast<size_t>(limb)];
        goal.Point = point;
        goal.Weight = Clamp01(weight);
    }

    void Animator::SetReachRotation(ELimb limb, Quaternion rotation, float weight)
    {
        auto& goal = goals_[static_cast<size_t>(limb)];
        goal.Rotation = rotation;
        goal.RotationWeight = Clamp01(weight);
    }

    void Animator::SetLook(Vector3 point, float weight, float body, float head, float eyes, float clamp)
    {
        look_ = {point, Clamp01(weight), Clamp01(body), Clamp01(head), Clamp01(eyes), Clamp01(clamp)};
    }

    // Must run before a joint is turned, as it notes the rotation to return to.
    void Animator::Remember(Object* joint)
    {
        if (joint)
            bent_.emplace_back(joint, joint->GetTransform().LocalRotation());
    }

    // A joint that no clip moves would otherwise bend a little more in every frame.
    void Animator::Unbend()
    {
        // Goes backwards so that, if a joint was noted twice, its earliest rotation is restored
        // last.
        for (auto joint = bent_.rbegin(); joint != bent_.rend(); ++joint)
            if (joint->first)
                joint->first->GetTransform().SetLocalRotation(joint->second);
        bent_.clear();
    }

    void Animator::Bend()
    {
        if (OnReach.IsEmpty() || !figure_)
            return;
        // Goals last for one frame: listeners of OnReach must set them again in every call, and
        // those set outside it are cleared here.
        goals_ = {};
        look_ = {};
        for (int i = 0; i < LayerCount(); ++i)
            OnReach(i);
        const auto* joints = figure_->GetComponentBelow<Joints>(true);
        if (!joints)
            joints = &figure_->AddComponent<Joints>();
        // Comes before the limbs, so that arms reach from where the turned spine has put them.
        TurnHead(*joints);

        using enum EJoint;
        constexpr EJoint Limbs[][3] = {{LeftUpperArm, LeftLowerArm, LeftHand},
                                       {RightUpperArm, RightLowerArm, RightHand},
                                       {LeftUpperLeg, LeftLowerLeg, LeftFoot},
                                       {RightUpperLeg, RightLowerLeg, RightFoot}};
        for (size_t i = 0; i < goals_.size(); ++i)
        {
            const auto& goal = goals_[i];
            auto *upper = joints->Find(Limbs[i][0]), *lower = joints->Find(Limbs[i][1]),
                 *end = joints->Find(Limbs[i][2]);
            // Rotation alone needs only the end joint; reaching also needs the two above it.
            if (!end || (goal.Weight == 0 && goal.RotationWeight == 0))
                continue;
            for (auto* joint : {upper, lower, end})
                Remember(joint);
            if (upper && lower && goal.Weight > 0)
            {
                const auto forward = GetTransform().Forward();
                Reach(upper->GetTransform(), lower->GetTransform(), end->GetTransform(), goal.Point, goal.Weight,
                      i < 2 ? -forward : forward); // elbows bend back, knees forward
            }
            auto& hand = end->GetTransform();
            // Set after reaching, because turning the upper joints carries the hand along. A
            // rotation weight of 0 leaves it as it is.
            hand.SetRotation(Quaternion::Slerp(hand.Rotation(), goal.Rotation, goal.RotationWeight));
        }
    }

    void Animator::TurnHead(const Joints& joints)
    {
        if (look_.Weight == 0)
            return;
        // The largest turn in degrees: a clamp of 0 allows 180, 0.5 allows 90 and 1 none.
        const float most = 180 * (1 - look_.Clamp);
        // The order runs from the spine outwards, so that the head and then the eyes make up what
        // is left. The weights multiply: 0.5 overall and 0.8 for the head give 0.4.
        const std::pair<EJoint, float> turned[] = {{EJoint::Spine, look_.Body},
                                                   {EJoint::Head, look_.Head},
                                                   {EJoint::LeftEye, look_.Eyes},
                                                   {EJoint::RightEye, look_.Eyes}};
        for (const auto& [name, share] : turned)
            if (auto* joint = share > 0 ? joints.Find(name) : nullptr)
            {
                Remember(joint);
                TurnTowards(joint->GetTransform(), GetTransform().Forward(), look_.Point, look_.Weight * share, most);
            }
    }
}
