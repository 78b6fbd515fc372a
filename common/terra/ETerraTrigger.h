#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The living or lootable objects on a cell.
    ENUM(ETerraTrigger, int, None, Plant, Parasit, Radiant, Grass, Radiacia, Nanits, Anomaly, Ice, TerraGold, Crystall,
         GoldRock, Tank = 20, Storage, Eggs, CristalsCollect = 24, FallenSoldier)

    ENUM(ETriggerStage, int, Init, Grow, Danger, Take, Off)

    ENUM(ETerraReward, int, None, Flag = 2, TacticOutpost = 4, TacticPlant, TacticRadar, TacticHarvester, Gold = 11,
         Element, Defence, Anomaly, Collection, Person, Attack, Bochka, Teplica)
}
