/*
 * Prices a requested change of classes and characteristics, then carries it out. Respec::Check
 * compares the hero with a RespecRequest and returns either a cost in experience and gold or an
 * error; only the Do of that cost changes the hero. The fixture keeps one player and one hero, and
 * each request starts as a picture of that hero, so a test alters just what it asks for.
 */
#include "common/player/heroes/Respec.h"

#include <gtest/gtest.h>

#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PreviousClasses.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/requests/RespecRequest.h"

namespace Trelvane::Common
{
    // A hero of level 13 in the second league, with a class point and 150 + 3000 experience to spend. His league has
    // 22,250 in all.
    class RespecTest : public testing::Test
    {
    protected:
        using enum EHeroClass;

        RespecTest()
        {
            // League 1 needs at least 700 citizens: with 699 the same request is refused at the
            // end of LevelAndLeagueAreNotForTheAsking.
            player.Results.TotalCitizensCount = 700;
            hero.AddClass(Warlok);
            hero.Level = 13;
            hero.League = 1;
            hero.Experience = 3000;
            hero.Characteristics->Power.Percent = 10;
        }
        // The league in LeagueData is static and outlives the fixture, so it goes back to 0 for
        // the tests that follow.
        ~RespecTest() override { LeagueData::SetLeague(0); }

        RespecRequest Ask(std::vector<EHeroClass> classes, int power, int speed = 0) const
        {
            RespecRequest request(hero, 0);
            request.Classes = std::move(classes);
            // The request must own its Characteristics. If it shared those of the hero, each call
            // would change him too, and the rows below would be priced against the last one asked
            // for.
            request.Characteristics->Power.Percent = power;
            request.Characteristics->Speed.Percent = speed;
            return request;
        }

        Player player;
        Character hero;
    };

    TEST_F(RespecTest, WhatItCostsAndWhatCannotBe)
    {
        constexpr int refused = -1;
        struct Row
        {
            const char* What;
            RespecRequest Request;
            int Experience, Gold;
        };
        // A percent up to 18 is worth 9 points, and a point costs 12.5 experience or brings 14
        // gold. From 10 to 12 that makes 18 points, so 225 experience; from 10 to 8 it makes 252
        // gold. A neighbouring class costs 5% of the league's 22,250, cut to 1112. Another line
        // costs 20%, which is 4450 and more than the 3150 he has.
        const Row rows[] = {
            {"a new class", Ask({Warlok, Warrior}, 10), 0, 0},
            {"points move", Ask({Warlok, Warrior}, 4, 6), 0, 0},
            {"points are bought", Ask({Warlok}, 12), 225, 0},
            {"points are sold", Ask({Warlok}, 8), 0, 252},
            {"the next tier", Ask({Warlok, Mag}, 18), 900, 0},
            {"a neighbour on the line", Ask({Shadow}, 10), 1112, 0},
            {"another line is too dear", Ask({Warrior}, 0, 10), refused},
            {"too many points", Ask({Warlok, Mag}, 36), refused},
            {"a tier without its skill", Ask({Warlok, Mag}, 17), refused},
            {"beyond the limit", Ask({Warlok}, 19), refused},
            {"a line without a class", Ask({Warlok}, 9, 1), refused},
            {"points from below 0", Ask({Warlok}, 18, -8), refused},
            {"too many classes", Ask({Warlok, Warrior, Guard}, 10), refused},
            {"no class", Ask({}, 0), refused},
            {"a class twice", Ask({Warlok, Warlok}, 10), refused},
            {"an unknown class", Ask({Warlok, static_cast<EHeroClass>(200)}, 10), refused},
        };
        for (const auto& row : rows)
        {
            const auto cost = Respec::Check(player, hero, row.Request);
            // Refused rows leave out Gold, which is then 0 and matches the 0 used here for a
            // missing cost.
            EXPECT_EQ(cost ? cost->Experience : refused, row.Experience) << row.What << ": " << cost.Error();
            EXPECT_EQ(cost ? cost->Gold : 0, row.Gold) << row.What;
        }
    }

    TEST(RespecPointsTest, AStepCountsByThePercentThatItReaches)
    {
        struct Row
        {
            int From, To, Points;
        };
        // Buying 19 costs 12 but returning to 18 gives back only 9, because the step down reaches
        // 18. From 16 to 20 the steps reach 17 and 18 for 9 each, then 19 and 20 for 12 each.
        for (const auto& row : {Row{18, 19, 12}, {19, 18, -9}, {36, 37, 15}, {37, 36, -12}, {16, 20, 9 + 9 + 12 + 12}})
        {
            // The const covers only the Character itself. Characteristics sits behind a pointer,
            // so its percents can still be set.
            const Character hero, wanted;
            hero.Characteristics->Power.Percent = row.From;
            wanted.Characteristics->Power.Percent = row.To;
            EXPECT_EQ(Respec::CountSkillPoints(hero, wanted), row.Points) << row.From << " to " << row.To;
        }
    }

    TEST_F(RespecTest, LevelAndLeagueAreNotForTheAsking)
    {
        auto request = Ask({Warlok}, 10);
        request.Level = 60;
        EXPECT_FALSE(request.CanUpdateCharacter(hero));
        // The level is put right again, so that only the league can be the reason for the refusals
        // below.
        request.Level = hero.Level;
        for (const int league : {-1, 0, 2, 99})
        {
            request.League = league;
            EXPECT_FALSE(Respec::Check(player, hero, request)) << league;
        }
        hero.League = 0;
        request.League = 1;
        EXPECT_TRUE(Respec::Check(player, hero, request));
        player.Results.TotalCitizensCount = 699;
        EXPECT_FALSE(Respec::Check(player, hero, request));
    }

    TEST_F(RespecTest, AResetTakesWhatTheOldClassGaveAndLeavesADebt)
    {
        for (const auto& [id, ability] : PlayerAbilityCollection::Abilities())
            if (ability.Class == Warlok)
                hero.AddAbility(-1, id);
        ASSERT_GT(hero.Abilities.GetAbilitiesCount(), 0);
        hero.Level = 20; // 5450 from his levels
        hero.Experience = 1000;
        auto request = Ask({Warrior}, 0, 10);
        // These are results, not wishes: the hero must get the strength that 10 percent yields,
        // 25, and no gold, whatever the request claims.
        request.Characteristics->Speed.Strenght = request.Characteristics->Speed.LvlStrenght = 9999;
        request.Gold = 9999;

        const auto cost = Respec::Check(player, hero, request);
        ASSERT_TRUE(cost) << cost.Error();
        cost->Do(player, hero, request);
        EXPECT_EQ(hero.Characteristics->Power.FullStrenght(), 0);
        EXPECT_EQ(hero.Characteristics->Speed.FullStrenght(), 25);
        EXPECT_EQ(hero.Abilities.GetAbilitiesCount(), 0);
        EXPECT_EQ(hero.PreviousClasses->Classes, std::vector{Warlok});
        EXPECT_EQ(player.Currencies.Gold, 0);

        EXPECT_EQ(hero.AddExperience(50), 20);
        // The debt stays in Experience as a negative number, here -3400, and his level remains 20.
        // With the 5450 from his levels he has 2050 left, too little for another 4450.
        EXPECT_EQ(hero.Experience, 1000 - 4450 + 50);
        EXPECT_FALSE(Respec::Check(player, hero, Ask({Guard}, 0))) << "it is spent";
    }
}
