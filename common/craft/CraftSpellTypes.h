/*
 * Enums for the board in play: the kind of spell on a cell, when a trigger acts, and what a
 * player's move counts as.
 */
#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    ENUM(CraftSpellTypes, int, ShrederSmall, ShrederBig, ThreeLineCube, ThreeLine, ThreeLineCubeBlock,
         ThreeLineGlassBlock, ActionTrigger, ActionTriggerCreateModule, ThreeLineGlassBlockStrong, ShrederSmallClosed,
         ShrederBigClosed)

    ENUM(TriggerActionE, int, OnMove, OnCreate)

    // What the player does on the board.
    ENUM(CraftActionTypes, int, CreateElement, MoveElement, ThreeLine, UseAbility, ChangePowerElement, Cluster,
         MakeSlot)
}
