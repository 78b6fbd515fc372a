#include "client/battle/turrets/projectiles/BulletProjectile.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(BulletProjectile)

auto BulletProjectile::Init(Person& /*caster*/, Person& /*target*/, std::function<void()> /*action*/, float /*speed*/) -> void { NOT_BUILT; }

auto BulletProjectile::OnTriggerEnter(Collider& /*other*/) -> void { NOT_BUILT; }

auto BulletProjectile::Arrive() -> void { NOT_BUILT; }
}
