#pragma once

#include "client/battle/hits/animation/CombatAnimation.h"

namespace Trelvane::Client
{
    // For bosses and demons, who want to know of their attacks and blocks.
    struct CombatAnimationBosses : CombatAnimation
    {
        using CombatAnimation::Animation;
        using CombatAnimation::CombatAnimation;

        void Animation(AnimatorName name, int type, bool set) override;
        void AnAttackMelee() override;
        void AnBlock() override;
        void AnReload() override;
    };
}
