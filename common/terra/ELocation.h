/*
 * Numbers the places of the game and the groups that sort them; the location tables use these ids
 * as keys, and Location::IsMap and the target and boss rules go by the rows found under them.
 */
#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    /* A member without a number is one more than the member before it: L5KovchegPlayers is 11, Pvp
       19, and so L5Shahty is 20 without saying it. A new name put in the middle of a run shifts
       those after it up to the next explicit number, so one added between L5KovchegBoss and Pvp
       would move L5Shahty to 21. */
    ENUM(ELocation, int, None, Base, League5 = 5, L5Kovcheg = 10, L5KovchegPlayers, L5Kovcheg1, L5Kovcheg2, L5Kovcheg3,
         L5Kovcheg4, L5Kovcheg5, L5Kovcheg6, L5KovchegBoss, Pvp, L5Shahty, L5Edem = 30, L5Yadro = 40, L5Stasis = 50,
         L5Usypalnica = 60, S5PishevoeYadro = 70, S5Vrata, S5Podemnik, S5Podzemelie, S5Altar, S5Krepost, S5Dvijok,
         S5Razlom, S5Reka, S5Raskopki, S5Bashnya, S5Hram, S5Boss, L5More = 98, T0Start, T1Landing, T2Allies, T3Defence,
         T4Boss, T5Destroy, V1Test = 500, V2Test, V3Test, V4Test, Test = 1000, TestBunker)

    ENUM(ELocationGroup, int, Base, League, Map, Chapter, SpecSoft, SpecChaos, Boss, Location, PlayersBase, BossesBase)
}
