#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a quest person adds for a harder quest.
    ENUM(EQuestReward, int, Penalty = -1, None, XP, Gold, Black, Mastery, Luck, Multykill, Item, Prize, Role, XP2,
         Gold2, X)
}
