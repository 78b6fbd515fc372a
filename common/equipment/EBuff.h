#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What can lie on a fighter for a time: bonuses, attacks of bosses, special attacks of items.
    ENUM(EBuff, int, None, Energon = 100, DotDamageArea = 102, DamageX = 200, Speedup, MeleeAttack, MagicAttack,
         RangeAttack, TotalDurability = 206, ArmorX, Charge, Acid = 300, Net, ProgressDamage, CapFireSlash, Heal,
         IronconDomeAttack, IronconeLaserBeam, PirateRisen, IronconSpecial, PirateHeal, SpawnSwarm, FleaAcid,
         LightningLine = 5000, BuffChangeAtribute, PowerWave = 5003, BuffDotDamage, BigSpeedup, MovementSlow,
         AttackSlow, BuffInTransport, HardyMercenaries, WeaponTelekinesis = 6000, WeaponPhantasm, WeaponDiscardAll,
         WeaponWall, WeaponFearShot, WeaponPower, WeaponParasite, WeaponHealByImmun, WeaponVirus, WeaponAOEFear,
         WeaponFear, WeaponScreening, WeaponStars, WeaponResistance, WeaponCeramics, WeaponTruestrike, WeaponHeadShot,
         WeaponPenetration, WeaponOvercharge, WeaponMastery, WeaponBackstab, WeaponProtection, WeaponBrakeShield,
         WeaponGunner, WeaponKara, WeaponPsiWave, WeaponChopping, WeaponGrenade, ArmorMetall, ArmorPlastmass,
         ArmorCristall, ArmorMetalPlast, ArmorMetalCrist, ArmorCristallPlast, DisableStun = 7000, Immortal = 7005)
}
