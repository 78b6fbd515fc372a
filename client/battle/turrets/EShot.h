#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // What a shot looks like; some also fly or hit in a way of their own. Each has its templates in Prefabs/Bullets.
    ENUM(EShot, int, None, RotatingTurret, RotatingLaser, TurretLaser, TerraTurret, TerraTurretWall, Flag, Mortir,
         RangedCaretaker = 100, RangedChronograph = 105, RangedCracker = 110, RangedCyberdisk = 115,
         RangedGladiator = 120, RangedGoliath = 125, RangedHook = 130, RangedKvorshSphere = 135, RangedManticore = 140,
         RangedNekroptor = 145, RangedPulsar = 150, RangedShotgunDvach = 155, MagicAnnihilator = 200, MagicHaze = 205,
         MagicMembraneWater = 206, MagicLeveler = 210, MagicLighting = 215, MagicLightning = 216, MagicMediator = 220,
         MagicMembrane = 225, MagicNet = 230, MagicPointer = 235, MagicPrime = 240, MagicPunisher = 245,
         MagicSwarm = 250, MagicZeroInverter = 255, MagicMahapela = 260, BugShot = 300, BugOil, BugPlasma,
         AllyRover = 350, BossSharp = 411)

    // How a weapon fires. None and Ricoshet leave that to the kind of its shot.
    ENUM(EShotClass, int, None, Bullet, Ricoshet, RotatingLaser, RotatingTurret, TurretLaser, Direct, OneShot, Lighting,
         LightingVisible, Mahapela, SpecAnimBullet, RotatingMortir, SimpleMortir, StKvoshBeam, StAnnihilator,
         DirectPrime, StShotgun, MachineGun, Stronghold, RotatingShotgunTurret)
}
