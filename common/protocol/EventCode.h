#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What an event of the server tells. Values without a name belong to the connection itself.
    ENUM(EventCode, uint8_t, None, Notification, UpdateCharacterList, UpdateInventory, UpdateEquipment, UpdateAuction,
         Slots, UpdateElementPrices, UpdateDomainConfiguration, GetRecieptEvent, UpdateCommonCharacterProfile,
         VictoryPrizes, Currency, UpdateShieldProgress, HeroLevelUp, PlayerProfile, UpdateRecepts = 19, Craft,
         UpdateCraftExperience, GetCraftTopList, Counters, Allies, EquipmentAndInventory, Building, Terra,
         ReverseAttack, Lootbox, LootboxAwardPoints, ResearchLine, BuildingWall, TerraPlayer, Collections, Drons,
         LoadMap, TerraTrigger, Dayliks, TotalResults, TutorialOptoins, Daylik, UserList, ChatMessage, ChatMessages,
         Bonuses, ChatUnread, Friend, Info, ProgressTree, TerraBoss, Move, AddPlayer, Respawn, Defeat, AchiverTargets,
         UpdateRules, Dialog, Task, DayReport, Templates, Template, DialogEffect, Targets, QuestProfile,
         CharacteristicAdded, PlayerDiscoveredItems, Character, ActiveBonus, PlayerLocations, WinResult, Experience,
         ReferalCodeResult, ChengeReferalCode, TerraMusor, SocialReward, DebugData, Unlocks, ProgressTreePack, Time,
         UpdateInventoryItem, UpdateInventoryElement, InventoryParams, PlayerFeatures, UserCharacter, Bonus, Operations,
         LocationWars, LocationWar, OperationParty, OperationPartyOther, OperationInfo, ReceptPreview, PlayerRating,
         Goals, SocialMap, CurrencyNds, Account, FinishPazzle, HeroRating, ChatInfo, Friends, SocialMapPlayer,
         ResearchBlock, Lootget, Achivement, PlayersCount, OperationParties, OperationPartyAttack, DiscoveredItems, Log,
         ForFlyIco, Collection, ArmorPart, SocialTests, BonusDop, Trofeer, PlayerCraft, Titan, GameServerOffline = 225,
         AppStats, QueueState = 228, GameListUpdate, GameList, Socialism, SocialBrigads, SocialInvites, Market, Brigada,
         BuildingsData, DialogsAdmin, Archetype, PremiumShop, InfoSimple = 241, Goal, Ally, Dron, Skill, ArtBonuses)
}
