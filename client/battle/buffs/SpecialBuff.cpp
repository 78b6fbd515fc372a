#include "client/battle/buffs/SpecialBuff.h"

#include "base/Records.h"

namespace Trelvane::Client
{
auto SpecialBuff::AddToPerson(Person& /*target*/, Person* /*caster*/) -> void { NOT_BUILT; }

auto SpecialBuff::RemoveFromPerson(Person& /*person*/) -> void { NOT_BUILT; }

auto SpecialBuff::CasterHand() const -> Hand& { throw std::logic_error("NOT_BUILT"); }

auto SpecialBuff::AddAttackToCaster(float /*coef*/) -> void { NOT_BUILT; }

auto SpecialBuff::CheckSpas(EParamType /*castet*/, EParamType /*target*/, bool /*removeOnCheck*/) -> bool { NOT_BUILT_VALUE; }

auto BuffToEnemy::OnCondition(Person& /*caster*/, Person* /*target*/) -> bool { NOT_BUILT_VALUE; }

auto BuffMeleeArea::OnCondition(Person& /*caster*/, Person* /*target*/) -> bool { NOT_BUILT_VALUE; }
}
