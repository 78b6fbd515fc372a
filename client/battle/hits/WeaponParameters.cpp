#include "client/battle/hits/WeaponParameters.h"

#include "base/Records.h"
#include "platform/world/ParticleSystem.h"

namespace Trelvane::Client
{
RECORDS(WeaponParameters, MeleeWeaponParameters, MagicWeaponParameters, RangedWeaponParameters)

auto WeaponParameters::EndOfRazor() const -> Object& { throw std::logic_error("NOT_BUILT"); }

auto WeaponParameters::ShowStrike(const Person& /*target*/) -> void { NOT_BUILT; }

auto WeaponParameters::ResetRotation() -> void { NOT_BUILT; }

auto WeaponParameters::OnWake() -> void { NOT_BUILT; }
}
