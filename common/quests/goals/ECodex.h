#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The entries of the player's book of explanations.
    ENUM(ECodex, int, None, Codex, TutorArmor, TutorCaptureTerra, TutorCraft, TutorTactic, TutorEconomic, TutorReverse,
         TutorBoss)

    // How a new entry is announced.
    ENUM(ECodexNotify, int, None, Delay, Immidiate, EveryTime, Off)
}
