#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The occasions on which a hero says something of his own. The names are keys of the replica tables.
    ENUM(EReplica, int, None, Levelup, StartBattle, StopBattle, AllyKilled, NotPossibleBuild, SkillChange, T1Ether,
         T1Poison, T1Radiance, T1Energon, T1TechDust, T1ProtoBlood, TerraGold, AddDefence = 18, CanCompleteDaylik,
         CanGotoBattle, NeedCaptureTerra, NeedOrderResources)

    // What is announced in the chat.
    ENUM(EChatReplica, int, None, Enter, Levelup, CaptureTerra, KillBoss, LegendItem, LocationFinish, NeedHelp)
}
