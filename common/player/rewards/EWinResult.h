#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The lines of a victory summary, also the results that a day is remembered for.
    ENUM(EWinResult, int, None, Enemies, Buildings, Loyalists, Allies, Drones, Citizens, Collections, Elements, Items,
         Main, Save, Explore, MainSave, MainExplore, SaveExplore, Days, Quests, Dayliks, Terra, SocialSend,
         SocialRecived, Friends, Flags)
}
