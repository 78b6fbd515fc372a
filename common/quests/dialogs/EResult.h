#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a task counts or a dialog gives. It picks the icon and tells how a subtype is to be read.
    ENUM(EResult, int, None, Trast, Currency, Item, Collection, Recept, Slot, Boss, MainTargetGroup, Mob, Building,
         TerraObject, BattleSkill, Element, CaptureTerra = 100, DefendTerra, OpenBox, Task, XP, CapsulePoint, Time,
         PersonQuest = 108, PersonLoyalist, KillMobs, Destroy, LootSkill, TerraTrigger, Bonus, SocialTask, Titan,
         PowerLimit, HeroExp, BuildingEffect, CP, Restore, Loyalist)
}
