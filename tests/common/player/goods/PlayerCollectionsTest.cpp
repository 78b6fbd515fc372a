/*
 * Covers the collection kinds, whose prices build on one another by level, and the player's store
 * of them. The store limits the total of a level, not of a kind, and melting takes lower kinds out
 * of it. The amounts held are read back through ToString, which shows that a refused melt changes
 * nothing.
 */
#include "common/player/goods/PlayerCollections.h"

#include <gtest/gtest.h>

#include "common/player/goods/PlayerCollectionTypes.h"

namespace Trelvane::Common
{
    using C = ECollection;

    TEST(PlayerCollectionTypesTest, ThePriceOfAKindFollowsFromItsParts)
    {
        // A price is that of the parts plus a fifth. At the prices listed here, T6Gin is 125 *
        // 1980 + 25 * 21'780 + 5 * 217'080 = 1'877'400, and 1.2 times that is 2'252'880.
        const std::pair<C, int> costs[] = {{C::None, 0},          {C::T1Ether, 30},          {C::T2Goods, 180},
                                           {C::T3Tomb, 1980},     {C::T4Negator, 21'780},    {C::T5Pearl, 217'080},
                                           {C::T6Gin, 2'252'880}, {C::T6Treasure, 2'252'880}};
        for (const auto& [kind, cost] : costs)
            EXPECT_EQ(PlayerCollectionTypes::Type(kind).GoldCost, cost) << NameOf(kind);
        EXPECT_EQ(PlayerCollectionTypes::Type(C::T6Gin).NeedsInfo(),
                  "T6Gin = T3KillDust: 125 + T4Dominant: 25 + T5CyberVirus: 5");
        const auto needs = PlayerCollectionTypes::Type(C::T3Graviorum).Needs1Level();
        ASSERT_EQ(needs.size(), 2u);
        EXPECT_EQ(needs[0].ToString() + needs[1].ToString(), "T1Poison: 25T1Ether: 25");
        EXPECT_EQ(PlayerCollectionTypes::GetTaer(0).size(), 2u);
        EXPECT_EQ(PlayerCollectionTypes::GetRandom(6).Level, 6);
        EXPECT_THROW(PlayerCollectionTypes::Type(C(38)), std::out_of_range);
    }

    TEST(PlayerCollectionsTest, WhatDoesNotFitIsLost)
    {
        PlayerCollections held;
        held.AddCollection(C::T1Poison, 190);
        // Both kinds share the 200 places of level one: 190 + 11 is too much, 190 + 10 just fits.
        EXPECT_TRUE(held.IsOverLimit(C::T1Ether, 11));
        EXPECT_FALSE(held.IsOverLimit(C::T1Ether, 10));
        EXPECT_EQ(held.AddCollection(C::T1Ether, 20).Count, 10);

        // A level that is overfull already neither takes more nor gives away what it has.
        held.AddCollection(C::T1Ether, 50, true);
        EXPECT_EQ(held.AddCollection(C::T1Ether, 5).Count, 60);
        EXPECT_EQ(held.AddCollection(C::T1Ether, -5).Count, 55);
        held.Bonus = 80;
        EXPECT_EQ(held.GetLevelLimit(1), 280);
        EXPECT_EQ(held.GetLevelLimit(2), 200);
    }

    TEST(PlayerCollectionsTest, MeltingTakesWhatItCosts)
    {
        PlayerCollections held;
        held.AddCollection(C::T1Poison, 60);
        EXPECT_EQ(held.GetMeltCollectionLimit(C::T3Graviorum), 0);
        held.AddCollection(C::T2Altheorum, 12);
        // One piece takes 25 T1Poison and 5 T2Altheorum, so 60 / 25 and 12 / 5 both allow two.
        EXPECT_EQ(held.GetMeltCollectionLimit(C::T3Graviorum), 2);
        // Beside too many, zero and negative, this refuses a kind of the lowest level and a count
        // whose product with 25 would not fit into an int.
        for (const auto& refused : {PlayerCollection{C::T3Graviorum, 3},
                                    {C::T3Graviorum, 0},
                                    {C::T3Graviorum, -1},
                                    {C::T1Poison, 1},
                                    {C::T3Graviorum, 1 << 30}})
            EXPECT_FALSE(held.TryMeltCollection(refused)) << refused.ToString();
        EXPECT_EQ(held.ToString(), "T1Poison: 60, T2Altheorum: 12");
        EXPECT_TRUE(held.TryMeltCollection({C::T3Graviorum, 2}));
        // 2 * 25 and 2 * 5 are taken. The molten piece itself is not added by this call.
        EXPECT_EQ(held.ToString(), "T1Poison: 10, T2Altheorum: 2");
        // Change sets the amount and returns the difference: 7 - 10 = -3.
        EXPECT_EQ(held.Change({C::T1Poison, 7}), -3);
        EXPECT_EQ(held.Change({C::T1Ether, 7}), 7);
    }
}
