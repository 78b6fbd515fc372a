#include "client/battle/turrets/projectiles/StaffStars.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(StaffStars)

auto StaffStars::Init(Person& /*target*/, Person& /*caster*/, EStarsDirect /*direct*/, float /*damage*/) -> void { NOT_BUILT; }

auto StaffStars::OnFrame() -> void { NOT_BUILT; }

auto StaffStars::OnTriggerEnter(Collider& /*other*/) -> void { NOT_BUILT; }

auto StaffStars::Strike() -> void { NOT_BUILT; }
}
