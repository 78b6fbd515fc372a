#include "client/battle/hits/animation/AnimationExt.h"

#include "base/Records.h"

namespace Trelvane::Client
{
auto AnimationExt::SetAnimation(Animator& /*animator*/, ESpecialAnimation /*animation*/) -> void { NOT_BUILT; }

auto AnimationExt::SetAnimationLight(Animator& /*animator*/, ESpecialAnimation /*animation*/) -> void { NOT_BUILT; }

auto AnimationExt::Animation(Animator& /*animator*/, AnimatorName /*trigger*/, AnimatorName /*type*/, int /*typeCount*/) -> void { NOT_BUILT; }

auto AnimationExt::AnVictory(Animator& /*animator*/) -> void { NOT_BUILT; }
}
