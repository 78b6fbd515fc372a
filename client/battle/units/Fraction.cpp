#include "client/battle/units/Fraction.h"

#include "base/Records.h"
#include "client/battle/units/PersonList.h"

namespace Trelvane::Client
{
auto Fraction::SetAlly(EFraction /*to*/, bool /*ally*/) -> bool { NOT_BUILT_VALUE; }

auto Fraction::ToString() const -> std::string { NOT_BUILT_VALUE; }

auto FractionExt::GetFraction(const Person& /*person*/) -> Fraction& { throw std::logic_error("NOT_BUILT"); }

auto FractionExt::GetFraction(EFraction id) -> Fraction& { return PersonList::I().GetFraction(id); }

auto FractionExt::IsFriendOf(const Person& /*person*/, const Person& /*other*/) -> bool { NOT_BUILT_VALUE; }
}
