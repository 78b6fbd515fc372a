#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What the tutorial asks the server to do for the player.
    ENUM(ETutorialCommand, int, TutorDaylik, T10Loyalists, T12Defence, AddGoldForDrones, AddCrystallsForRadar,
         AddCrystallsForDelivery, AddCrystallsForHarvester, T15Outpost, SpeedUpTacticPlant, SpeedUpTacticOutpost,
         T10LoyalistsStart, SetLevel1, AddWeapons, CraftBuy, Skip, T0Daylik, T0AddDron, T0AddAlly)
}
