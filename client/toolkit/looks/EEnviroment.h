#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // Things of the world that stand for no value of the rules. Each is a template of that name.
    ENUM(EEnviroment, int, None, BoxBoss, BoxChest, BoxSilver, CapturedTerraHelp, Chariot, DToggle, DeveloperButton,
         Dron, DronAncor, DroneKing, Grass, NanorobotTarget, OpenTitanButton, PredatoryPlantBig, PredatoryPlantLow,
         PredatoryPlantMiddle, SpaceShipPart1, SpaceShipPart2, SpaceShipPart3, SpaceShipPart4, SpawnBossPosition,
         SpawnPosition, SpawnSphere, Palatka1 = 25, Palatka2, Palatka3, Palatka4, Palatka5, SimulyantsPanel, SimulyantsRoboHands, SimulyantsScanner, SimulyantsJackHammer,
         DamageLaser = 53, TerraCrystallPlace, TerraEggPlace, TerraFallenSoldier, TerraGold, TerraStorage, TerraTank,
         BorderEffect, CrystallPointLight, CrystallSmall1, CrystallSmall2, CrystallSmall3, DronTrail, Fault1, Fault2,
         Fault3, Fault4, Fault5, Fault6, TerraApostate, TimeSphere, Deliverer, Relocator, WallGroup_1_5, WallGroup_2_6,
         WallGroup_3_11, WallGroup_9_15_Flag)
}
