/*
 * Explores a biome by paying its price in two parts and follows how the price of another one grows
 * with each payment that reaches the full price or comes after it.
 */
#include "common/social/map/SocialMapBiomData.h"

#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{
    TEST(SocialMapBiomDataTest, ExploringOneBiomMakesTheOthersDearer)
    {
        std::vector<Ref<SocialMapBiomData>> bioms;
        for (const auto id : {EBiom::Seven, EBiom::Nine, EBiom::Ten})
            bioms.push_back(MakeRef<SocialMapBiomData>(id, 2));
        auto& nine = *bioms[1];
        const auto& ten = *bioms[2];
        EXPECT_TRUE(bioms[0]->Explored); // where the group has landed
        EXPECT_EQ(nine.Price, 100);

        nine.ResearchBiom(60, bioms);
        EXPECT_FALSE(nine.Explored);
        nine.ResearchBiom(40, bioms);
        EXPECT_TRUE(nine.Explored);

        std::vector<int> prices{ten.Price};
        for (int i = 0; i < 3; ++i)
        {
            nine.ResearchBiom(1, bioms);
            prices.push_back(ten.Price);
        }
        // Each price is the last one times 1.2 without its fraction: 144 gives 172.8, so 172, and
        // that gives 206.4, so 206.
        EXPECT_EQ(prices, (std::vector{120, 144, 172, 206}));
    }
}
