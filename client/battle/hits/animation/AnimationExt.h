#pragma once

#include "client/battle/hits/animation/ESpecialAnimation.h"
#include "platform/animation/AnimatorName.h"

namespace Trelvane::Platform
{
    class Animator;
}

namespace Trelvane::Client
{
    // Poses of any figure, in battle or not.
    struct AnimationExt
    {
        static void SetAnimation(Animator& animator, ESpecialAnimation animation);
        static void SetAnimationLight(Animator& animator, ESpecialAnimation animation); // the pose that follows
        static void Animation(Animator& animator, AnimatorName trigger, AnimatorName type, int typeCount);
        static void AnVictory(Animator& animator);
    };
}
