#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The keys under which single values travel in the table of a request, reply or event.
    ENUM(EParameterCode, uint8_t, ControlCode, LoginReg, Password, ProfileData, Identity, Name, CharacterClass,
         EquipmentId, EquipmentPlace, LotsList, AuctionSortType, NotificationData, Money, Hero, HeroLvl, StartBonus,
         Race, CharactersListData, InventoryData, Entity, EntityType, EquipmentData, AuctionData,
         DestroyedEquipmentDataResult, ArmorType, Durability, Red, Blue, Yellow, Casin, PlayerFeature, Weight,
         Anomality, Raraty, EnchantValue, UserFirstName, UserLastName, Email, ElementId, Quantity, ElementsOrderData,
         LotId, EntityId, ElementsPrices, DomainConfiguration, ArmorPartsJson, RecieptsPage, RecieptId, RecieptJson,
         RecieptData, RecieptStage, RecieptType, RecieptStatus, RecieptInfo, RecieptStageData, RecieptsData,
         StartReciept, EndReciept, ReceivedDamage, EndRecieptTypes, Status, CraftQuestComplete, GetAllReciepts,
         GetElementPack, CraftTopList, NextCraftQuest, ModuleId, OldModuleId, NewModuleId, ArmortPartType, ClassType,
         Position, CraftExperience, CraftLevel, Experience, SkillPercent, CharacteristicType, CommonCharacterProfile,
         VictoryMastery, VictoryLuck, VictoryMutualAid, VictoryPrizes, VictoryIds, TaskComplete, TaskType, TaskName,
         TaskList, Craft, CurrencyValue, CurrencyType, CurrencyCrystals, CurrencyGold, CurrencyKeys, CurrencyHealBox,
         CraftHealth, CraftHealthTimer, CurrentShieldProgress, ShieldProgressSide, VictoryTerraCount,
         VictoryCombatPonetial, Item, VictoryGoldCoin, VictoryBlackCoin, ServerAnswer, ServerCommand, Characteristic,
         FirstBonuses, PosX, PosY, PosZ, TerraX, TerraY, Id, AchivementLsit, BuildingJson, Type, Stars, Health, Drones,
         RestoreTimer, RestoreValue, Counters, Action, BsonData, BonusType, Parameters = 127, Likes, Effect, Count,
         Equip, DialogLine, Person, Terras, Buildins, SimpleEvent, Owner, Level, Dialog, Ping, RulesData)
}
