/*
 * Builds the table that compares two items: a row of figures for each and a third row with their
 * differences. Compare gets both rows from RowOf, which picks the armour or weapon figures by the
 * item's actual class and then adds those that all kinds have. Weapon extras are worked in by
 * AddDops while the row is filled. The differences are taken from the finished rows, so they start
 * from the rounded figures that the rows show. Each figure is then weighted in its own way, as a
 * plain difference or as a percentage.
 */
#include "common/equipment/EqDif.h"

#include <cmath>

#include "base/Rounding.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/heroes/Character.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        using MathExtensions::CeilToInt;
        using MathExtensions::Round;

        // One decimal, an exact half to the even one.
        float OneDecimal(float value)
        {
            return static_cast<float>(RoundHalfEven(value, 1));
        }

        // A share in whole percent, rounded up; 0.6 is 60 although it is a little more in single precision.
        int PercentUp(float share)
        {
            // A true fraction still counts up: 0.601 gives 61.
            return CeilToInt(Round(share * 100, 2));
        }

        // An item that is neither armour nor weapon keeps zeros in all but the common figures.
        EqDif RowOf(const BaseEquipment& item, const Character& character)
        {
            EqDif row;
            if (const auto* armor = dynamic_cast<const BaseArmor*>(&item))
                row = EqDif::FillEqDif(*armor, character);
            else if (const auto* weapon = dynamic_cast<const BaseWeapon*>(&item))
                row = EqDif::FillEqDif(*weapon, character);
            // Must follow the branches, because each of them replaces the whole row.
            EqDif::FillEqDif(row, item);
            return row;
        }
    }

    EqDif EqDif::FillEqDif(const BaseArmor& armor, const Character& character)
    {
        EqDif row;
        row.AttackAngle = armor.AttackAngle();
        row.Durability = armor.Durability();
        row.TotalDurability = CeilToInt(armor.GetDurabilityDps(character));
        row.Energy = armor.ElectricityShield;
        row.FireShiled = armor.FireShield;
        row.IceShield = armor.IceShield;
        row.ElecticityShield = armor.ElectricityShield;
        row.Casing = armor.Casing();
        // The row holds references to the parts, so a later change to a part shows in the row too.
        row.ArmorParts = armor.ArmorParts;
        row.OverallTriggers = armor.OverallTriggers();
        row.OverallModules = armor.ModulesCount();
        return row;
    }

    EqDif EqDif::FillEqDif(const BaseWeapon& weapon, const Character& character)
    {
        // The weapon must have a type, as the pointer is used without a check.
        const auto& type = *weapon.Type();
        EqDif row;
        row.AttackSpeed = Round(type.AttackSpeed, 2);
        // For a shield this figure holds its armour instead of damage, so comparing a shield with
        // another weapon sets armour against damage.
        row.BaseDamage =
            type.IsShield() ? weapon.GetShieldArmor() : Round(weapon.GetMeleeDamage(0, weapon.Sharpening), 1);
        row.MiliDamage = OneDecimal(weapon.GetDpsMelee(character));
        row.RangeDamage = type.AttackType == EAttackType::Melee ? 0 : OneDecimal(weapon.GetDps(character));
        row.AttackArea = type.AttackArea;
        // This test is not the reverse of the one for RangeDamage: a type that is neither Melee
        // nor Ranged keeps its ranged damage but gets no range here.
        row.AttackRange = type.AttackType == EAttackType::Ranged ? type.AttackRange : 0;
        row.AttackDistance = type.AttackDistance;
        row.Pereskok = type.Pereskok;
        row.DamageRadius = type.DamageRadius;
        row.Accuracy = PercentUp(type.Accuracy);
        row.CriticalMod = PercentUp(type.CriticalModifier);
        row.ShotsInLine = type.ShotsInLine;
        row.Holder = type.Holder;
        row.Strength = CeilToInt(type.Strength);
        row.CriticalBlast = CeilToInt(type.CriticalBlast);
        row.MaxTargets = type.MaxTargets;
        row.AbilityTimer = type.AbilityTimer;
        row.Reloading = type.Reloading;
        row.BulletVelocity = OneDecimal(type.BulletVelocity);
        row.Ricoshet = type.Ricoshet;
        // Comes last because the extras add to figures that are set above.
        AddDops(row, type, weapon.Dops);
        return row;
    }

    void EqDif::FillEqDif(EqDif& row, const BaseEquipment& item)
    {
        row.Sharpening = item.Sharpening;
        row.Prok = item.Prok;
        row.Anomality = OneDecimal(item.Anomality);
        row.Weight = CeilToInt(item.Weight);
    }

    // Counts and distances are added to what the row already holds, so the row must have been
    // filled from the same type before.
    void EqDif::AddDops(EqDif& row, const BaseWeaponType& type, const std::vector<EquipmentDopParam>& dops)
    {
        for (const auto& [param, value] : dops)
            switch (param)
            {
            case EParamType::MeleeMaxTargets: row.MaxTargets += Round(value); break;
            case EParamType::MeleeAttackDistance: row.AttackDistance += value; break;
            case EParamType::RangeHolder: row.Holder += Round(value); break;
            case EParamType::RangeAttackRange: row.AttackRange += value; break;
            // Starts from the type's unrounded share, since adding two rounded percentages would
            // round up twice: 0.605 with 0.004 gives 61 and not 62.
            case EParamType::RangeAccuracy: row.Accuracy = PercentUp(type.Accuracy + value); break;
            case EParamType::RangeShotsInLine: row.ShotsInLine += Round(value); break;
            case EParamType::RangeBulletVelocity: row.BulletVelocity = OneDecimal(type.BulletVelocity + value); break;
            case EParamType::CriticalMod: row.CriticalMod = PercentUp(type.CriticalModifier + value); break;
            // An extra on another parameter changes no figure of the row.
            default: break;
            }
    }

    // The sign follows the second value: from 3 to 5 gives 2, from 5 to 3 gives -2. A fraction is
    // cut off towards zero.
    int EqDif::EqDifLine(float value1, float value2)
    {
        return ToIntTruncated(value2 - value1);
    }

    // Tells by how much the smaller value falls short of the larger, so swapping the values
    // changes only the sign: 40 and 50 give 20, 50 and 40 give -20. For values of zero or more the
    // result stays between -100 and 100, and going from 0 to anything clearly above it gives 100.
    int EqDif::EqDifPercent(float value1, float value2)
    {
        const float lo = std::min(value1, value2), hi = std::max(value1, value2);
        // Two zeros count as equal; without this test they would divide zero by zero.
        const int percent = std::abs(hi) < 1e-7f ? 0 : ToIntHalfEven(100 - lo * 100 / hi);
        return value1 > value2 ? -percent : percent;
    }

    std::vector<EqDif> EqDif::Compare(const BaseEquipment& source, const BaseEquipment& dest,
                                      const Character& character)
    {
        const auto from = RowOf(source, character), to = RowOf(dest, character);
        // The member pointer is generic so that one lambda serves both the int and the float
        // figures.
        const auto line = [&](auto EqDif::* figure)
        { return EqDifLine(static_cast<float>(from.*figure), static_cast<float>(to.*figure)); };
        const auto percent = [&](auto EqDif::* figure)
        { return EqDifPercent(static_cast<float>(from.*figure), static_cast<float>(to.*figure)); };

        EqDif dif;
        for (const auto figure : {&EqDif::Prok, &EqDif::Sharpening, &EqDif::Accuracy, &EqDif::Casing})
            dif.*figure = line(figure);
        // Plain differences with a weight: one more point of AttackArea counts 15, one more target
        // below counts 5 and one more ricochet 10.
        for (const auto figure : {&EqDif::AttackArea, &EqDif::DamageRadius, &EqDif::Pereskok})
            dif.*figure = line(figure) * 15;
        dif.MaxTargets = line(&EqDif::MaxTargets) * 5;
        dif.Ricoshet = line(&EqDif::Ricoshet) * 10;

        for (const auto figure : {&EqDif::Weight, &EqDif::Holder, &EqDif::Durability, &EqDif::TotalDurability,
                                  &EqDif::Energy, &EqDif::CriticalBlast, &EqDif::ElecticityShield, &EqDif::FireShiled,
                                  &EqDif::IceShield, &EqDif::ShotsInLine, &EqDif::Strength})
            dif.*figure = percent(figure);
        for (const auto figure :
             {&EqDif::Anomality, &EqDif::BaseDamage, &EqDif::MiliDamage, &EqDif::RangeDamage, &EqDif::AttackSpeed})
            dif.*figure = static_cast<float>(percent(figure));

        // Some figures differ widely without meaning as much.
        dif.AttackDistance = static_cast<float>(percent(&EqDif::AttackDistance) / 3);
        dif.AttackRange = static_cast<float>(percent(&EqDif::AttackRange) / 3);
        // The division is between whole numbers and comes before the cast, so small differences
        // vanish: 7 percent becomes 0, and 20 percent becomes 2.
        dif.BulletVelocity = static_cast<float>(percent(&EqDif::BulletVelocity) / 8);
        dif.CriticalMod = percent(&EqDif::CriticalMod) / 2;
        dif.AttackAngle = percent(&EqDif::AttackAngle) / 4;
        dif.OverallModules = percent(&EqDif::OverallModules) / 5;
        dif.OverallTriggers = percent(&EqDif::OverallTriggers) / 5;
        // Shorter is better.
        dif.Reloading = static_cast<float>(-percent(&EqDif::Reloading) / 2);
        // The minus turns the sign before halving: from 10 to 8 is -20 percent and shows as 10.
        dif.AbilityTimer = -percent(&EqDif::AbilityTimer) / 2;
        // Callers get the rows in this order: source, dest, differences. ArmorParts stays empty in
        // the last one.
        return {from, to, dif};
    }
}
