/*
 * Names the races; the rows of HeroTypeData use the first four.
 */
#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    ENUM(EHeroRace, int, Admar, Animit, Orthoprax, Terron, Hero)
}
