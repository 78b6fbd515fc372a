/*
 * Writes pose numbers and triggers into the animator of a figure. SetAnimation and AnVictory go
 * through Animation, while SetAnimationLight changes the number alone and pulls no trigger.
 */
#include "client/battle/hits/animation/AnimationExt.h"

#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    void AnimationExt::SetAnimationLight(Animator& animator, ESpecialAnimation animation)
    {
        animator.SetInt("SpecialPose", ToNumber(animation));
    }

    void AnimationExt::SetAnimation(Animator& animator, ESpecialAnimation animation)
    {
        Animation(animator, "SpecialTrigger", "SpecialPose", ToNumber(animation));
    }

    void AnimationExt::Animation(Animator& animator, AnimatorName trigger, AnimatorName type, int typeCount)
    {
        // The number goes in before the trigger, so that the transition it starts already finds
        // the right pose.
        animator.SetInt(type, typeCount);
        animator.SetTrigger(trigger);
    }

    void AnimationExt::AnVictory(Animator& animator)
    {
        constexpr int victories = 4;
        Animation(animator, "VictoryTrigger", "VictoryType", Chance::Source().Next(victories));
    }
}
