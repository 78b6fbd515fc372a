#include "client/battle/hits/animation/CombatAnimationBosses.h"

#include "base/Records.h"

namespace Trelvane::Client
{
auto CombatAnimationBosses::Animation(AnimatorName /*name*/, int /*type*/, bool /*set*/) -> void { NOT_BUILT; }

auto CombatAnimationBosses::AnAttackMelee() -> void { NOT_BUILT; }

auto CombatAnimationBosses::AnBlock() -> void { NOT_BUILT; }

auto CombatAnimationBosses::AnReload() -> void { NOT_BUILT; }
}
