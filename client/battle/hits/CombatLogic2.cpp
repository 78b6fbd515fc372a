#include "client/battle/hits/CombatLogic2.h"

#include "base/Records.h"

namespace Trelvane::Client
{
auto CombatLogic2::Damage(Person& /*attacker*/, Person* /*target*/, EHand /*hand*/, EAttackType /*attackType*/, int /*splashId*/, int /*targetNumber*/, float /*damageCoef*/) -> Result { NOT_BUILT_VALUE; }

auto CombatLogic2::InitDamage(Person& /*attacker*/, Person& /*target*/, EAttackType /*attackType*/, EHand /*hand*/, int /*splashId*/) -> Result { NOT_BUILT_VALUE; }

auto CombatLogic2::RangeDamage(Person& /*attacker*/, EHand /*hand*/, Vector3 /*attackPoint*/, EAttackType /*attackType*/, float /*radius*/, Person* /*firstTarget*/, float /*damageCoef*/) -> Result { NOT_BUILT_VALUE; }

auto CombatLogic2::MagicDamage(Person& /*attacker*/, EHand /*hand*/, float /*radius*/, int /*countTargets*/, const std::function<void(CalcResult2&)>& /*onDamage*/) -> void { NOT_BUILT; }

auto CombatLogic2::ConeAoeDamage(Person& /*attacker*/, EHand /*hand*/, Vector3 /*point*/, EAttackType /*attackType*/, float /*radius*/, float /*angl*/, float /*damage*/, bool /*checkViev*/) -> void { NOT_BUILT; }

auto CombatLogic2::AoeDirectDamage(Person& /*attacker*/, EParamType /*atackerAtr*/, EParamType /*targetAtr*/, Vector3 /*point*/, float /*radius*/, float /*angl*/, float /*damage*/, bool /*checkViev*/) -> void { NOT_BUILT; }

auto CombatLogic2::SpasBrosok(const IAttribute& /*attackerAtr*/, const IAttribute& /*targetAtr*/) -> bool { NOT_BUILT_VALUE; }

auto CombatLogic2::Formula2(CalcResult2& /*result*/, EArmorPart /*armorPartName*/) -> CalcResult2& { throw std::logic_error("NOT_BUILT"); }

auto CombatLogic2::Popravka2(CalcResult2& /*result*/) -> CalcResult2& { throw std::logic_error("NOT_BUILT"); }

auto CombatLogic2::GetHitSide(const Person& /*attackPlayer*/, const Person& /*protectPlayer*/) -> EHitSideAnimation { NOT_BUILT_VALUE; }

auto CombatLogic2::GetHitSide(Vector3 /*target*/, Vector3 /*player*/, Vector3 /*forward*/) -> EHitSideAnimation { NOT_BUILT_VALUE; }

auto CombatLogic2::ArmorPartForDamage(const Person& /*attackPlayer*/, const Person& /*protectPlayer*/, CalcResult2& /*result*/) -> ArmorPartCombat* { NOT_BUILT_VALUE; }

auto CombatLogic2::RealizeAndOutputResults(const Result& /*result*/) -> void { NOT_BUILT; }

auto CombatLogic2::OutputResults(const Result& /*result*/) -> void { NOT_BUILT; }

auto CombatLogic2::InitDamage(PlayerInCalc& /*defender*/, PlayerInCalc& /*attacker*/, CalcResult2& /*result*/) -> void { NOT_BUILT; }

auto CombatLogic2::InitDamageMeleeSplash(PlayerInCalc& /*defender*/, PlayerInCalc& /*attacker*/, CalcResult2& /*result*/) -> void { NOT_BUILT; }

auto CombatLogic2::EnergyDamage(CalcResult2& /*result*/, PlayerInCalc& /*defender*/, PlayerInCalc& /*attacker*/) -> void { NOT_BUILT; }

auto CombatLogic2::GetPercentEnergyDamage(const PlayerInCalc& /*side*/, EAttackType /*attackType*/) -> float { NOT_BUILT_VALUE; }

auto CombatLogic2::Recover(PlayerInCalc& /*recover*/, PlayerInCalc& /*from*/, const std::string& /*info*/, HitIconInfoE /*icon*/) -> void { NOT_BUILT; }

auto CombatLogic2::AddFury(PlayerInCalc& /*attacker*/) -> void { NOT_BUILT; }

auto CombatLogic2::AddMorale(PlayerInCalc& /*defender*/, const PlayerInCalc& /*attacker*/) -> void { NOT_BUILT; }

auto CombatLogic2::DirectDamage(Person& /*defender*/, Person* /*damager*/, float /*damage*/, HitIconInfoE /*icon*/) -> std::string { NOT_BUILT_VALUE; }

auto CombatLogic2::DirectDamage(Person& /*defender*/, Person* /*damager*/, float /*damage*/, EArmorPart /*armorPart*/, HitIconInfoE /*icon*/) -> std::string { NOT_BUILT_VALUE; }

auto CombatLogic2::DirectDamage(Person& /*defender*/, Person* /*damager*/, float /*damage*/, ArmorPartCombat* /*part*/, HitIconInfoE /*icon*/) -> std::string { NOT_BUILT_VALUE; }

auto CombatLogic2::ShowHitInfo(Person& /*defender*/, const Person& /*attacker*/, const std::string& /*damage*/, HitIconInfoE /*icon*/) -> void { NOT_BUILT; }

auto CombatLogic2::ShowHitInfo(Person& /*defender*/, const Person& /*attacker*/, const std::string& /*damage*/, HitInfoTypeE /*type*/, HitIconInfoE /*icon*/) -> void { NOT_BUILT; }

auto CombatLogic2::ShowHitInfoEvasion(Person& /*defender*/, std::string_view /*ico*/) -> void { NOT_BUILT; }
}
