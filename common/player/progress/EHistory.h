#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What is written down about a player. The names are storage keys.
    ENUM(EHistory, int, None, Move, MoveDirect, ChangeCurrency = 10, ChangeGold, MapNew = 50, MapJoin,
         TerraCapture = 60, TerraLose, TerraEnter, TerraDrop, TerraForceAdd, BuildLand = 80, BuildDestroy, BuildUpgrade,
         BuildMelt, BuildForm, SlotSpeedUp = 100, AllyBuy = 120, AllySell, AllyChangeCount, DronBuy = 140, DronSell,
         ElementBuy = 160, ElementSell, ElementAdd, ItemBuy = 200, ItemAdd, ItemRemove, ItemEquip, BonusAdd = 220,
         BonusUse, CollectionMelt = 230, CollectionSell, TriggerAdd = 300, TriggerRemove, TriggerRemoveDron,
         TriggerTake, CristallTake = 310, MobAdd = 320, MobRemove, MobDie, BossAdd = 350, BossFind, BossTargetProgress,
         BossDie, BossEvent, LootboxGet = 400, LootboxOpen, DaylikComplete = 420, DaylikMainComplete, TaskComplete,
         TreeProgress, MainTarget, EndOfGame = 450, CharacterCreate = 500, CharacterSelect, CharacterDelete,
         CharacterRename, CharacterAddXp = 520, CharacterLevelUp, CharacterRespec, CharacterDie = 530, CharacterRespawn,
         AbilityAdd = 550, AbilityUse, AccauntRegister = 1000, AccauntLogin, TutorialStep, DayReport, TerraBlockDestroy,
         OpenBox, CitizenAdd, LoyalistAdd, CraftArmor, CraftQuest, CraftMelt, Auction, Titan, CraftWinRate,
         OperationStart = 1900, Gift = 2000, SocDefend, SocTower, SocResearch, CraftPuzzle, StorageFind, SessionTime,
         Opros = 2008)
}
