/*
 * Checks that a pack keeps its items under the one who gave them, and that its cost is the sum
 * over all givers. An item without a price adds nothing to the cost but is still listed.
 */
#include "common/social/SocialMapPack.h"

#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{
    TEST(SocialMapPackTest, IsWorthItsBonuses)
    {
        SocialMapPack pack("mine");
        pack.AddItems("a", {EBonus::UniAura2, 2});
        pack.AddItems("b", {EBonus::UniLuck, 1});
        pack.AddItems("b", {EBonus::UniShikatu, 3});
        pack.AddItems("a", {EBonus::RatingMain1, 1}); // has no price
        EXPECT_EQ(pack.GetCost(), 14'300);
        EXPECT_EQ(pack.GetItems().size(), 4u);
        EXPECT_EQ(pack.Items.size(), 2u);
    }
}
