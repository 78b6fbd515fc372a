/*
 * Works out the combat stats of one hand from the weapon it holds. SetWeapon copies the fixed
 * figures of the weapon kind, then derives damage, critical and energy values that depend on the
 * character and on the weapon's extras. AddForceToDamage and ClearMelee adjust these results
 * afterwards, so they have to come after SetWeapon, which would overwrite their work. The two
 * magic speed functions read the finished stats through GetValue().
 */
#include "common/equipment/weapons/Hand.h"

#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"

namespace Trelvane::Common
{
    // A null weapon is allowed and empties the hand. Otherwise the weapon's Type() must not be
    // null, as it is dereferenced at once.
    void Hand::SetWeapon(const Character& character, const Ref<BaseWeapon>& weapon, float critical)
    {
        Weapon = weapon;
        if (!weapon)
        {
            Clear();
            // Clear() doesn't touch AttackType, so it is reset separately here.
            AttackType = EAttackType::None;
            return;
        }
        const auto& type = *weapon->Type();
        AttackType = type.AttackType;
        SpecialAttack.V = weapon->GetSpecialAttack();
        MeleeDamage.V = weapon->GetMeleeDamage(character);
        RangeDamageRadius.V = static_cast<float>(type.DamageRadius);
        RangeAccuracy.V = type.Accuracy;
        RangeShotsInLine.V = static_cast<float>(type.ShotsInLine);
        RangeHolder.V = static_cast<float>(type.Holder);
        RangeReloading.V = type.Reloading;
        RangeBulletVelocity.V = type.BulletVelocity;
        RangeRicoshet.V = static_cast<float>(type.Ricoshet);
        RangePereskok.V = static_cast<float>(type.Pereskok);

        const auto feature = weapon->GetEquipmentEnergy();
        // A blocked feature counts as none: Energy becomes None and the factor 0, which makes the
        // energy damage below 0 as well.
        const bool hasEnergy = feature && !feature->IsBlocked();
        Energy.V = hasEnergy ? feature->Energy : EEnergy::None;
        const float energy = hasEnergy ? feature->GetValue() : 0;
        float criticalModifier = type.CriticalModifier;
        // Several extras of this kind add up on top of the modifier of the weapon kind.
        for (const auto& extra : weapon->Dops)
            if (extra.Param == EParamType::CriticalMod)
                criticalModifier += extra.Value;
        // critical works as a percentage: with a modifier of 1.5 and critical 20 the factor is 1 +
        // 1.5 * 20 / 100 = 1.3.
        const float critMod = 1 + criticalModifier * critical / 100;

        if (AttackType == EAttackType::Melee)
        {
            MeleeCriticalDamage.V = critMod * MeleeDamage.V;
            MeleeEnergyDamage.V = energy * MeleeDamage.V;
            // A hand can be given one weapon after another, so the ranged values left by an
            // earlier one must be wiped here.
            RangeDamage.V = RangeCriticalDamage.V = RangeAttackRange.V = RangeAttackSpeed.V = RangeEnergyDamage.V = 0;
        }
        else if (AttackType == EAttackType::Ranged || AttackType == EAttackType::Magic)
        {
            const bool isMagic = AttackType == EAttackType::Magic;
            // Blows struck with a ranged or magic weapon gain nothing from criticals; critMod goes
            // only into the ranged damage.
            MeleeCriticalDamage.V = MeleeDamage.V;
            MeleeEnergyDamage.V = isMagic ? energy * MeleeDamage.V : 0;
            RangeDamage.V = weapon->GetDamage(character);
            RangeCriticalDamage.V = critMod * RangeDamage.V;
            RangeEnergyDamage.V = energy * RangeDamage.V;
            // For ranged weapons the speed is shared out over the shots in a line: 6 with 3 shots
            // gives 2. The cast keeps this a floating-point division.
            RangeAttackSpeed.V = isMagic ? type.AttackSpeed : type.AttackSpeed / static_cast<float>(type.ShotsInLine);
            if (!isMagic) // that of a staff follows from the hero's vision
                RangeAttackRange.V = type.AttackRange;
        }
    }

    // Resets the listed stats through their own Clear(), whereas ClearMelee() only sets V to 0.
    // Weapon and AttackType are left to the caller.
    void Hand::Clear()
    {
        for (auto* atribute :
             {&MeleeDamage, &MeleeCriticalDamage, &MeleeEnergyDamage, &MeleeAttackArea, &RangeDamage,
              &RangeCriticalDamage, &RangeEnergyDamage, &RangeAttackSpeed, &RangeDamageRadius, &RangeAccuracy,
              &RangeShotsInLine, &RangeHolder, &RangeAttackRange, &RangeReloading, &RangeRicoshet, &RangePereskok})
            atribute->Clear();
        SpecialAttack.Clear();
    }

    void Hand::ClearMelee()
    {
        MeleeDamage.V = MeleeCriticalDamage.V = MeleeAttackArea.V = 0;
    }

    // procent is a plain factor, not a percentage: 1.2 turns 50 into 60. Repeated calls multiply
    // up until SetWeapon sets the damage anew, and energy damage isn't scaled.
    void Hand::AddForceToDamage(float procent)
    {
        for (auto* damage : {&MeleeDamage, &RangeDamage, &MeleeCriticalDamage, &RangeCriticalDamage})
            damage->V *= procent;
    }

    // Spreads the reloading time over the charges of the holder: 3 with a holder of 2 gives 1.5. A
    // smaller result therefore means faster casting, and the holder must not be 0.
    float Hand::GetAttackSpeedMagic() const
    {
        return RangeReloading.GetValue() / RangeHolder.GetValue();
    }

    // Equals RangeAttackSpeed divided by GetAttackSpeedMagic(): 1.2 with a holder of 4 and a
    // reloading of 2 gives 2.4. Here it is the reloading value that must not be 0.
    float Hand::GetAttackSpeedMagicForEnergy() const
    {
        return RangeAttackSpeed.GetValue() * RangeHolder.GetValue() / RangeReloading.GetValue();
    }
}
