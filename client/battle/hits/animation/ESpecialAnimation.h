#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // Poses that a figure takes on request.
    ENUM(ESpecialAnimation, int, Normal, CaptanSit, Idle = 4, Crawl = 6, Inspecting = 11, Sitting, Waving,
         GirlIdle1 = 13, GirlIdle2, Salute, SittinBentch, SaluteRefugee = 16, SaluteContrabandist, Talk = 20, Listen,
         HeadTurn, DontKnowAndAngry, BindPose = 100, SkanerStart = 110, SkanerMotionOne, SkanerEnd, PanelStart = 120,
         PanelMid, PanelLeftClick, PanelOneArm, PanelOneArmHead, PanelRightTwoArm, PanelEnd, SitIdleBed = 130,
         SitLookAround, SitLookWatch, Hands1 = 141, Hands2, Hands3, Hands4, UseHummerGround = 151, UseHummerWall,
         TakeHands = 200, TakePlant, TakeSkaner, TakePanel, TakeCube, TakeRadiance, TakeRadar = 210, TakeStorage,
         CapitanGetupCap = 220, CapitanGetupPrisoner, Lying, PlayerUseBox = 230, CrystallCollerct, EggCollect,
         CollectTankBatary, Take = 300, WeaponTelekines = 500, WeaponActivateStuff, WeaponActivateSword,
         WeaponActivateRifle, WeaponActivateShield, WeaponActivateArmor, WeaponTODO, WeaponWall, WeaponSwordFear,
         WeaponSwordBufSelf, WeaponBackstab, WeaponSwordPhantazm, WeaponGrenade, WeaponPsiWave, WeaponChopping,
         WeaponRifleShot, WeaponDischarge)
}
