/*
 * Checks the comparison of two items, first the percentage alone and then the rows for two guns.
 * Compare returns three rows, and the last holds the differences between the weapons.
 */
#include "common/equipment/EqDif.h"

#include "common/equipment/Dressing.h"

namespace Trelvane::Common
{
    TEST(EqDifTest, PercentsAreOfTheLargerValue)
    {
        // The difference is divided by the larger value, so 50 to 100 is 50 and not 100, and two
        // zeros give 0. Halves go to the even number: 12.5 becomes 12, 37.5 becomes 38.
        for (const auto& [from, to, percent] : {std::tuple{50.0f, 100.0f, 50},
                                                {100.0f, 50.0f, -50},
                                                {0.0f, 0.0f, 0},
                                                {0.0f, 10.0f, 100},
                                                {8.0f, 9.0f, 11},
                                                {7.0f, 8.0f, 12},
                                                {5.0f, 8.0f, 38}})
            EXPECT_EQ(EqDif::EqDifPercent(from, to), percent) << from << " to " << to;
    }

    TEST(EqDifTest, ComparesTwoWeapons)
    {
        const auto hero = DressedHero(EWeapon::NoWeapon);
        const auto gun = PlainWeapon(EWeapon::Gladiator), other = PlainWeapon(EWeapon::Pulsar);
        other->Dops = {{EParamType::RangeHolder, 2}, {EParamType::RangeAccuracy, 0.2f}};
        const auto rows = EqDif::Compare(*gun, *other, *hero);
        ASSERT_EQ(rows.size(), 3u);
        EXPECT_EQ(rows[1].Holder, 9);
        EXPECT_EQ(rows[1].Accuracy, 70);
        // The other gun holds 9, so -50 means that it holds half as much.
        EXPECT_EQ(rows[2].Holder, -50);
        EXPECT_EQ(rows[2].DamageRadius, 15);
        EXPECT_EQ(rows[2].Reloading, -25); // twice as long
        EXPECT_EQ(rows[2].Accuracy, 10);
        EXPECT_EQ(rows[0].BaseDamage, 10);
    }
}
