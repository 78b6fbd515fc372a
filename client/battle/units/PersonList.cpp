#include "client/battle/units/PersonList.h"

#include "base/Records.h"

namespace Trelvane::Client
{
auto PersonList::I() -> PersonList& { static PersonList instance; return instance; }

auto PersonList::Add(Person* /*person*/) -> void { NOT_BUILT; }

auto PersonList::Remove(Person& /*person*/) -> void { NOT_BUILT; }

auto PersonList::Clear() -> void { NOT_BUILT; }

auto PersonList::InitFractions() -> void { for (const auto id : ValuesOf<EFraction>()) Fractions.push_back({id, {}, std::vector<bool>(ValuesOf<EFraction>().size())}); }

auto PersonList::Simuls() -> Persons { NOT_BUILT_VALUE; }

auto PersonList::GetEnemies(EFraction /*fraction*/) -> Persons { NOT_BUILT_VALUE; }

auto PersonList::GetEnemies(const Person& /*person*/) -> Persons { NOT_BUILT_VALUE; }

auto PersonList::GetEnemies(const Person& /*person*/, float /*radius*/) -> Persons { NOT_BUILT_VALUE; }

auto PersonList::GetEnemies(const Person& /*person*/, Vector3 /*point*/, float /*radius*/) -> Persons { NOT_BUILT_VALUE; }

auto PersonList::GetAllies(const Person& /*person*/) -> Persons { NOT_BUILT_VALUE; }

auto PersonList::GetAllies(const Person& /*person*/, Vector3 /*point*/, float /*radius*/) -> Persons { NOT_BUILT_VALUE; }

auto PersonList::GetAllExceptBuildyngs(Vector3 /*point*/, float /*radius*/) -> Persons { NOT_BUILT_VALUE; }

auto PersonList::GetNearestEnemy(Vector3 /*point*/, EFraction /*ofFraction*/, bool /*buildings*/) -> Person* { NOT_BUILT_VALUE; }

auto PersonList::GetEnemyInRange(Vector3 /*point*/, EFraction /*ofFraction*/, float /*range*/) -> Person* { NOT_BUILT_VALUE; }

auto PersonList::MobsGoHome(float /*time*/, bool /*all*/) -> void { NOT_BUILT; }

auto PersonList::MobsGoHome(const Persons& /*mobs*/, float /*time*/, bool /*all*/) -> void { NOT_BUILT; }

auto PersonList::MobsGoHomeShield() -> void { NOT_BUILT; }

auto PersonList::RemoveNulls() -> void { NOT_BUILT; }

auto PersonList::FractionsString() const -> std::string { NOT_BUILT_VALUE; }

auto PersonList::DebugStringPersons() const -> std::string { NOT_BUILT_VALUE; }
}
