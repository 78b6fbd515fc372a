#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Every stat of a fighter, a hero or an item.
    ENUM(EParamType, int, None, CommonXp, CombatPotential, Destiny, Foresight, Endurance, CharPower = 10, CharSpeed,
         CharIntellect, CharEndurance, CharDexterity, CharWisdom, Mind = 50, Body, MindImmunity, MindInitiative,
         MindStamina, BodyMovement, BodyCharge, BodyVision, StavkaWeakness, StavkaCritical, StavkaExtension,
         StavkaDodge, StavkaReversal, StavkaRefill, TotalDurability = 100, Durability, ChestHp, BackHp, RightArmHp,
         LeftArmHp, RightLegHp, LeftLegHp, DurabilityDPS, MeleeDefence = 150, RangeDefence, MagicDefence, MeleeArmor,
         RangeArmor, MagicArmor, FuryEnergy, MoraleEnergy, VitalityEnergy, FireShield, IceShield, ElectricityShield,
         KineticEvasion, AbilityEvasion, DeathEvasion, TotalAnomaly, TotalWeight, Color, ArmorType, ArmorStructure,
         ActiveTriggers, ActiveModules, ActiveComplects, ActiveAttributes, CommonAutonomy, CommonAcceleration,
         CommonRotationSpeed, CommonRegen, CommonRegenEnergy, CommonRegenShields, MeleeAttack = 200, RangeAttack,
         MagicAttack, RangeMagicAttack, AttackAngle, EnergyDamage, MeleeDamage, MeleeCriticalDamage, MeleeMaxTargets,
         MeleeEnergyDamage, MeleeAttackSpeed, MeleeAttackArea, MeleeAttackDistance, SpecialAttack, RangeDamage = 250,
         RangeCriticalDamage, RangeEnergyDamage, RangeDamageRadius, RangeAttackSpeed, RangeHolder, RangeAttackRange,
         RangeAccuracy, RangeShotsInLine, RangeReloading, RangePereskok, RangeRicoshet, RangeBulletVelocity,
         Rarity = 500, BaseDamage, CriticalDamage, Sharpening, MagicDamage, BodyImprovements, MindWillpower,
         Adaptability, Anomality, EquipmentEnergy, Weight, CommonArmor, Charger, OverallTriggers, OverallModules,
         OverallUpgrades, CriticalMod, Casing, Modules, Prok, Complect, AbilityTimer, MeleeDPS, RangeDPS, DamageBonus,
         ArmorBonus, StavkaWeaknessChance = 700, StavkaCriticalChance, StavkaExtensionChance, StavkaDodgeChance,
         StavkaReversalChance, StavkaRefillChance, ArmorProk, ArmorRarity, ArmorSharpening, BossHearts = 750,
         CyberCubes, SoulsShards, ArmorPart, SpellForce, BonusXP)

    // What a stat belongs to.
    ENUM(EParamGroup, int, Style, Fisic, Navik, Pervichka, Time, Evasion, Energy)
}
