#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The request that a message to the server makes.
    ENUM(OperationCode, int, CustomOp, Registration, Login, GetProfile, CreateCharacter, RemoveCharacter,
         TryWearEquipment, TryUnwearEquipment, GetLots, TryBuyLot, PublishLot, UnpublishLot, SelectCharacter,
         GetInventory, VidachaLots, EndVidacha, DestroyEquipment = 17, CreateArmor, EnchantEquipment, SellElement,
         OrderElement, GetElementsOrders, ReceiveElement, SaveReservedFieldsForCharacter, Logout, TakeDestroyResult,
         GetElementPrices, SaveReciept, GetReciept, InsertModule, RemoveModule, AddClass = 33, RemoveClass, AddAbility,
         RemoveAbility, SetCraftExperience, SetExperience, SetSkillPercentValue, RequestVictoryPrizes, SelectLootbox,
         GetRecieptStage, GetRecieptInfo, GetReciepts, CraftQuestComplete, GetAllReciepts, CraftQuestNext, StartReciept,
         EndReciept, LastRecieptQuest, ChangeCurrency, UpdateCurrency, GetCraftHealthTimer, CraftHealthTimerSecond,
         GetShieldProgress, TakeShieldPrize, GetSetFirstBonuses, RemoveReciept, EndMelting, RemoveElement, GetQuestTop,
         AddAllArmorParts, CraftWeapon, ExecuteServerCommand = 66, IncreaseMaxAllyForce = 70, UseAbi,
         DecreaseRandomAvaliableCharacteristicProgress, GetAchivements = 74, GetElementPack, CompleteTask = 99,
         TaskStarted, GetTaskList, PlayerFeature, FiendFriends = 222, DebugGame, JoinRandomGame = 225, JoinGame,
         CreateGame, LeaveLobby, JoinLobby, Authenticate, ChangeGroups = 248, Ping, GetProperties = 251, SetProperties,
         RaiseEvent, Leave, Join, BuySpeedUp, OrderAlly, ChangeAllyCount, AllyKilled, UseShop = 270, SetAllyExperience,
         AddBuilding, DecreaseTimedValues, UpdateCounters, OrderDrons, AddBonus, AddTask, AddNewEquipment, AddAlly,
         DialogEffect, Dialog, Respec, DeviceStatisticGet, DeviceStatisticAdd, GetTerra, SaveTerra, BuildingAction,
         ReverseAttak, OpenLootbox, OrderCollection, OrderMelt, AddCollection, BuildingWalls, TriggerTake, ChangeDron,
         None, SelectNextForm, TriggerAdd, LootRaspoznatj, ChangeLogin, DaylikAction, TutorialOptoins, UserList,
         ChatMessage, ChatMessages, GameStatus, GameEvent, BattleResult, Destroy, BuyBonus, PersonKill, FriendCommand,
         UseBonus, SaveText, GetLootboxes, GetUserCharacter, GetProgressTree, BossAction, JumpToTerra, Move,
         AddCitizens, Respawn, ChangeCollection, TerraCommand, ChangeCitizensTotal, TerraChange, BuyCurrency,
         GetDayReport, GetTemplate, BuildingTemplate, SessionQuest, LevelupTake, MaxCP, GetRating, Objedinitj,
         UpgradeEquipmentFeature, DaylikAddCount, ReferalCode, PyramidReward, ChengeReferalCode, TutorialCommand,
         OpenBox, TerraMusor, AddLoyalists, SilverTerra, TerraRewardsAdd, Unlock, Time, BuyHero, DaylikBonus,
         DialogLink, GetOperations, LocationWars, LocationPlayers, GetPlayerInfo, HeroMessage, HideName,
         OperationCommand, EquipAbilityWeapon, TerraExplore, SocialMap, SocialMapExchange, GroupChatMessages, GoalTake,
         DayBonus, Petrol, SetEquipmentState, Gift, SocialGift, ResourceExchange, BiomResearch,
         SocialMapBuildingExchange, SocialTask, ResearchBlock, LootToGold, Lootget, DaylikSpeedup, GetMiniTerra,
         TriggersRemove, ProgressTreeSelect, LootSendTo, BoxBoss = 384, UsePyramid, EquipmentToSocial, CraftBuyHero,
         BuyCraftMelt, ChangeNick, TitanCommand, UnlockProgress, RewardExchange, Skill, TutorialStep, TutorialExpress,
         SocialAuth, AddItem, GetInvites, MarketBuy, BrigadaEdit, AddWins, GetPremiumShop, Opros, ArtBonusRemove,
         ArtBonusChange, ArtBonusCombine, ArtBonusActivate, ArtToLoot)
}
