#include "client/battle/turrets/effects/DamageHelper.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(DamageHelper)

auto DamageHelper::OnEnable() -> void { NOT_BUILT; }

auto DamageHelper::OnTriggerEnter(Collider& /*other*/) -> void { NOT_BUILT; }
}
