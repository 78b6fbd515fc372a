#include "client/battle/turrets/EffectsDb.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(EffectsDb)

auto EffectsDb::Effects() -> Object* { NOT_BUILT_VALUE; }

auto EffectsDb::Bullets() -> Object* { NOT_BUILT_VALUE; }

auto EffectsDb::ShowSpawnLight(Vector3 /*position*/) -> void { NOT_BUILT; }

auto EffectsDb::ShowSphere(Vector3 /*position*/, Vector3 /*toSize*/, float /*time*/) -> Object* { NOT_BUILT_VALUE; }

auto EffectsDb::OnWake() -> void { NOT_BUILT; }
}
