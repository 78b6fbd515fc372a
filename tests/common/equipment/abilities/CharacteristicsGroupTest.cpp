/*
 * Checks how a characteristic grows and what follows from it. Use in fights raises its percent,
 * the percent gives a value, and the six values together give eight primaries. When a value rises,
 * the base primaries rise too, and points the player placed in them shrink by the same amount.
 */
#include "common/equipment/abilities/CharacteristicsGroup.h"

#include "common/equipment/Dressing.h"
#include "common/protocol/requests/UseAbiCommand.h"

namespace Trelvane::Common
{
    TEST(CharacteristicsGroupTest, PrimariesFollowFromTheValues)
    {
        struct Case
        {
            std::array<int, 6> Values; // power, intellect, wisdom, speed, dexterity, endurance
            std::array<float, 8> Primaries;
        };
        for (const auto& [v, expected] :
             {Case{{1, 1, 1, 1, 1, 1}, {5, 5, 5, 5, 5, 5, 5, 5}},
              Case{{2, 1, 1, 1, 1, 1}, {7, 7.5f, 5.75f, 6, 6.25f, 6.5f, 6, 7}},
              Case{{4, 3, 2, 5, 1, 6}, {30.75f, 38.25f, 35.25f, 26.125f, 25.75f, 34.75f, 25.875f, 36.25f}},
              Case{{7, 7, 7, 7, 7, 7}, {86, 86, 86, 86, 86, 86, 86, 86}}})
        {
            const auto p = CharacteristicsGroup::GetPrimariesBase(v[0], v[1], v[2], v[3], v[4], v[5]);
            // The exact comparison of floats works because the expected numbers are whole or end
            // in quarters or eighths, which a float holds without rounding.
            EXPECT_EQ((std::array{p.MeleeAttack, p.MagicAttack, p.RangeAttack, p.MeleeDefence, p.MagicDefence,
                                  p.RangeDefence, p.Mind, p.Body}),
                      expected);
        }
    }

    TEST(CharacteristicsGroupTest, PercentGivesTheValue)
    {
        // Value and uses do not step together. From 18 to 19 percent the value stays 4 while the
        // uses go from 9 to 12, and from 5 to 6 it is the value that changes.
        for (const auto& [percent, value, blocked, uses] : {std::array{5, 1, 0, 9},
                                                            {6, 2, 6, 9},
                                                            {18, 4, 18, 9},
                                                            {19, 4, 18, 12},
                                                            {37, 6, 36, 15},
                                                            {53, 6, 36, 15},
                                                            {60, 7, 36, 15}})
        {
            Characteristic own(EParamType::CharPower);
            own.SetSkillPercent(percent);
            EXPECT_EQ(own.Value(), value) << percent;
            EXPECT_EQ(own.GetBlockedProcent(), blocked) << percent;
            EXPECT_EQ(own.GetTaerMod(), uses) << percent;
        }
        EXPECT_EQ(CharacteristicsGroup::GetValueByPercent(50, 6), 7);
        EXPECT_EQ(CharacteristicsGroup::GetValueByPercent(10, 5), 5);
    }

    TEST(CharacteristicsGroupTest, PlacedPointsGiveWayToARisingBase)
    {
        const auto hero = DressedHero(EWeapon::NoWeapon);
        auto& power = hero->Characteristics->Power;
        power.Percent = 5;
        const auto gained = power.AddSkillPercent(1, *hero);
        ASSERT_TRUE(gained.Primaries);
        // From 5 to 6 percent the value goes from 1 to 2. The gain is the difference between the
        // first two rows of the primaries test, 7.5 - 5 = 2.5.
        EXPECT_FLOAT_EQ(gained.Primaries->MagicAttack, 2.5f);
        EXPECT_FALSE(power.AddSkillPercent(1, *hero).Primaries); // the value stays

        power.Percent = 5;
        hero->Levelup.Primaries->MagicAttack = 4;
        const auto covered = power.AddSkillPercent(1, *hero);
        EXPECT_FLOAT_EQ(covered.Primaries->MagicAttack, 0);
        // The base rose by 2.5 and the 4 placed points give up as much, so 1.5 remain and the gain
        // reported is 0. Where nothing was placed the points stay at 0 and do not turn negative.
        EXPECT_FLOAT_EQ(hero->Levelup.Primaries->MagicAttack, 1.5f);
        EXPECT_FLOAT_EQ(hero->Levelup.Primaries->MeleeAttack, 0);
    }

    TEST(CharacteristicsGroupTest, OnlyHardFightsTeach)
    {
        const auto hero = DressedHero(EWeapon::NoWeapon);
        auto& power = hero->Characteristics->Power;
        UseAbiCommand use;
        use.Count = 20;
        use.EnemyHard = EEnemyHard::Medium;
        EXPECT_FALSE(power.UseAbility(*hero, use));
        use.EnemyHard = EEnemyHard::Hard;
        EXPECT_TRUE(power.UseAbility(*hero, use));
        // Twenty uses are more than twice the 9 asked for at low percents, yet they bring one
        // percent, and the counter starts again from 0 without the rest.
        EXPECT_EQ(power.Percent, 1);
        EXPECT_EQ(power.AbiUseCount, 0);
    }

    TEST(CharacteristicsGroupTest, OnlyPrimariesAboveZeroDecrease)
    {
        Primaries primaries;
        primaries.Body = 3;
        // Body does not count here, so 3 points in it alone are not enough. MagicDefence is then
        // the only one that can lose a point.
        EXPECT_FALSE(primaries.TryDecrease());
        primaries.MagicDefence = 2;
        EXPECT_TRUE(primaries.TryDecrease());
        EXPECT_FLOAT_EQ(primaries.MagicDefence, 1);
    }
}
