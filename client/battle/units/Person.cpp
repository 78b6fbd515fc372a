#include "client/battle/units/Person.h"

#include "base/Records.h"
#include "platform/animation/Animator.h"
#include "client/battle/units/HeroHealth.h"

namespace Trelvane::Client
{
RECORDS(Person)

auto Person::Init(EMob /*type*/, Ref<Common::CombatProfile> /*combat*/, EFraction /*fraction*/) -> void { NOT_BUILT; }

auto Person::InitCastProfile(Ref<Common::CombatProfile> /*profile*/, float /*healthCoef*/) -> void { NOT_BUILT; }

auto Person::InitCastProfile(Ref<Common::CombatProfile> /*profile*/, const CharacterEquipment& /*equipment*/) -> void { NOT_BUILT; }

auto Person::InitCastProfile(const UpdateProfile& /*update*/) -> void { NOT_BUILT; }

auto Person::SetCombatProfile(Ref<Common::CombatProfile> /*profile*/) -> void { NOT_BUILT; }

auto Person::InitAnimator() -> void { NOT_BUILT; }

auto Person::InitAnimator(Ref<CombatAnimation> /*animation*/) -> void { NOT_BUILT; }

auto Person::InitSize() -> void { NOT_BUILT; }

auto Person::SetActiveComponents(bool /*enable*/) -> void { NOT_BUILT; }

auto Person::SetState(EPersonState /*state*/) -> void { NOT_BUILT; }

auto Person::SetStateForce(EPersonState /*state*/) -> void { NOT_BUILT; }

auto Person::SetFraction(EFraction /*newFraction*/) -> void { NOT_BUILT; }

auto Person::Mob() const -> EnemyProfile* { NOT_BUILT_VALUE; }

auto Person::GetCollider() const -> Collider* { NOT_BUILT_VALUE; }

auto Person::CP() const -> int { NOT_BUILT_VALUE; }

auto Person::GetAttackDistance() const -> float { NOT_BUILT_VALUE; }

auto Person::IsRanged() const -> bool { NOT_BUILT_VALUE; }

auto Person::DebugString() const -> std::string { NOT_BUILT_VALUE; }

auto Person::Equip(const CharacterEquipment& /*equipment*/) -> void { NOT_BUILT; }

auto Person::EquipArmor(const Ref<BaseArmor>& /*armor*/) -> void { NOT_BUILT; }

auto Person::EquipWeapon(const Ref<BaseWeapon>& /*weapon*/, EHand /*hand*/) -> void { NOT_BUILT; }

auto Person::UnEquipWeapon(EHand /*hand*/) -> void { NOT_BUILT; }

auto Person::SetCurWeaponParams(EHand /*hand*/, WeaponParameters* /*parameters*/) -> void { NOT_BUILT; }

auto Person::GetWeaponParams() const -> std::vector<Link<WeaponParameters>> { NOT_BUILT_VALUE; }

auto Person::InitInstalledWeapon() -> void { NOT_BUILT; }

auto Person::InitInstalledWeaponSt(WeaponParameters& /*parameters*/, EHand /*hand*/) -> void { NOT_BUILT; }

auto Person::InitSt() -> void { NOT_BUILT; }

auto Person::ArmorRaretyEffectsSetUp(ERarety /*rarity*/) -> void { NOT_BUILT; }

auto Person::GetArmorRoot() const -> Object* { NOT_BUILT_VALUE; }

auto Person::GetWeapon(EHand /*hand*/) const -> WeaponParameters* { NOT_BUILT_VALUE; }

auto Person::GetBaseWeapon(EHand /*hand*/) const -> Ref<BaseWeapon> { NOT_BUILT_VALUE; }

auto Person::GetHand(EHand /*hand*/) const -> Hand& { throw std::logic_error("NOT_BUILT"); }

auto Person::GetStComponent(EHand /*hand*/) const -> StBase* { NOT_BUILT_VALUE; }

auto Person::IsMeleeActive() const -> bool { NOT_BUILT_VALUE; }

auto Person::ShowWeapons(bool /*show*/) -> void { NOT_BUILT; }

auto Person::OnOffEffectsEnable(bool /*on*/) -> void { NOT_BUILT; }

auto Person::OnOffEffectsEnableForce(bool /*on*/) -> void { NOT_BUILT; }

auto Person::UpdateCombat() -> void { NOT_BUILT; }

auto Person::SwitchToNoneType() -> void { NOT_BUILT; }

auto Person::Regen(float /*coef*/) -> void { NOT_BUILT; }

auto Person::MobRegen() -> void { NOT_BUILT; }

auto Person::GetEnergy(EEnergy /*type*/) const -> PersonEnergy& { throw std::logic_error("NOT_BUILT"); }

auto Person::TryCastSpell() -> bool { NOT_BUILT_VALUE; }

auto Person::TryCastSpell(const Spell& /*spell*/, Person* /*target*/) -> SpellCast* { NOT_BUILT_VALUE; }

auto Person::CastSpell(const Spell& /*spell*/, Person& /*target*/) -> SpellCast* { NOT_BUILT_VALUE; }

auto Person::GetSpellTarget(ESpellTarget /*priority*/, float /*distance*/) -> Person* { NOT_BUILT_VALUE; }

auto Person::GetAbilityTarget(ESpellTarget /*priority*/, float /*distance*/) -> Person* { NOT_BUILT_VALUE; }

auto Person::GetSpellDistance() const -> float { NOT_BUILT_VALUE; }

auto Person::GetDistance(const Component& /*other*/) const -> float { NOT_BUILT_VALUE; }

auto Person::GetDistance(Vector3 /*point*/) const -> float { NOT_BUILT_VALUE; }

auto Person::GetHealthCoef() const -> float { NOT_BUILT_VALUE; }

auto Person::GetHumanoidHealthAvgCoef() const -> float { NOT_BUILT_VALUE; }

auto Person::GetFullHealth() const -> float { NOT_BUILT_VALUE; }

auto Person::GetCurrentHealth() const -> float { NOT_BUILT_VALUE; }

auto Person::SetHealth(EArmorPart /*part*/, float /*hp*/) -> void { NOT_BUILT; }

auto Person::SetHealth(const HeroHealth& /*health*/) -> void { NOT_BUILT; }

auto Person::GetPartsHealth() const -> HeroHealth { NOT_BUILT_VALUE; }

auto Person::SetHealthCoef(float /*coef*/) -> void { NOT_BUILT; }

auto Person::SetProfileHealthProcent(int /*percent*/) -> void { NOT_BUILT; }

auto Person::AddHealthCoefOnePice(float /*coef*/) -> void { NOT_BUILT; }

auto Person::AddHealthToMostDamagedPart(float /*add*/, HitIconInfoE /*icon*/) -> void { NOT_BUILT; }

auto Person::ReCalcTotalDurability() -> void { NOT_BUILT; }

auto Person::ShieldFor(float /*seconds*/) -> void { NOT_BUILT; }

auto Person::Rescue() -> void { NOT_BUILT; }

auto Person::DamageVitality(float /*amount*/, HitIconInfoE /*icon*/) -> void { NOT_BUILT; }

auto Person::DamageEnergy(EEnergy /*type*/, float /*amount*/) -> void { NOT_BUILT; }

auto Person::DamageEnergy(PersonEnergy& /*energy*/, float /*amount*/, HitInfoTypeE /*hitType*/, HitIconInfoE /*icon*/) -> void { NOT_BUILT; }

auto Person::EnergyDamage(EAttackType /*attackType*/, EEnergy /*type*/, Vector3 /*from*/, int /*damageShields*/, float /*damageEnergy*/) -> int { NOT_BUILT_VALUE; }

auto Person::ShowShields(int /*size*/, EAttackType /*attackType*/, EEnergy /*type*/, Vector3 /*from*/) -> void { NOT_BUILT; }

auto Person::TryAvoidDeath() -> bool { NOT_BUILT_VALUE; }

auto Person::Death(Person* /*killer*/, bool /*energy*/) -> void { NOT_BUILT; }

auto Person::Death(PersonEnergy& /*energy*/) -> void { NOT_BUILT; }

auto Person::DeathRemove(bool /*energy*/) -> void { NOT_BUILT; }

auto Person::AnimateDeath(const Object* /*remains*/, const std::string& /*sound*/) -> void { NOT_BUILT; }

auto Person::AnimateDeathAndDestroy(Animator& /*animator*/, float /*size*/) -> void { NOT_BUILT; }

auto Person::EnablePerson(bool /*enable*/) -> void { NOT_BUILT; }

auto Person::Respawn(bool /*effect*/) -> void { NOT_BUILT; }

auto Person::CalcXp(const Person& /*killed*/) const -> int { NOT_BUILT_VALUE; }

auto Person::ShowXP(int /*xp*/) -> void { NOT_BUILT; }

auto Person::CalkAndShowXP(const Person& /*killed*/) -> int { NOT_BUILT_VALUE; }

auto Person::SetMovement(float /*rot*/) -> void { NOT_BUILT; }

auto Person::AutoGalop(float /*speed*/) -> void { NOT_BUILT; }

auto Person::StartGalop() -> void { NOT_BUILT; }

auto Person::StopGalop() -> void { NOT_BUILT; }

auto Person::InTransportGalop(bool /*on*/) -> void { NOT_BUILT; }

auto Person::HumanoidAnimation(EAttackType /*attackType*/) -> void { NOT_BUILT; }

auto Person::Jump(Vector3 /*to*/) -> void { NOT_BUILT; }

auto Person::Streif(Vector3 /*to*/) -> void { NOT_BUILT; }

auto Person::Teleport(Vector3 /*position*/) -> void { NOT_BUILT; }

auto Person::Stun(float /*seconds*/) -> void { NOT_BUILT; }

auto Person::ShowJetPack() -> void { NOT_BUILT; }

auto Person::BlockMove(bool /*block*/) -> void { NOT_BUILT; }

auto Person::DoImpact(Vector3 /*direction*/, float /*force*/) -> void { NOT_BUILT; }

auto Person::GetSide(Vector3 /*to*/) const -> EHitSideAnimation { NOT_BUILT_VALUE; }

auto Person::GetCenter() const -> Vector3 { NOT_BUILT_VALUE; }

auto Person::GetTopPoint() const -> Vector3 { NOT_BUILT_VALUE; }

auto Person::GetFireoutPos() const -> Vector3 { NOT_BUILT_VALUE; }

auto Person::GetRandomFierout() const -> Vector3 { NOT_BUILT_VALUE; }

auto Person::GetPositionNearPerson(Vector3 /*from*/, float /*size*/) const -> Vector3 { NOT_BUILT_VALUE; }

auto Person::GetPositionNearEnemy(Vector3 /*enemy*/) const -> Vector3 { NOT_BUILT_VALUE; }

auto Person::GetPositionNearEnemy(Vector3 /*enemy*/, float /*distance*/) const -> Vector3 { NOT_BUILT_VALUE; }

auto Person::IsUnderTerra(Vector3 /*point*/) -> bool { NOT_BUILT_VALUE; }

auto Person::IsUnderTerra() const -> bool { NOT_BUILT_VALUE; }

auto Person::IsInPodval() const -> bool { NOT_BUILT_VALUE; }

auto Person::IsInPodval(float /*radius*/) const -> bool { NOT_BUILT_VALUE; }

auto Person::Outline() -> void { NOT_BUILT; }

auto Person::OutlineHit() -> void { NOT_BUILT; }

auto Person::OutlineOff() -> void { NOT_BUILT; }

auto Person::OutlineOld() -> void { NOT_BUILT; }

auto Person::GetOutlineColor() const -> Color { NOT_BUILT_VALUE; }

auto Person::SetOutlineColor(Color /*color*/) -> void { NOT_BUILT; }

auto Person::SetMaterial(const Ref<Material>& /*material*/) -> void { NOT_BUILT; }

auto Person::ResetMaterial() -> void { NOT_BUILT; }

auto Person::SetIsShowHealth(EShowHealth /*mode*/) -> void { NOT_BUILT; }

auto Person::ShowHealth() -> void { NOT_BUILT; }

auto Person::ShowHealth(float /*hp*/) -> void { NOT_BUILT; }

auto Person::SetHealthViewerForTest(const EnemyHealthController& /*original*/) -> void { NOT_BUILT; }

auto Person::ShowLevel(int /*level*/) -> void { NOT_BUILT; }

auto Person::ShowName() -> void { NOT_BUILT; }

auto Person::ShowName(const std::string& /*name*/) -> void { NOT_BUILT; }

auto Person::ShowReplica(const std::string& /*text*/) -> void { NOT_BUILT; }

auto Person::ShowReplica(const std::string& /*text*/, Color /*color*/, float /*seconds*/) -> void { NOT_BUILT; }

auto Person::ShowReplica(EReplica /*group*/) -> void { NOT_BUILT; }

auto Person::ShowReplicaChance(EReplica /*group*/, float /*chance*/) -> void { NOT_BUILT; }

auto Person::ShowReplicaDebugForce(const std::string& /*text*/, bool /*log*/) -> void { NOT_BUILT; }

auto Person::GetAllowedAttackType() const -> EAttackType { NOT_BUILT_VALUE; }

auto Person::TargetInView(const Person& /*target*/, EAttackType /*kind*/) const -> bool { NOT_BUILT_VALUE; }

auto Person::TargetInView(const Transform* /*target*/, float /*angle*/, float /*radius*/) const -> bool { NOT_BUILT_VALUE; }

auto Person::TargetInView(const Transform& /*target*/, float /*angle*/) const -> bool { NOT_BUILT_VALUE; }

auto Person::TargetInMeleeArea(const Person& /*target*/) const -> bool { NOT_BUILT_VALUE; }

auto Person::ForceAttak(Person& /*npc*/) -> void { NOT_BUILT; }

auto Person::AddTargetsToGroup(Person& /*attacker*/) -> void { NOT_BUILT; }

auto Person::BoundedPersons() -> const std::vector<Link<Person>>& { throw std::logic_error("NOT_BUILT"); }

auto Person::BoundedPersonsAll() const -> std::vector<Link<Person>> { NOT_BUILT_VALUE; }

auto Person::UnderSiege() const -> bool { NOT_BUILT_VALUE; }

auto Person::GetEnemyHardness(const Person& /*enemy*/) const -> EEnemyHard { NOT_BUILT_VALUE; }

auto Person::IsDistancePriority(const Person& /*prior*/, const Person& /*over*/) -> bool { NOT_BUILT_VALUE; }

auto Person::FindBuff(EBuff /*type*/) const -> PersonBuff* { NOT_BUILT_VALUE; }

auto Person::AddBuff(const Ref<PersonBuff>& /*buff*/, Person* /*caster*/, const std::function<void()>& /*actionToEffects*/) -> void { NOT_BUILT; }

auto Person::TryImmuneBuff(const PersonBuff& /*buff*/) -> bool { NOT_BUILT_VALUE; }

auto Person::RemoveBuff(EBuff /*type*/) -> void { NOT_BUILT; }

auto Person::RemoveBuff(int /*index*/) -> void { NOT_BUILT; }

auto Person::RemoveBuff(const IBuff& /*buff*/) -> void { NOT_BUILT; }

auto Person::RemoveAllBuffs() -> void { NOT_BUILT; }

auto Person::RemoveOldBuffs() -> void { NOT_BUILT; }

auto Person::GetImmunCount() const -> int { NOT_BUILT_VALUE; }

auto Person::OnWake() -> void { NOT_BUILT; }

auto Person::OnEnable() -> void { NOT_BUILT; }

auto Person::OnStart() -> void { NOT_BUILT; }

auto Person::OnFrame() -> void { NOT_BUILT; }

auto Person::OnDisable() -> void { NOT_BUILT; }

auto Person::OnDestroy() -> void { NOT_BUILT; }

auto Person::TakeProfile(Ref<Common::CombatProfile> /*profile*/) -> void { NOT_BUILT; }

auto Person::WatchArmorParts() -> void { NOT_BUILT; }

auto Person::DressArmor(Ref<BaseArmor> /*armor*/, Link<Object> /*original*/) -> Routine { NOT_BUILT; co_return; }

auto Person::AddWeapon(const Object& /*original*/, Object* /*hand*/, Link<Object>& /*slot*/) -> Object* { NOT_BUILT_VALUE; }

auto Person::Tick() -> void { NOT_BUILT; }

auto Person::SendRaycastToTerra() -> void { NOT_BUILT; }

auto Person::EnergoState() -> void { NOT_BUILT; }

auto Person::UpdatePlayerEnergies() -> void { NOT_BUILT; }

auto Person::ChangeVitality() -> void { NOT_BUILT; }

auto Person::InitSpellsMobs() -> void { NOT_BUILT; }

auto Person::SwitchCrawling(bool /*on*/) -> void { NOT_BUILT; }

auto Person::RemoveBuffs(const std::function<bool(const PersonBuff&)>& /*test*/) -> void { NOT_BUILT; }
}
