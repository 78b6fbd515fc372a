#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a fighter is among all fighters.
    ENUM(EPersonGoup, int, None, Ally, Bug, Demon, Boss, CastleBoss, Quest, Building, Player, MainPlayer, Mahpella, Fly,
         Dron, Citizen, Apostate)
}
