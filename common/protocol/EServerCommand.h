#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Small requests that carry nothing but their code. Some are for developers: the server checks who asks.
    ENUM(EServerCommand, int, HarvesterResource = 500, ElementByCrystall, AddAchivements, DeleteAchivements,
         TakeLocationBonus, ClearInventory = 1000, ResetVictoryBonus, StartItems, AllItems, AllReciepts, AllElements,
         ClearBD, Collections, DronXp, CapsulePoint, PushAndWipe, TryEndGoldDay, AddfractionTrast, AllRules, GameStart,
         BossCaptureTerra, Loyalists, DaylikAdd, DaylikChange, BigAccunt, Bonuses, DevMod, ConnectToRandom,
         ConnectToRandomOnline, AddBossToSilver, BossProgression, BuildsUp, BossTimer, EndOfGame, SaveDB,
         TargetProgress, WeaponSwitch, TaskAdd, DaylikComplete, Win, WinGame, TerraMusor, AddCitizen, DebugData,
         Unlockers, AddOfficer, RemoveCitizens, AddCitizens, StopActiveBonus, SpecCurrencies, UpComplects,
         EnchEquipment, UpEquipment, UpEquipment5, EnchEquipment60, EnchEquipment1000, EjectModules, AddAlly, Loyalist,
         UpEquipmentFull, AddPlayers, Day, Raund, ReOperations, HlamSAbilkami, RemovePlayers, GetReceptsPreview,
         GoalComplete, DaylikSpeedup, GetNds, DropOpenCounter, AddFlag, SendSystemMessage, ChatInfo,
         SendDebugMessageAll, SendDebugDDoS, SendSingleMessageDebug, SendTestAddFreands, MainDaylikSpeedup,
         SendDropRatingCash, AddFlag100, BoxSilver, DaylikAddAll, Loot100, OpenEncounters, GetPlayersCount, TakeDron,
         TakeAlly, BoxBoss, BossTimer1m, BossCaptureTerraNear, Podstvolnik, SendLogs, SendLogsAll, TestAddLikes,
         SpecModules, FakeSocTestStart, AddPlayersToSocial, SocialDays10, SocialMineOrLair, SocialMapAddMonster,
         SocialMapVisibleMonster, AddPlayerToSocial, UseCraftArmor, UpdateInfo, SaveDBToGlobal, CloseEncounters,
         AddBigPrize, StertResEvent, AllForms, DropExpressTutor, SpeedSheep, AddDron, TitanProrgess, GetInvites,
         AddDayInGame, GetMarket, GetBrigada, ResetMarket, GetNameEvent, GetDialogs, GetPremiumShop, CraftDefeatInQuest,
         AwakeTimerEvent, ArmorSkins, DayCalcSkill, SendEventMessages, SendAddQuest, DeleteEvents, BuyArmorSkin,
         SkipExpressTutor, ArtBonusBuy, AutoSpeedUpDaylik, SocialMapDeleteMonster = 1228)
}
