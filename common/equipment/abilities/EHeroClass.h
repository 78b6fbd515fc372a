#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a hero can become.
    ENUM(EHeroClass, uint8_t, None, Warlok, Shadow, Leader, Warlord, Warrior, Duelist, Master, Ranger, Enchanter, Titan,
         Immortal, Guard, Hero, Knight, Catcher, Hunter, Alchemist, Judge, Mag, Construct, Stalker, Gravitor, Leviafan,
         Mutant, Mentalist, Kaster, Haker, Cyborg, Jin, Paladin, Lord, Resident, Legat, Flash, Prophet, Attendant)
}
