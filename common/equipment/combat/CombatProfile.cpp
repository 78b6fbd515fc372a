/*
 * Handles the parts of a fighter's profile that change during battle, along with lookups of attack
 * range and attack speed. DistributeHp turns total durability into hit points per armour part and,
 * through BindLimb, hangs handlers on arms and legs. When such a part breaks or mends, its handler
 * shifts the coefficients of attack speed, accuracy or movement by equal and opposite amounts, so
 * the base values stay untouched. Module damage takes another path: it is written to the worn item
 * and the hero's whole profile is calculated again.
 */
#include "common/equipment/combat/CombatProfile.h"

#include <fmt/format.h>

#include "common/equipment/ArmorPart.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/heroes/Character.h"
#include "common/util/CLog.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        // What a broken limb costs.
        constexpr float AttakSpeedProcent = 0.45f;
        // Taken from a coefficient, not from the value: one broken arm lowers that hand's accuracy
        // coefficient by 0.45.
        constexpr float AccuracyProcent = 0.45f;
        constexpr float SpeedProcent = 0.3f;
    }

    ProfileHero& ProfileHero::operator=(Character* hero)
    {
        hero_ = hero;
        // With no hero the weak pointer is empty and counts as expired, so Get() returns nullptr
        // just as it does after the hero is gone.
        life_ = hero ? hero->Life() : std::weak_ptr<const void>();
        return *this;
    }

    float CombatProfile::GetAttackDistanceRange() const
    {
        return std::max(RightHand.RangeAttackRange.GetValue(), LeftHand.RangeAttackRange.GetValue());
    }

    float CombatProfile::GetAttackDistance(EAttackType type) const
    {
        switch (type)
        {
        case EAttackType::Melee: return Attack.AttackDistance.GetValue();
        case EAttackType::Ranged:
        case EAttackType::Magic: return GetAttackDistanceRange();
        default: return 12;
        }
    }

    float CombatProfile::GetAttackDistance() const
    {
        return GetAttackDistance(IsRanged() ? EAttackType::Ranged : EAttackType::Melee);
    }

    // Melee has one speed for the whole fighter, while ranged and magic attacks have one per hand.
    // The result is a time between attacks, so a larger number means slower.
    float CombatProfile::GetAttackSpeed(const Hand& hand, EAttackType type) const
    {
        switch (type)
        {
        case EAttackType::Melee: return Attack.AttackSpeed.GetValue();
        case EAttackType::Ranged:
        case EAttackType::Magic: return hand.RangeAttackSpeed.GetValue();
        default: CLog::Error(fmt::format("GetAttackSpeed: {0} {1}", NameOf(hand.HandType), NameOf(type))); return 1;
        }
    }

    void CombatProfile::DistributeHp(EPersonRace race)
    {
        Common.DefaultEnergies();
        if (race != EPersonRace::Humanoid)
        {
            Common.SetArmorParts({EArmorPart::Chest});
            Common.Chest.V = Common.TotalDurability.V;
            // Drops a handler left from an earlier distribution, since the chest has no limb
            // penalty.
            Common.Chest.OnInnerDamage = nullptr;
            return;
        }
        Common.SetArmorParts({EArmorPart::Chest, EArmorPart::Back, EArmorPart::LeftHand, EArmorPart::RightHand,
                              EArmorPart::LeftLeg, EArmorPart::RightLeg});
        for (auto* part : Common.ArmorParts())
        {
            part->V = Common.TotalDurability.V * EnumsExtensions::GetArmorPartCoef(part->PartName);
            BindLimb(*part);
        }
    }

    // The lambdas hold this profile's address, so they must not be called once the profile is
    // gone.
    void CombatProfile::BindLimb(ArmorPartCombat& part)
    {
        switch (part.PartName)
        {
        case EArmorPart::LeftHand:
        case EArmorPart::RightHand: part.OnInnerDamage = [this](ArmorPartCombat& arm) { DamageArm(arm); }; break;
        case EArmorPart::LeftLeg:
        case EArmorPart::RightLeg: part.OnInnerDamage = [this](ArmorPartCombat& leg) { DamageLeg(leg); }; break;
        default: part.OnInnerDamage = nullptr;
        }
    }

    void CombatProfile::DamageArm(ArmorPartCombat& part)
    {
        // Breaking adds 0.45 and mending takes the same 0.45 away, so the calls must come in
        // pairs. Two broken arms add 0.9 to the shared attack speed, but each spoils the accuracy
        // of its own hand.
        const float slower = part.IsDamaged ? AttakSpeedProcent : -AttakSpeedProcent;
        Attack.AttackSpeed.Coef += slower;
        auto& hand = part.PartName == EArmorPart::LeftHand ? LeftHand : RightHand;
        hand.RangeAccuracy.Coef -= part.IsDamaged ? AccuracyProcent : -AccuracyProcent;
        CLOG(Info, fmt::format("DamageArm: {0}, add atk speed: {1}", part.IsDamaged, slower));
    }

    void CombatProfile::DamageLeg(ArmorPartCombat& part)
    {
        Common.Movement.Coef += part.IsDamaged ? -SpeedProcent : SpeedProcent;
    }

    void CombatProfile::DamageModules(ArmorPartCombat& part)
    {
        if (!part.Part)
            return;
        CLOG(Info, fmt::format("DamageModules: {0}->{1} _character={2}", part.Part->IsModulesDamaged,
                               part.IsModulesDamaged, character_ ? character_->ToString() : ""));
        // The flag goes to the worn item first because the recalculation starts from the hero's
        // equipment. Without a living hero just the flag changes.
        part.Part->IsModulesDamaged = part.IsModulesDamaged;
        if (character_)
            Calculate(nullptr, ECombatProfileCalc::Full);
    }

    void CombatProfile::BattleArmorPartDestroy(Atribute&)
    {
        CLog::Error("BattleArmorPartDestroy хочет быть реализован");
    }

    void CombatProfile::DecreaseEnergies()
    {
        // Vitality is left out. From a coefficient of 1 it takes about 450 calls to come down to
        // 0.1, where the loss stops.
        for (auto* energy : {&Common.FuryEnergy, &Common.MoraleEnergy})
            if (energy->Coef > 0.1f)
                energy->Coef -= 0.002f;
    }

    void CombatProfile::CalcCP()
    {
        // Durability and right-hand melee damage weigh 0.3 each and the three energies 0.2 each,
        // on top of a constant 0.4. With all five coefficients at 1 the result is 0.6 + 0.6 + 0.4
        // = 1.6.
        const float body = Common.TotalDurability.Coef + RightHand.MeleeDamage.Coef;
        const float energies = Common.FuryEnergy.Coef + Common.MoraleEnergy.Coef + Common.VitalityEnergy.Coef;
        Common.CombatPotential.Coef = std::max(0.01f, 0.3f * body + 0.2f * energies + 0.4f);
    }
}
