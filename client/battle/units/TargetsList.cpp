#include "client/battle/units/TargetsList.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(TargetsList)

auto TargetsList::MainTarget() -> TargetDescription* { NOT_BUILT_VALUE; }

auto TargetsList::MainPerson() const -> Person* { NOT_BUILT_VALUE; }

auto TargetsList::Contains(const Person& /*person*/) const -> bool { NOT_BUILT_VALUE; }

auto TargetsList::AddTarget(const Person& /*me*/, Person* /*target*/) -> bool { NOT_BUILT_VALUE; }

auto TargetsList::Append(const TargetDescription& /*target*/, bool /*isMain*/) -> void { NOT_BUILT; }

auto TargetsList::SetMainTarget(const Person& /*attacker*/, Person& /*target*/, float /*distance*/, bool /*isRange*/) -> void { NOT_BUILT; }

auto TargetsList::SetMainTarget(const Person& /*attacker*/, Person* /*target*/) -> void { NOT_BUILT; }

auto TargetsList::MoveMainTargetTo0() -> void { NOT_BUILT; }

auto TargetsList::SetPriorityMainTarget(std::span<const EPersonTarget> /*priority*/) -> void { NOT_BUILT; }

auto TargetsList::Remove(const Person& /*person*/) -> void { NOT_BUILT; }

auto TargetsList::Clear() -> void { NOT_BUILT; }

auto TargetsList::GetAttackType(std::span<const Link<WeaponParameters>> /*parameters*/) const -> EAttackType { NOT_BUILT_VALUE; }

auto TargetsList::GetTargetsByAttackType(EAttackType /*kind*/) -> std::vector<Link<Person>> { NOT_BUILT_VALUE; }

auto TargetsList::GetTargetByAttackType(EAttackType /*kind*/) -> Person* { NOT_BUILT_VALUE; }

auto TargetsList::ToString() const -> std::string { NOT_BUILT_VALUE; }

auto TargetsList::IndexOf(const Person* /*person*/) const -> int { NOT_BUILT_VALUE; }

auto TargetsList::RemoveMissing() -> void { NOT_BUILT; }
}
