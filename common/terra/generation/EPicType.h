#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Marks over a building and on its buttons.
    ENUM(EPicType, int, Uskor, Repair, EnergyMin, EnergyMax = 4, Rotate = 6, Attack = 13, BuildingHealth = 15,
         Gold = 19, UpgradeCost, Upgrade, None = 99, CP, Box = 102, Element = 104, Citizen, AllyAdd, AllyBuy, DronAdd,
         DronBuy, Destroy, Builds, BuildsMax, Bonus = 114, UpgradeForm = 119, Options, Use, TacticOutpostMain,
         TacticPlantMain, MeltColba, DeliveryRocket, Recover)
}
