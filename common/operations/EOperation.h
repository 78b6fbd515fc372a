#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The kinds of operation. A name is also the first part of the id of an encounter's chat.
    ENUM(EOperation, int, None, L5Kovcheg1, L5Kovcheg2, L5Kovcheg3, L5Kovcheg4, L5Kovcheg5, L5Kovcheg6, L5Kovcheg7)

    ENUM(EOperationPoint, int, None, Start, Battle, Building, Slon, Dange, Bunker, Final, Exit, ExtraExit)

    // Who leads a party of an operation.
    ENUM(EOperationMember, int, None, Mob, Dron, Loyalist, Officer, Quest, Hero, HeroTopCP, HeroTopDay)
}
