#include "client/battle/hits/MeleeCombatType.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(MeleeCombatType)

auto MeleeCombatType::MaxCharge() const -> float { NOT_BUILT_VALUE; }

auto MeleeCombatType::ResetCharge() -> void { NOT_BUILT; }

auto MeleeCombatType::MeleeAttack() -> void { NOT_BUILT; }

auto MeleeCombatType::CheckTargetForMeleeAttack(Person& /*player*/, Person& /*target*/) -> Ref<CalcResult2> { NOT_BUILT_VALUE; }

auto MeleeCombatType::OnWake() -> void { NOT_BUILT; }

auto MeleeCombatType::OnFrame() -> void { NOT_BUILT; }

auto MeleeCombatType::SettleGroup() -> void { NOT_BUILT; }
}
