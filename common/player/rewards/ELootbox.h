#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    ENUM(ELootboxType, uint8_t, Daylik, Glavdaylik, Special, Free, Quest, Mission, Operation, Goal)
    ENUM(ELootboxState, uint8_t, None, Open, Delay)

    // The rating of a victory that a prize came from.
    ENUM(EVictoryBonus, int, No, Mastery, Luck, Aid)

    // Marks of a prize, as flags.
    ENUM(EPrizeSelection, int, No, One = 2, Selected = 16, SelectedOne = 18, Blocked = 48)

    // What is gathered in a battle.
    ENUM(EBattleSkill, int, Gold, Black, Mastery, Luck, Multykill, AP)

    // The occasion of a result.
    ENUM(EGerb, int, None, DefendTerra, CaptureTerra, LevelUp, Boss, Day, TaskResource, TaskBox, TaskBuild, TaskUpgrade,
         TaskItem, TaskKill, TaskCraft, TaskDefendTerra, TaskCaptureTerra, Location, Goal)
}
