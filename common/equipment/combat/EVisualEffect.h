#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Short-lived effects in the scene. Each is a template of that name.
    ENUM(EVisualEffect, int, None, SkillUp, LvlUp, Loot, LootHarv, LootEssenceYellow, LootRaySimpleWhite,
         BuildingUpgrade, BeamupCloudYellow, PurpleBeamUp, SacredGround, RescueCapsule, HealOnce, PunchArmor, TrailWind,
         ElectroSphere, SmokeCircleBright, SmokeWhiteMin, TurretLifeField, TimeSphere, TimeSphereHide, PlantTeeth,
         PlantTeethBig, NanitStream, TrapEther, TrapEtherTeleport, ZTrapLightningExplosion, TankBattary, TreeLight1,
         TreeLight2, TreeLight3, TakePlant, TakeNanits, TakeNanitsRigthHand, TakeRadiantRigthHand, TakeCubeSpine,
         TakeTerraGold, ExplosionCapsule, ExplosionTurret, ExplosionGenerator, ExplosionGeneratorBig,
         ExplosionSuperBuilding, ExplosionNeutral, ExplosionBossTurret, ExplosionTerraWall, ExplosionBossWall,
         ExplosionBossFlag, ExplosionStone, ExplosionStone2, ExplosionChariot, BuffEffect, BuffFear, BuffFearEffect,
         BuffTelekinesEffect, BuffDischargeEffect, BuffWallEffect, BuffScreeningEffect, BuffPsiWaveEffect,
         BuffParasiteEffect, ParasitBase, ParasitChainLine, ParasitChainLoop, BuffOvercharge, BuffGrenadeMissile,
         BuffGrenadeExplosion, BuffHeadShotExpl, BuffVirus, BuffVirusMissile, BuffArmorMetall, BuffArmorPlastik,
         BuffArmorCrystal, BuffArmorMetallPlastik, BuffArmorMetallCrystal, BuffArmorCrystalPlastik, BuffArmorSpikes,
         MagicSwarmBlood, MagicLightningExplosionBig, MagicMembrane, MagicMembraneWater, BossAcid, BossWeb,
         BossSharpMissile, CapitanFireSlash, BuffPhantazm, BuffFearShoot, BuffRiflesBase, BuffPower, BuffKeramika,
         BuffBreakArmor, BuffHeadShot, BuffPenetration, BuffMastery, BuffBackstab, BuffProtection, BuffGunner, BuffKara,
         BuffSwordWave, BuffGrenadeMuzzle, Immunity, JetPack, Geyzer, ExplosionMahpella, Burning, Stun,
         TakeEffect = 205, BossCyborgStomp = 300, BClearTriggers = 329, ZTeleportEffect = 332, DronExpl = 335,
         FearSkull = 367)
}
