#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What can lie on a fighter for a time: bonuses, attacks of bosses, special attacks of items.
    ENUM(EBuff, int, None, BuildArmor, BuildAttack, BuildEffect, BuildGold, Energon = 100, Health50, DotDamageArea,
         DamageX = 200, Speedup, MeleeAttack, MagicAttack, RangeAttack, Attack, TotalDurability, ArmorX, Charge,
         Accuracy, Acid = 300, Net, ProgressDamage, CapFireSlash, Heal, IronconDomeAttack, IronconeLaserBeam,
         PirateRisen, IronconSpecial, PirateHeal, SpawnSwarm, FleaAcid, LightningLine = 5000, BuffChangeAtribute,
         BuffBigChangeAtribute, PowerWave, BuffDotDamage, BigSpeedup, MovementSlow, AttackSlow, BuffInTransport,
         HardyMercenaries, WeaponTelekinesis = 6000, WeaponPhantasm, WeaponDiscardAll, WeaponWall, WeaponFearShot,
         WeaponPower, WeaponParasite, WeaponHealByImmun, WeaponVirus, WeaponAOEFear, WeaponFear, WeaponScreening,
         WeaponStars, WeaponResistance, WeaponCeramics, WeaponTruestrike, WeaponHeadShot, WeaponPenetration,
         WeaponOvercharge, WeaponMastery, WeaponBackstab, WeaponProtection, WeaponBrakeShield, WeaponGunner, WeaponKara,
         WeaponPsiWave, WeaponChopping, WeaponGrenade, ArmorMetall, ArmorPlastmass, ArmorCristall, ArmorMetalPlast,
         ArmorMetalCrist, ArmorCristallPlast, DisableStun = 7000, DisableOverturn, DisableGrip, DisableFixation,
         RangeHolder, Immortal)
}
