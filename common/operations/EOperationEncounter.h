#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    ENUM(EOperationEncounter, int, None, Start, Box = 10, Fort, Had, Plane, Portal, Sarkofag, Sphera, Teplica, Tower,
         Tumb, Zerg, Sklad, Final1 = 100, Final2, Final3, Final4, FinalKovcheg, FinalGate, bon1 = 200, bon2, bon3, bon4,
         bon5)

    // Hide: nobody has opened it yet.
    ENUM(EOperationEncounterState, int, Hide, Open, Captured)

    // Who defends an encounter: buildings or troops.
    ENUM(EOperationEncounterGroup, int, None, Build, Battle, BBuild, BBattle, Start)

    // What a captured encounter gives to the parties that stay there.
    ENUM(EEcoEffect, int, None, HeroExp, DronAdd, DaylikXpDron, AllyAdd, DaylikXpAlly)
}
