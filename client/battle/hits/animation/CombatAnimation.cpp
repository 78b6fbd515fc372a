#include "client/battle/hits/animation/CombatAnimation.h"

#include "base/Records.h"

namespace Trelvane::Client
{
CombatAnimation::CombatAnimation(Client::Person& /*person*/) { NOT_BUILT; }

auto CombatAnimation::IsAttackAnimating() const -> bool { NOT_BUILT_VALUE; }

auto CombatAnimation::Animation(AnimatorName /*trigger*/) -> void { NOT_BUILT; }

auto CombatAnimation::Animation(AnimatorName /*name*/, bool /*set*/) -> void { NOT_BUILT; }

auto CombatAnimation::Animation(AnimatorName /*trigger*/, AnimatorName /*type*/, int /*typeCount*/) -> void { NOT_BUILT; }

auto CombatAnimation::Animation(AnimatorName /*name*/, int /*type*/, bool /*set*/) -> void { NOT_BUILT; }

auto CombatAnimation::AnimationRandom(AnimatorName /*trigger*/, AnimatorName /*type*/, int /*typeCountMax*/) -> void { NOT_BUILT; }

auto CombatAnimation::AnAttack() -> void { NOT_BUILT; }

auto CombatAnimation::AnAttackMelee() -> void { NOT_BUILT; }

auto CombatAnimation::AnAttackRange() -> void { NOT_BUILT; }

auto CombatAnimation::AnBlock() -> void { NOT_BUILT; }

auto CombatAnimation::AnEvasion() -> void { NOT_BUILT; }

auto CombatAnimation::AnReload() -> void { NOT_BUILT; }

auto CombatAnimation::AnDamage(EHitSideAnimation /*side*/) -> void { NOT_BUILT; }

auto CombatAnimation::AnDeath() -> void { NOT_BUILT; }

auto CombatAnimation::Evasion() -> void { NOT_BUILT; }

auto CombatAnimation::Damage(EHitSideAnimation /*side*/) -> void { NOT_BUILT; }

auto CombatAnimation::AnSpecAttack() -> void { NOT_BUILT; }

auto CombatAnimation::AnSpecAttackEnd() -> void { NOT_BUILT; }

auto CombatAnimation::AnSpecAttack(int /*type*/) -> void { NOT_BUILT; }

auto CombatAnimation::AnSpecAttackEnd(int /*type*/) -> void { NOT_BUILT; }

auto CombatAnimation::AnSpecAttack(AnimatorName /*name*/) -> void { NOT_BUILT; }

auto CombatAnimation::AnSpecAttack2() -> void { NOT_BUILT; }

auto CombatAnimation::AnSpecial(float /*nextAttackTimer*/) -> void { NOT_BUILT; }

auto CombatAnimation::AnLongIdle() -> void { NOT_BUILT; }

auto CombatAnimation::AnLongIdle(bool /*set*/) -> void { NOT_BUILT; }

auto CombatAnimation::GetAnimator() const -> Animator* { NOT_BUILT_VALUE; }

auto CombatAnimation::Lock(float /*seconds*/) -> void { NOT_BUILT; }

auto CombatAnimation::SetInt(AnimatorName /*name*/, int /*value*/) -> void { NOT_BUILT; }
}
