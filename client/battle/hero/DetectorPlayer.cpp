#include "client/battle/hero/DetectorPlayer.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(DetectorPlayer)

auto DetectorPlayer::SetMainTarget(Person* /*target*/, bool /*resetMainTarget*/) -> void { NOT_BUILT; }

auto DetectorPlayer::ClearTargets() -> void { NOT_BUILT; }

auto DetectorPlayer::IsTargetNotActive(const Person* /*target*/) -> bool { NOT_BUILT_VALUE; }

auto DetectorPlayer::FindTarget() -> void { NOT_BUILT; }

auto DetectorPlayer::EnemyEnterInView() -> void { NOT_BUILT; }

auto DetectorPlayer::EnemyFirstEnterInView(Person& /*target*/) -> void { NOT_BUILT; }

auto DetectorPlayer::ShowTargets() -> void { NOT_BUILT; }

auto DetectorPlayer::ShowMainTarget() -> void { NOT_BUILT; }

auto DetectorPlayer::AutoRun() -> void { NOT_BUILT; }

auto DetectorPlayer::StopAutoRun() -> void { NOT_BUILT; }

auto DetectorPlayer::GetRunTarget() -> Transform* { NOT_BUILT_VALUE; }

auto DetectorPlayer::MoveToTargetInAutoRadius(const Person* /*target*/, float /*maxRadius*/, EMoveState /*type*/) -> void { NOT_BUILT; }

auto DetectorPlayer::MoveToTargetInAutoRadius(Vector3 /*target*/, float /*maxRadius*/, float /*nearRadius*/, EMoveState /*type*/) -> void { NOT_BUILT; }

auto DetectorPlayer::AutoRunToTrigger(Vector3 /*pos*/, float /*radius*/) -> bool { NOT_BUILT_VALUE; }

auto DetectorPlayer::TryGoPeek(float /*radius*/) -> bool { NOT_BUILT_VALUE; }

auto DetectorPlayer::TryGoHeal() -> bool { NOT_BUILT_VALUE; }

auto DetectorPlayer::GetAutoTargetRadius() const -> float { NOT_BUILT_VALUE; }

auto DetectorPlayer::GetOutOfEnemyMeleeRange() const -> float { NOT_BUILT_VALUE; }

auto DetectorPlayer::GetMeleeAttackDistance() const -> float { NOT_BUILT_VALUE; }

auto DetectorPlayer::Pendelj() -> bool { NOT_BUILT_VALUE; }

auto DetectorPlayer::OnPendelj() -> void { NOT_BUILT; }

auto DetectorPlayer::OnWake() -> void { NOT_BUILT; }

auto DetectorPlayer::OnFrame() -> void { NOT_BUILT; }

auto DetectorPlayer::Steer() -> bool { NOT_BUILT_VALUE; }

auto DetectorPlayer::SteerRun() -> bool { NOT_BUILT_VALUE; }

auto DetectorPlayer::SteerNearTarget() -> void { NOT_BUILT; }

auto DetectorPlayer::RunAfterCountdown() -> Routine { NOT_BUILT; co_return; }
}
