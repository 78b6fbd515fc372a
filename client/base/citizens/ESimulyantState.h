#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // What a citizen does. Bad: unfed. External: a story moves him.
    ENUM(ESimulyantState, int, None, Wait, Sit, GotoPoint = 10, GotoTerra, GotoRemove, GotoBuilding, GotoSymulyant,
         GotoPalatka, GotoTake, GotoHero, GotoTrigger, UseScanner = 50, UseArms, UsePanel, UseHummer, Talk = 60, Bad,
         External, Death, GotoDestroy)
}
