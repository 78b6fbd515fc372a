#include "client/battle/turrets/AttackEffectPrefabs.h"

#include "base/Records.h"

namespace Trelvane::Client
{
auto AttackEffectPrefabs::ShowHit(Vector3 /*position*/) const -> Object* { NOT_BUILT_VALUE; }

auto AttackEffectPrefabs::ShowExt(const Transform& /*fireout*/) const -> void { NOT_BUILT; }

auto AttackEffectPrefabs::ToString() const -> std::string { NOT_BUILT_VALUE; }
}
