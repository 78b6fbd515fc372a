#include "client/battle/hits/animation/CombatHumanoidAnimation.h"

#include "base/Records.h"

namespace Trelvane::Client
{
CombatHumanoidAnimation::CombatHumanoidAnimation(Client::Person& person) : CombatAnimation(person) { NOT_BUILT; }

auto CombatHumanoidAnimation::SetMove(bool /*move*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::Move(float /*speed*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::DoNotMove() -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::SetMoveTypeBattle(EMoveTypeAnimation /*moveType*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::GetMoveTypeBattle() const -> EMoveTypeAnimation { NOT_BUILT_VALUE; }

auto CombatHumanoidAnimation::GetBattleAnimation() const -> EBattleAnimation { NOT_BUILT_VALUE; }

auto CombatHumanoidAnimation::SetBattleType(EBattleAnimation /*animation*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::TrySetBattleType(EBattleAnimation /*animation*/) -> bool { NOT_BUILT_VALUE; }

auto CombatHumanoidAnimation::AnAttackMelee(EHand /*hand*/, bool /*manyTargets*/, bool /*dynamic*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::AnAttackRangedMagic(EHand /*hand*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::AnAttackRanged() -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::AnAttackMagic(EHand /*hand*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::AnAbility(EHand /*hand*/, ESpecialAnimation /*animType*/, float /*time*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::SetMagicShoot(int /*type*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::SetAnimSpeed(float /*coef*/) -> float { NOT_BUILT_VALUE; }

auto CombatHumanoidAnimation::EmitTrail(const WeaponParameters& /*weapon*/, float /*seconds*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::AnBlock() -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::AnEvasion() -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::AnReload() -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::AnDamage(EHitSideAnimation /*side*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::Evasion() -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::Block() -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::AnAimDirection() const -> int { NOT_BUILT_VALUE; }

auto CombatHumanoidAnimation::SetAimDirection(int /*direction*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::AnRobotDeath() -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::AnJump(bool /*jump*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::AnJump(EHitSideAnimation /*side*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::AnStreif(EHitSideAnimation /*side*/) -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::SetIdle() -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::StartGalop() -> void { NOT_BUILT; }

auto CombatHumanoidAnimation::IsBusy() const -> bool { NOT_BUILT_VALUE; }

auto CombatHumanoidAnimation::WeaponOrComplain(EHand /*hand*/) const -> WeaponParameters* { NOT_BUILT_VALUE; }
}
