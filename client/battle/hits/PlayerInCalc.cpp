#include "client/battle/hits/PlayerInCalc.h"

#include "base/Records.h"

namespace Trelvane::Client
{
PlayerInCalc::PlayerInCalc(Person& /*player*/, const Person& /*enemy*/, EAttackType /*attackType*/, EHand /*hand*/) { NOT_BUILT; }

auto PlayerInCalc::SetAttackParametersMelee(EHand /*hand*/) -> void { NOT_BUILT; }

auto PlayerInCalc::SetAttackParametersRanged(EHand /*hand*/) -> void { NOT_BUILT; }

auto PlayerInCalc::AnAttack(const CalcResult2& /*result*/, const Person& /*attacked*/) const -> void { NOT_BUILT; }

auto PlayerInCalc::GetDamageText() const -> std::string { NOT_BUILT_VALUE; }

auto PlayerInCalc::GetEnergyDamageText() const -> std::string { NOT_BUILT_VALUE; }

auto PlayerInCalc::ToString() const -> std::string { NOT_BUILT_VALUE; }
}
