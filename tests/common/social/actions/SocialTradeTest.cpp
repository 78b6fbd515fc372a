/*
 * Trades on the social map in two ways: with a building of a biome through TakeOfTower, and with
 * another player through Take. In both, From is what the taker receives and To is what he pays.
 * The goods are counted in the PlayerParams of whoever takes part, which the SocialActor ties to
 * the map and the group. As with moves, a Refusal that tests true means no trade.
 */
#include "common/social/actions/SocialTrade.h"

#include <gtest/gtest.h>

#include "common/player/Player.h"
#include "common/player/goods/PlayerCollectionTypes.h"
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
        // Finds the first building that is a tower, or the first that is not, and leaves it with a
        // single offer: 2 Trofey for 10 Gold. The list and the caller share the same offer, so the
        // one that is asked for is really there.
        const auto offerIn = [&](bool inTower)
        {
            for (const auto& biom : map->BuildingBiomsData)
                if (IsTower(biom->building->TypeBuilding) == inTower)
                {
                    const auto id = biom->building->IdBiom;
                    // Otherwise an unexplored biome could be the cause of a refusal.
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
        // Enough for the price of 10, so the spaceport's refusal is not for want of money.
        owner.Player->Currencies.Gold = 100;
        SocialActor who{*map, group, me, owner};

        const auto [port, goods] = offerIn(false);
        EXPECT_TRUE(SocialTrade::TakeOfTower(who, port, *goods));
        // A refused trade takes no payment.
        EXPECT_EQ(owner.Player->Currencies.GetMoney(ECurrency::Gold), 100);
        const auto [tower, bonuses] = offerIn(true);
        EXPECT_FALSE(SocialTrade::TakeOfTower(who, tower, *bonuses));
        EXPECT_EQ(owner.Player->Currencies.GetMoney(ECurrency::Trofey), 2);
    }

    TEST(SocialTradeTest, WhatIsPaidForComesIntoAFullStoreToo)
    {
        const auto map = SocialMapSample::Create(ELocation::L5Kovcheg, 1);
        auto& group = *map->Players[0];
        PlayerParams buyer{MakeRef<Player>(), MakeRef<TerraPlayer>()},
            seller{MakeRef<Player>(), MakeRef<TerraPlayer>()};
        SocialMapPlayer me, other;
        SocialActor who{*map, group, me, buyer}, owner{*map, group, other, seller};
        const auto& kinds = PlayerCollectionTypes::GetTaer(1);
        const auto bought = kinds[0]->Id, paid = kinds[1]->Id;
        // Asks for far more than a store holds and returns the count that was kept, which is the
        // limit.
        const auto fill = [](PlayerParams& player, ECollection kind)
        { return player.Player->Collections.AddCollection(kind, 1'000'000).Count; };
        const int full = fill(buyer, bought);
        // Both kinds must have the same limit, as full stands for either of them below.
        ASSERT_EQ(fill(seller, paid), full);
        // Exactly the price of the offer.
        buyer.Player->Collections.AddCollection(paid, 50, true);

        auto offer = MakeRef<SocialExchange>();
        offer->From = MakeRef<AnyItem>(bought, 40);
        offer->To = MakeRef<AnyItem>(paid, 50);
        // The offer is placed with the seller, from whom the buyer then takes it.
        seller.Player->ListExchanges = {offer};
        ASSERT_FALSE(SocialTrade::Take(who, owner, *offer, false));
        // Both stores were at their limit, yet the 40 bought and the 50 paid arrive in full on top
        // of it.
        EXPECT_EQ(buyer.GetCount(AnyItem(bought, 1)), full + 40);
        EXPECT_EQ(seller.GetCount(AnyItem(paid, 1)), full + 50);
    }
}
