#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // Things of the world that stand for no value of the rules. Each is a template of that name.
    ENUM(EEnviroment, int, None, CapturedTerraHelp, SpawnPosition = 18, SpawnSphere, SpawnBossPosition, WallGroup_1_5,
         WallGroup_2_6, WallGroup_3_11, WallGroup_9_15_Flag, Palatka1, Palatka2, Palatka3, Palatka4, Palatka5,
         SimulyantsPanel, SimulyantsRoboHands, SimulyantsScanner, SimulyantsJackHammer, SpaceShipPart1, SpaceShipPart2,
         SpaceShipPart3, SpaceShipPart4, Fault1 = 43, Fault2, Fault3, Fault4, Fault5, Fault6, BoxSilver,
         BorderEffect = 51, DamageLaser = 53, Chariot, TimeSphere, DronAncor = 57, DToggle, OpenTitanButton,
         TerraApostate = 61, BoxBoss = 100, BoxChest, CrystallPointLight, CrystallSmall1, CrystallSmall2,
         CrystallSmall3, Deliverer, DeveloperButton, Dron, DronTrail, DroneKing, Grass, NanorobotTarget,
         PredatoryPlantBig, PredatoryPlantLow, PredatoryPlantMiddle, Relocator, TerraCrystallPlace, TerraEggPlace,
         TerraFallenSoldier, TerraGold, TerraStorage, TerraTank)
}
