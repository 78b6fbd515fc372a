#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What the shop sells; also the keys of the features that a player has bought.
    ENUM(EShopItem, int, None, LandingLanding = 7, LandingStronghold, LandingDroidFarm, LandingAegis, GoldPack1 = 17,
         GoldPack2, GoldPack3, GoldPack4, GoldPack5, KeysPack1, KeysPack2, KeysPack3, RC1, RC2, RC3, DronPack1,
         DronPack2, DronPack3, AllyPack1, AllyPack2, AllyPack3, StarterPack = 50, Health = 70, Lootbox1 = 131, Lootbox2,
         ArchiPack, PackEnd, AwardPoints = 1001, AuctionSpace, InventorySpace, HeroSlots, Drons = 1010, Lifes, XP,
         CrystalsPacks, Kristall = 1500)
}
