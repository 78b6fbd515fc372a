#pragma once

#include <span>

#include "base/Fields.h"

namespace Trelvane::Common
{
    // A stage in the life of a hero, with what it takes to reach it.
    struct League
    {
        int Number = 0; // as the player sees it: 5 is the lowest
        int Index = 0;  // row in the table
        int TerraCountForIncreaseForce = 0;
        float GoldBonus = 0;
        float AchivmentPointsToGold = 0;
        int NeededCitizensCount = 0;
        int NeededLevel = 0;
        int NeededLoyalists = 0;
        int NeededBuildings = 0;
        int NeededEnemies = 0;

        FIELDS(Number, Index, TerraCountForIncreaseForce, GoldBonus, AchivmentPointsToGold, NeededCitizensCount,
               NeededLevel, NeededLoyalists, NeededBuildings, NeededEnemies)

        int MaxLevel() const { return NeededLevel + 13; } // a hero stops one below it
    };
}
