/*
 * Builds weapon parameters for units whose weapons are part of their figures. Arm decides which
 * hands get one and passes over a unit that lacks a profile or already has parameters. For each
 * chosen hand, Add derives the attack from the profile, has MountOf or LimbOf find or make the
 * objects, and then writes attack and stance into the result. A weapon that shoots finally gets
 * its shot from ShotOf, which asks the tables first and the unit's race second.
 */
#include "client/battle/turrets/weapons/NaturalWeapons.h"

#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/turrets/weapons/WeaponShot.h"
#include "client/battle/units/Person.h"
#include "client/craft/ArmorPart4Add.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr Vector3 EndOfGun{0, 0.1f, 0.5f}; // from a hand's grip

        Object* PointOf(const Person& unit, ArmorParts4Add part)
        {
            for (auto* point : unit.GetComponentsBelow<ArmorPart4Add>(true))
                if (point->ArmorPart == part)
                    return &point->GetObject();
            return nullptr;
        }

        EAttackType AttackOf(const CombatProfile& profile, const Hand& hand)
        {
            // Shooting needs all four at once: a hand with damage 50 and range 10 but a holder of
            // 0 still counts as melee. So does a hand that can do nothing at all.
            if (!profile.IsRanged() || hand.RangeDamage.V <= 0 || hand.RangeAttackRange.V <= 0 ||
                hand.RangeHolder.V < 1)
                return EAttackType::Melee;
            return profile.IsStuffCombination() ? EAttackType::Magic : EAttackType::Ranged;
        }

        WeaponShot ShotOf(const Person& unit, EAttackType attack)
        {
            // A building with known data is looked up by the building's id, everybody else by the
            // unit's own. An id without a row falls through to the race below.
            const auto* view = unit.Building.Get();
            if (const auto listed =
                    view && view->Building ? WeaponShot::Of(view->Building->Id) : WeaponShot::Of(unit.Id))
                return *listed;
            const bool isMagic = attack == EAttackType::Magic;
            switch (unit.CurPersonRace)
            {
            case EPersonRace::Turret: return {isMagic ? EShot::Flag : EShot::RotatingTurret};
            case EPersonRace::Bug: return {isMagic ? EShot::BugPlasma : EShot::BugShot};
            case EPersonRace::Demon: return {EShot::BugPlasma};
            default: return {isMagic ? EShot::MagicMediator : EShot::RangedGladiator};
            }
        }

        EBattleAnimation StanceOf(const CombatProfile& profile, EHand hand, EAttackType attack)
        {
            using enum EBattleAnimation;
            // The attack is asked before the shield, so a left hand that shoots never takes the
            // shield stance. Two hands make a difference to guns and swords, not to staffs.
            const bool takesBoth = HasAny(profile.WeaponCombination, EWeaponCombination::TwoHand);
            if (attack != EAttackType::Melee)
                return attack == EAttackType::Magic ? Staff : takesBoth ? RiffleTwoHand : Riffle;
            if (hand == EHand::Left && profile.IsShieldCombination())
                return Shield;
            return !profile.IsSwordCombination() ? No : takesBoth ? SwordTwoHand : Sword;
        }

        Object& NewPart(const char* name, Object& parent, Vector3 localPosition)
        {
            auto& part = Object::Create(name, &parent);
            part.GetTransform().SetLocalPosition(localPosition);
            return part;
        }

        // From its top, unless that is so high that nobody on the ground would be within its range.
        Vector3 MountPlace(const Person& unit)
        {
            // With a range of 10 and the ground at 0, a top at 6 is used as it is, while a top at
            // 12 puts the mount at 5.
            const float ground = unit.Position().Y, top = unit.GetTopPoint().Y;
            const float range = unit.CombatProfile->RightHand.RangeAttackRange.V;
            return {unit.GetCenter().X, top - ground < range ? top : ground + range / 2, unit.GetCenter().Z};
        }

        // A figure with a barrel turns its head and tilts that; any other building gets one.
        WeaponParameters& MountOf(Person& unit)
        {
            auto* muzzle = unit.GetObject().FindBelow("Muzzle");
            auto* barrel = muzzle ? muzzle->Parent() : nullptr;
            // A muzzle counts only if it hangs directly on a barrel. Otherwise a new mount, barrel
            // and muzzle are made, and the muzzle that was found stays unused.
            if (!barrel || barrel->Name != "Barrel")
            {
                auto& mount = NewPart("Mount", unit.GetObject(), {});
                // Only the mount is placed in the world; barrel and muzzle sit at its origin and
                // so share that point.
                mount.GetTransform().SetPosition(MountPlace(unit));
                barrel = &NewPart("Barrel", mount, {});
                muzzle = &NewPart("Muzzle", *barrel, {});
            }
            // The parameters go on the barrel's parent, so turning it carries the barrel along,
            // while tilting moves the barrel alone. They are of the ranged type even for magic;
            // Add records the actual attack in AttackType.
            auto& weapon = barrel->Parent()->AddComponent<RangedWeaponParameters>();
            weapon.WeaponObject = barrel->Parent();
            weapon.VerticalRotator = &barrel->GetTransform();
            weapon.FireOuts = {muzzle};
            return weapon;
        }

        WeaponParameters& AddTo(Object& limb, EAttackType attack)
        {
            switch (attack)
            {
            case EAttackType::Melee: return limb.AddComponent<MeleeWeaponParameters>();
            case EAttackType::Magic: return limb.AddComponent<MagicWeaponParameters>();
            default: return limb.AddComponent<RangedWeaponParameters>();
            }
        }

        WeaponParameters& LimbOf(Person& unit, EHand hand, EAttackType attack)
        {
            if (auto* grip = NaturalWeapons::GripOf(unit, hand))
            {
                auto& weapon = AddTo(*grip, attack);
                // A grip gets a muzzle of its own, a little above and in front of the hand, so the
                // two hands of one unit do not share one.
                weapon.FireOuts = {&NewPart("Muzzle", *grip, EndOfGun)};
                return weapon;
            }
            auto& weapon = AddTo(NewPart("Weapon", unit.GetObject(), {}), attack);
            // Without a grip, shots leave from the figure's own Fireout point. If that is lacking
            // too, the weapon object moves to the unit's centre and is its own muzzle.
            auto* mouth = PointOf(unit, ArmorParts4Add::Fireout);
            if (!mouth)
                weapon.GetTransform().SetPosition(unit.GetCenter());
            weapon.FireOuts = {mouth ? mouth : &weapon.GetObject()};
            return weapon;
        }

        void Add(Person& unit, EHand hand)
        {
            const auto& profile = *unit.CombatProfile;
            const auto attack = AttackOf(profile, unit.GetHand(hand));
            const bool isMounted = unit.CurPersonRace == EPersonRace::Turret && attack != EAttackType::Melee;
            auto& weapon = isMounted ? MountOf(unit) : LimbOf(unit, hand, attack);
            // This must be written before Fit, which reads AttackType to decide whether a weapon
            // needs the magic glow.
            weapon.AttackType = attack;
            weapon.BattleType = StanceOf(profile, hand, attack);
            weapon.FriendlyFire = false;
            if (attack != EAttackType::Melee)
                ShotOf(unit, attack).Fit(weapon);
        }
    }

    Object* NaturalWeapons::GripOf(const Person& unit, EHand hand)
    {
        return PointOf(unit, hand == EHand::Left ? ArmorParts4Add::LeftHand : ArmorParts4Add::RightHand);
    }

    bool NaturalWeapons::HasOnlyLeftBlade(const CombatProfile& profile)
    {
        return profile.RightHand.MeleeDamage.V <= 0 && profile.LeftHand.MeleeDamage.V > 0;
    }

    void NaturalWeapons::Arm(Person& unit)
    {
        // Parameters found below the unit also make a second call harmless: it adds nothing.
        if (!unit.CombatProfile || unit.GetComponentBelow<WeaponParameters>(true))
            return;
        const auto& profile = *unit.CombatProfile;
        if (unit.CurPersonRace == EPersonRace::Turret)
        {
            // A turret gets one weapon at most, for the right hand, and none if it can neither
            // shoot nor strike.
            if (unit.MeleeCombatPossible || AttackOf(profile, profile.RightHand) != EAttackType::Melee)
                Add(unit, EHand::Right);
            return;
        }

        // The left one first, as in a figure.
        if (profile.IsTwoSwordsCombination() || HasOnlyLeftBlade(profile) ||
            AttackOf(profile, profile.LeftHand) != EAttackType::Melee ||
            (profile.IsShieldCombination() && unit.CombatHumanoidAnim))
            Add(unit, EHand::Left);
        // Any unit but a turret gets this one, even if only its left hand has a blade; with
        // nothing to shoot it becomes a melee weapon.
        Add(unit, EHand::Right);
    }
}
