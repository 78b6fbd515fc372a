#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // How far the player has come in the story tutorial. Screens compare the numbers.
    ENUM(ETutorialStep, int, T01Start, T02CreateHero, T03FindCapsule = 10, T03CapHelp, T03Camera, T03CameraEnd,
         T04BugAttack = 20, T05Chests = 30, T06CraftSwordBegin = 33, T06CraftSwordEnd = 35, T06TakeWeapon = 40,
         T06TakeWeaponEnd = 42, T07OpenWay = 45, T07CaptureTerraBegin = 50, T07CaptureTerraOk = 55,
         T07CaptureTerraHelped, T07CaptureTerraFinal, T07CaptureTerraEnd = 60, T08Start = 100, T08BrutosStart,
         T08BrutosFound, T09CaptureTerraBegin = 110, T09CaptureTerraEnd, T09HarvesterBegin = 120, T09HarvesterBegin2,
         T09HarvesterInstalled, T10LoyalistsBegin = 130, T10LoyalistsEnd, T10FinalStarted, T11RadarBegin = 200,
         T11RadarHarv, T11RadarCaptured, T11RadarEnd = 209, T12DefenceBegin, T12DefenceEnd, T13EnergyBegin = 230,
         T13EnergyBoss, T13EnergyFinal, T13EnergyFinalDialog, T13EnergyFinal2, T13EnergyFinalDialog2,
         T13EnergyEnd = 239, T14RefugeesBegin = 300, T14RefugeesFound = 305, T14RefugeesEnd = 315,
         T15OutpostBegin = 320, T15OutpostEnd, T16BossBegin = 330, T16BossStoneDestroyed, T16BossEnd = 335, T17,
         Finish = 1000)
}
