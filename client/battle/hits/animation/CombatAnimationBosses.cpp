/*
 * Adds to the common animations what bosses need: an extra trigger with each typed special, and
 * calls to OnAttack and OnBlock. OnAttack is called even when the lock has kept the base class
 * from showing the attack.
 */
#include "client/battle/hits/animation/CombatAnimationBosses.h"

#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    void CombatAnimationBosses::Animation(AnimatorName name, int type, bool set)
    {
        Animation("SpecialTrigger");
        CombatAnimation::Animation(name, type, set);
    }

    void CombatAnimationBosses::AnAttackMelee()
    {
        CombatAnimation::AnAttackMelee();
        if (OnAttack)
            OnAttack();
    }

    void CombatAnimationBosses::AnBlock()
    {
        // The attack lock is not asked here; a special in progress hides the block, but OnBlock is
        // still called.
        if (const auto* animator = GetAnimator(); animator && !animator->GetBool("Special"))
            Animation("BlockTrigger");
        if (OnBlock)
            OnBlock();
    }

    void CombatAnimationBosses::AnReload()
    {
        Animation("Reload");
    }
}
