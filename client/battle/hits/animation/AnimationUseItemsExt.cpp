#include "client/battle/hits/animation/AnimationUseItemsExt.h"

#include "base/Records.h"

namespace Trelvane::Client
{
auto AnimationUseItemsExt::GetArmorPart(const Animator& /*animator*/, ArmorParts4Add /*part*/) -> ArmorPart4Add* { NOT_BUILT_VALUE; }

auto AnimationUseItemsExt::ShowEffectInPart(const Animator& /*animator*/, EVisualEffect /*effect*/, ArmorParts4Add /*part*/, float /*time*/) -> Transform* { NOT_BUILT_VALUE; }

auto AnimationUseItemsExt::StartUseItem(Animator& /*animator*/, ESpecialAnimation /*anim*/, EEnviroment /*obj*/, ArmorParts4Add /*part*/) -> Transform* { NOT_BUILT_VALUE; }

auto AnimationUseItemsExt::UseHummer(Animator& /*animator*/, bool /*wall*/) -> Transform* { NOT_BUILT_VALUE; }

auto AnimationUseItemsExt::UseScanner(Animator& /*animator*/) -> Transform* { NOT_BUILT_VALUE; }

auto AnimationUseItemsExt::UseArms(Animator& /*animator*/, ESpecialAnimation /*animation*/) -> Transform* { NOT_BUILT_VALUE; }

auto AnimationUseItemsExt::UsePanel(Animator& /*animator*/) -> Transform* { NOT_BUILT_VALUE; }
}
