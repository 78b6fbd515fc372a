#include "client/battle/turrets/StBase.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(StBase)

auto StBase::Init(Person& /*player*/, Client::WeaponParameters& /*wp*/, int /*fireOutIndex*/, EHand /*hand*/) -> void { NOT_BUILT; }

auto StBase::Init() -> void { NOT_BUILT; }

auto StBase::ShotDown() -> void { NOT_BUILT; }

auto StBase::ForceReload() -> void { NOT_BUILT; }

auto StBase::ReloadingWeapon() -> void { NOT_BUILT; }

auto StBase::Damage(Person* /*shoted*/, BulletTargetV2& /*bullet*/, Vector3 /*attackPoint*/, float /*damagecoef*/) -> Ref<CalcResult2> { NOT_BUILT_VALUE; }

auto StBase::MortirShot(Person& /*target*/) -> void { NOT_BUILT; }

auto StBase::ShootReadyCheck(bool /*rotate*/) -> bool { NOT_BUILT_VALUE; }

auto StBase::CheckTimeBetweenShoots() -> void { NOT_BUILT; }

auto StBase::CurShot(bool /*animate*/, Person* /*target*/) -> BulletTargetV2* { NOT_BUILT_VALUE; }

auto StBase::CreateBullet(Person* /*target*/) -> BulletTargetV2* { NOT_BUILT_VALUE; }

auto StBase::DirectShot(int /*targets*/) -> void { NOT_BUILT; }

auto StBase::BulletShift(Transform& /*bullet*/, Vector3 /*from*/, Vector3 /*to*/, float /*attackRange*/) const -> Vector3 { NOT_BUILT_VALUE; }

auto StBase::GetMainTarget() const -> Person* { NOT_BUILT_VALUE; }

auto StBase::GetTargetInView() const -> Person* { NOT_BUILT_VALUE; }

auto StBase::RotateWeapon(Vector3 /*target*/) -> void { NOT_BUILT; }

auto StBase::RotateWeaponForce(Vector3 /*target*/) -> void { NOT_BUILT; }

auto StBase::GetHand() const -> Hand& { throw std::logic_error("NOT_BUILT"); }

auto StBase::IsArmed() const -> bool { NOT_BUILT_VALUE; }

auto StBase::IsInUse() const -> bool { NOT_BUILT_VALUE; }

auto StBase::AttackRange() const -> float { NOT_BUILT_VALUE; }

auto StBase::Accuracy() const -> float { NOT_BUILT_VALUE; }

auto StBase::Holder() const -> int { NOT_BUILT_VALUE; }

auto StBase::TimeBetweenShots() const -> float { NOT_BUILT_VALUE; }

auto StBase::GetVelocity() const -> float { NOT_BUILT_VALUE; }

auto StBase::GetRicoshetParts() const -> int { NOT_BUILT_VALUE; }

auto StBase::CountShot() -> void { NOT_BUILT; }

auto StBase::Launch(Object* /*parent*/, Person* /*target*/) -> BulletTargetV2* { NOT_BUILT_VALUE; }

auto StBase::Reloading() -> bool { NOT_BUILT_VALUE; }

auto StBase::StuffReload() -> bool { NOT_BUILT_VALUE; }
}
