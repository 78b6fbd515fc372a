#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The page inside a screen. The server hears of every change.
    ENUM(ESubScreen, int, None, LobbyRegistration, LobbyLobby, OuterNormal = 10, OuterBattle, Loading = 15,
         ShopDefence = 21, ShopEconomy, ShopCapsules, OuterRestore, OuterBuild, ShopFlags = 27, ShopImperiumInfo,
         ShopScienceTree = 30, ShopAllies, ShopDrones, ShopElements, ShopCollections, ShopUnlock, ShopFastBonuses,
         ShopFastResources, ShopGems = 41, ShopGold, ShopEssentials, ShopFeatured, ShopBonus, ShopSettings, ShopPacks,
         ShopStarterPacks, ShopPremium, ShopOperations, OuterMarket = 54, OuterUltraMarket, HeroGenerator = 60,
         OuterReport, OuterVictory, OuterDefeat, OuterMap, OuterChatOpen, OuterChat, OuterCharacteristic,
         OuterMainTarget, AchiverMission = 90, AchiverTargets, AchiverGoals, AchiverDayliks, PremiumShop = 100,
         MessageBox, OuterWinner, OuterLootboxes, OuterHelp, OuterKristall, OuterReferal, OuterNotification = 120,
         OuterOpeningChat, OuterOpeningInner, InnerOutfit = 201, InnerStats, InnerAbility, InnerClasses, InnerInventory,
         InnerAuction, InnerCraftTasks = 211, InnerCraftCrafting, InnerCraftMelting, InnerCraftFiring,
         InnerCraftElements, InnerCraftRules, InnerMap = 221, TutorialSkip, SocialMap = 250, SocialMapTitan = 252)
}
