/*
 * Holds three ready sets of special attacks and picks from a set the list that fits a weapon. Each
 * set is filled by position, in the order melee, ranged, magic, armor, shield, disables, so moving
 * a list changes which items draw from it.
 */
#include "common/equipment/abilities/BuffTypes.h"

#include "common/equipment/weapons/BaseWeaponType.h"

namespace Trelvane::Common
{
    using enum EBuff;

    const BuffTypes BuffTypes::Ok{
        {WeaponChopping, WeaponPhantasm, WeaponParasite, WeaponAOEFear, WeaponTruestrike, WeaponOvercharge,
         WeaponBrakeShield},
        {WeaponGrenade, WeaponDiscardAll, WeaponFearShot, WeaponHeadShot, WeaponGunner, WeaponResistance, WeaponVirus},
        {WeaponPsiWave, WeaponStars, WeaponTelekinesis, WeaponPower, WeaponHealByImmun, WeaponKara, WeaponPenetration},
        {ArmorMetall, ArmorCristall, ArmorCristallPlast, ArmorMetalCrist, ArmorPlastmass, ArmorMetalPlast},
        {WeaponScreening, WeaponProtection, WeaponBackstab, WeaponWall, WeaponCeramics},
        {DisableStun, WeaponFear}};

    // Has the same members as Ok in another order, plus WeaponMastery in the three weapon lists.
    const BuffTypes BuffTypes::All{
        {WeaponPhantasm, WeaponParasite, WeaponAOEFear, WeaponTruestrike, WeaponOvercharge, WeaponChopping,
         WeaponBrakeShield, WeaponMastery},
        {WeaponDiscardAll, WeaponVirus, WeaponFearShot, WeaponResistance, WeaponHeadShot, WeaponGrenade, WeaponGunner,
         WeaponMastery},
        {WeaponTelekinesis, WeaponHealByImmun, WeaponStars, WeaponPower, WeaponPsiWave, WeaponKara, WeaponPenetration,
         WeaponMastery},
        {ArmorMetalCrist, ArmorMetall, ArmorPlastmass, ArmorMetalPlast, ArmorCristallPlast, ArmorCristall},
        {WeaponScreening, WeaponWall, WeaponCeramics, WeaponBackstab, WeaponProtection},
        {DisableStun, WeaponFear}};

    // One attack for each kind of item; the last list, the disables, is empty, so code that draws
    // from it must allow for that.
    const BuffTypes BuffTypes::Start{{WeaponChopping}, {WeaponGrenade},   {WeaponPsiWave},
                                     {ArmorMetall},    {WeaponScreening}, {}};

    const std::vector<EBuff>& BuffTypes::GetSpecialAttacks(const BaseWeaponType& weapon) const
    {
        // The shield test comes first because the switch below looks only at the attack type and
        // would give a shield one of the weapon lists.
        if (weapon.IsShield())
            return SpecialAttacksShield;
        switch (weapon.AttackType)
        {
        case EAttackType::Ranged: return SpecialAttacksRange;
        case EAttackType::Magic: return SpecialAttacksMagic;
        // Any attack type other than ranged or magic gets the melee list. The result is a
        // reference into this set, so it lives only as long as the set does.
        default: return SpecialAttacksMelee;
        }
    }
}
