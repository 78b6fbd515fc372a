/*
 * Gives a unit the strengths and the prices of its armour material. Each AddToPerson runs
 * BuffSelf's version first, then hangs a handler on one of the target's events raised before
 * damage, and some change an attribute too. The handlers write into the CalcResult2 they are
 * handed, so the rest of that hit's calculation works with the altered numbers.
 */
#include "client/battle/buffs/kinds/ArmorBuffs.h"

#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float MetalFactor = 1.3f, PlasticFactor = 1.2f, MetalPlasticFactor = 2;
        constexpr float CrystalShare = 0.03f, CrystalCritFactor = 1.5f;
        constexpr float SpikesWeight = 1.5f, SpikesShare = 0.2f;
    }

    void ArmorBuffMetall::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        SetCoef(target.CombatProfile, target.CombatProfile->Common.RegenShields, MetalFactor);
        Hear(target.OnPreEnergyDamageDefender,
             [](CalcResult2& hit)
             {
                 int& damage = hit.Attacker->EnergyDamageToShield;
                 // The drain is a whole number, so the product is rounded, not cut off: 800
                 // becomes 1040.
                 damage = ToIntHalfAway(static_cast<float>(damage) * MetalFactor);
             });
    }

    void ArmorBuffPlastik::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        auto& common = target.CombatProfile->Common;
        for (auto* attribute : {&common.Initiative, &common.Movement, &common.Stamina})
            AddCoef(target.CombatProfile, *attribute, PlasticFactor - 1); // beside what broken legs take away
        Hear(target.OnPreDamageSelf, [](CalcResult2& hit) { hit.Attacker->DamageFinal *= PlasticFactor; });
    }

    void ArmorBuffCristall::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        // Counted once, when the buff is laid: a total of 1000 gives 30 points. The handler takes
        // a copy of the number, so durability lost later does not thin the protection.
        Armor = Caster->CombatProfile->Common.TotalDurability.GetValue() * CrystalShare;
        Hear(target.OnPreDamageSelf,
             [armor = Armor](CalcResult2& hit)
             {
                 auto& attacker = *hit.Attacker;
                 // The factor comes before the deduction. With 30 points of armour a blow of 100
                 // leaves 70, and a critical one 150 - 30 = 120.
                 attacker.DamageFinal = attacker.DamageFinal * (attacker.IsCrit ? CrystalCritFactor : 1) - armor;
             });
    }

    void ArmorMetallPlastik::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        SetCoef(target.CombatProfile, target.CombatProfile->Common.Regen, MetalPlasticFactor);
        Hear(target.OnPreEnergyDamageDefender,
             [](CalcResult2& hit) { hit.Attacker->PercentEnergyDamage *= MetalPlasticFactor; });
    }

    void ArmorBuffMetallCristal::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        SetCoef(target.CombatProfile, target.CombatProfile->Common.TotalWeight, SpikesWeight);
        Hear(target.OnPreDamageSelf,
             [&target](CalcResult2& hit)
             {
                 // Only melee returns anything, and only when there is a person to return it to.
                 // The share is taken from DamageFinal as it stands when this handler runs: 50
                 // gives back 10.
                 if (hit.AttackType == EAttackType::Melee && hit.Attacker->Player)
                     CombatLogic2::DirectDamage(*hit.Attacker->Player, &target,
                                                hit.Attacker->DamageFinal * SpikesShare);
             });
    }

    void ArmorCristallPlastik::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        Hear(target.OnPreDamageSelf,
             [&target](CalcResult2& hit)
             {
                 // Chosen anew at each hit, by Coef and not by the value of the part. Among equals
                 // the first wins: 0.4, 0.9, 0.9 picks the second part.
                 hit.ArmorPart =
                     std::ranges::max(target.CombatProfile->Common.ArmorParts(), {}, &Atribute::Coef)->PartName;
             });
    }
}
