#include "common/social/actions/SocialTrade.h"

#include <gtest/gtest.h>

#include "common/player/Player.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuilding.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/map/SocialMapSample.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    // A spaceport has offers, too, but nothing of a tower to be raised.
    TEST(SocialTradeTest, OnlyATowerSellsATowersBonuses)
    {
        const auto map = SocialMapSample::Create(ELocation::L5Kovcheg, 1);
        auto& group = *map->Players[0];
        auto& me = *group.Players[0];
        const auto offerIn = [&](bool inTower)
        {
            for (const auto& biom : map->BuildingBiomsData)
                if (IsTower(biom->building->TypeBuilding) == inTower)
                {
                    const auto id = biom->building->IdBiom;
                    group.GetBiom(id).Explored = true;
                    auto offer = MakeRef<SocialExchange>();
                    offer->From = MakeRef<AnyItem>(ECurrency::Trofey, 2);
                    offer->To = MakeRef<AnyItem>(ECurrency::Gold, 10);
                    biom->ListExchangesGold = {offer};
                    return std::pair(id, offer);
                }
            throw std::logic_error("there is no such biome");
        };
        PlayerParams owner{MakeRef<Player>(), MakeRef<TerraPlayer>()};
        owner.Player->Currencies.Gold = 100;
        SocialActor who{*map, group, me, owner};

        const auto [port, goods] = offerIn(false);
        EXPECT_TRUE(SocialTrade::TakeOfTower(who, port, *goods));
        EXPECT_EQ(owner.Player->Currencies.GetMoney(ECurrency::Gold), 100);
        const auto [tower, bonuses] = offerIn(true);
        EXPECT_FALSE(SocialTrade::TakeOfTower(who, tower, *bonuses));
        EXPECT_EQ(owner.Player->Currencies.GetMoney(ECurrency::Trofey), 2);
    }
}
