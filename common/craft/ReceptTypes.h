/*
 * Enums for recipes and puzzles: the kind of recipe, how far its forging has come, its key and its
 * difficulty.
 */
#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    ENUM(ReceptTypes, int, Null, Quest, Dummy, Puzzle)

    // Where the forging of a recipe stands.
    ENUM(RecieptStatus, int, UnStarted, InProgress, InSettingModules, InMelting, InFiering, IsFinish)

    ENUM(ReceptKeyTypes, int, Regular, Gold)

    ENUM(EPuzzleDiffutical, int, Easy, Medium, Hard)

    ENUM(EPuzzleDiffOnLvL, int, Minimum, Medium, Maximum, Null)
}
