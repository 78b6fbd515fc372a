#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Topics of the contextual help.
    ENUM(EHelp, int, None, Camera, Capsule, Map, Shop, BuildingHarvester, Avatar, TerraProgress, CameraSwicher,
         CameraZoom, CameraRotate, InnerWeapon, InnerSelectWeapon, InnerInsertWeapon, InnerClose, StartCraftSword, Gold,
         GetCraftPrize, MoveLanding, ReverseAttack, BuildingTurret, InnerSelectWeaponInHand, BuildingTurretFinish,
         BuildingRotateTurret, PlayerDeath, Loot, TakeWeapon, ChatClose, BattleClose, Lootbox, Mission, Citizens,
         TaskInfo, Path, BuildingPlant, BuildingRestore, Delivery, BuyPremium, UsePanel, ProgressTree, Destroy, Outpost,
         Flag, Building, AutoRun, SocRating = 100, SocReward, SocTitles, SocTitan, SocMonsters, PersonCitizen = 120,
         PersonLoyalist, PersonOfficer, PersonQuest, SettingsHBAO = 1000, SBorders, SObscurance, SDayColorsWhite,
         SColorCorrection, SDepthOfField, SDarkBorders, SContrast, STiltShift, SImageFiltr, SAberration, STrees, SFPS60,
         SNoShadows, SFogOfWar, SDarkNight, SRotateCameraByZ, SBattleCam, SShowHealth, SMobEnter, SShowTargetAutoOn,
         SUseInCentr, SUseAutoHide, SettingsShowFPS, ShowPath, AutoLogin, Grass, Borders, Vibro, UpgradeWeapon,
         CraftBuy, SShowHeroHealth, SAutoRes, TaskInfoCircle, Culling, TitanStart, OutlineBlack, TakeDaylikDestroy,
         TakeDaylikBuild, TakeWeaponForce, EquipArmor, TimeUskor, Rotation, AutoHealing, DestroyEnvironment,
         BuildingTeplica)
}
