/*
 * Gathers the enums of crafting in one header, from spells and player actions to recipe progress,
 * puzzle difficulty and copied stats. Null stands first in ReceptTypes but last in
 * EPuzzleDiffOnLvL, so a zero value means no type in one and Minimum in the other.
 */
#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    ENUM(CraftSpellTypes, int, ShrederSmall, ShrederBig, ThreeLineCube, ThreeLine, ThreeLineCubeBlock,
         ThreeLineGlassBlock, ActionTrigger, ActionTriggerCreateModule, ThreeLineGlassBlockStrong, ShrederSmallClosed,
         ShrederBigClosed)

    ENUM(TriggerActionE, int, OnMove, OnCreate)

    ENUM(CraftActionTypes, int, CreateElement, MoveElement, ThreeLine, UseAbility, ChangePowerElement, Cluster,
         MakeSlot)

    ENUM(ReceptTypes, int, Null, Quest, Dummy, Puzzle)

    // Where the forging of a recipe stands.
    ENUM(RecieptStatus, int, UnStarted, InProgress, InSettingModules, InMelting, InFiering, IsFinish)

    ENUM(ReceptKeyTypes, int, Regular, Gold)

    ENUM(EPuzzleDiffutical, int, Easy, Medium, Hard)

    ENUM(EPuzzleDiffOnLvL, int, Minimum, Medium, Maximum, Null)

    // The stats that an element armour piece can copy.
    ENUM(ECopyStat, int, Durab, Red, Blue, Yellow, Weight, Anomality, Casin, Modules)
}
