#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Who is ahead in the race of a target group.
    ENUM(ETargetPervee, int, Near, Player, Boss)

    // The counters of a day's statistics; the names are the keys under which they are reported.
    ENUM(EAnalit, int, None, Reports, Delivery, Capsules, Schedule, Tech, Discoveries, ExpressShop, Gift,
         OperationsPlus, Daylik, Build, Battle, OperationsMinus, Brigade, Sell, GoldPlus, GoldMinus, DayliksLong,
         DayliksShort, Terras, Lifes, XP, Citizens, Mercenaries, Harvester, Plant, Outpost, Assembler, Turrets, Walls,
         Eco, Champions, Chieftains, Apostates, Enemies, TerraForce, Goal, Quest, Officer, Expansion, Development,
         Infuence, CP, Help, BonusesBuy, BonusesAdd, Sharpen, Crafted, Combined, Melted, Tower, Exploration, Spaceport,
         TD, Titan, End)
}
