#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What the player is honoured for.
    ENUM(EAchivement, int, DestroyBugs = 1, DestroyDemons, DestroyApostates, DestroyBosses, CaptureTerras,
         ParticipateEvents, HighestSkillInBattle, HighestAidInBattle, HighestSuccessInBattle, SurviveDays, WinPvp,
         CollectFlags, BuildDefenses, BuildEconomic, SliceWeapons, DisassembleItems, IncreaseRarityItem, FixBuilding,
         UpgradeBuildings, DestroyObjects, RestoreObjects, ArmorCraft, SolvePuzzles, CompleteCraftQuests,
         CompleteOrders, CompleteQuests, PerformTasks, AidToFriend, BuyItems, FindModules, FindWeapon, FindArmor,
         Auction, Medals, DiscourageReturn, OpenBoxes)
}
