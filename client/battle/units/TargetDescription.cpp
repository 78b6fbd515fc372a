#include "client/battle/units/TargetDescription.h"

#include "base/Records.h"

namespace Trelvane::Client
{
TargetDescription::TargetDescription(const Client::Person& /*attacker*/, Client::Person& /*target*/, float /*distance*/, bool /*isRange*/) { NOT_BUILT; }

TargetDescription::TargetDescription(Client::Person& /*target*/, bool /*allow*/) { NOT_BUILT; }

auto TargetDescription::UpdateTargetDescription(const Client::Person& /*attacker*/, float /*distance*/, bool /*range*/) -> void { NOT_BUILT; }

auto TargetDescription::Allows(EAttackType /*kind*/) const -> bool { NOT_BUILT_VALUE; }

auto TargetDescription::ToString() const -> std::string { NOT_BUILT_VALUE; }
}
