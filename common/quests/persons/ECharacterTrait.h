/*
 * Names the character traits; tables are matched against these spellings, so a renamed value no
 * longer reads.
 */
#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    ENUM(ECharacterTrait, int, None, Treachery, Greed, Selfishness, Focus, Dedication, Power, Mysticism, Vindictiveness,
         Force, Desperation, Mercy, Indifference, Cruelty, Control, Freedom, Traditions, Protest, Addiction, Logics,
         Loyalty, Insanity, Purposefulness)
}
