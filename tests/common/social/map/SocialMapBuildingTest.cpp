/*
 * Checks the rules for single things on the map: how monsters merge, which place in a biome is
 * free, and how many figures show a monster. The expected numbers lie on the edges of the rules,
 * so a change in rounding or in a limit shows at once.
 */
#include "common/social/map/SocialMapBuilding.h"

#include "common/social/map/WayMonster.h"

namespace Trelvane::Common
{
    namespace
    {
        std::vector<Ref<SocialMapBuilding>> Monsters(int count, int strength)
        {
            std::vector<Ref<SocialMapBuilding>> monsters;
            for (int i = 0; i < count; ++i)
            {
                monsters.push_back(MakeRef<SocialMapBuilding>(EBiom::Four));
                monsters.back()->StrengthMax = monsters.back()->CountStrength = strength;
                monsters.back()->IdIco = 3;
            }
            return monsters;
        }
    }

    TEST(SocialMapBuildingTest, MonstersMergeAtThreeQuartersOfTheirStrength)
    {
        struct Case
        {
            int Count, Strength, Merged;
        };
        // The merged strength is three quarters of the sum: five of 21 make 105, so 78.75, which
        // becomes 79. Halves go to the even number: 22.5 becomes 22, but 25.5 becomes 26.
        for (const auto& [count, strength, merged] :
             {Case{2, 20, 30}, {3, 20, 45}, {5, 21, 79}, {2, 15, 22}, {2, 17, 26}})
        {
            auto all = Monsters(count, strength);
            // He is in main but not among those that merge, and must be left alone.
            const auto bystander = Monsters(1, 9).front();
            auto main = all;
            main.push_back(bystander);
            const auto one = SocialMapBuilding::MergerOfMonster(main, all);
            EXPECT_EQ(one->StrengthMax, merged) << count << " of " << strength;
            EXPECT_EQ(one->CountStrength, merged);
            EXPECT_EQ(one->IdIco, 3);
            EXPECT_NE(one->_id, all.front()->_id);
            // The merged ones are taken out of main, but the new one is not put in; that is left
            // to the caller.
            EXPECT_EQ(main, std::vector{bystander});
        }
    }

    TEST(SocialMapBuildingTest, TakesTheFirstFreePlaceOfItsBiom)
    {
        std::vector<Ref<SocialMapBuilding>> mines;
        const auto take = [&](EBiom biom, int place)
        {
            mines.push_back(MakeRef<SocialMapBuilding>(biom, ESocMapBuilding::Mine));
            mines.back()->Position = place;
        };
        take(EBiom::Four, 1);
        take(EBiom::Four, 3);
        take(EBiom::Five, 2);
        // Places 1 and 3 are taken, and the 2 that is taken in Five does not count for Four.
        EXPECT_EQ(SocialMapBuilding::GetPosition(mines, EBiom::Four, 3), 2);
        take(EBiom::Four, 2);
        // Zero means that all three places are taken, so real places start at 1.
        EXPECT_EQ(SocialMapBuilding::GetPosition(mines, EBiom::Four, 3), 0);
    }

    TEST(SocialMapBuildingTest, FiguresFollowStrength)
    {
        SocialMapBuilding monster;
        // The number does not simply grow with strength: 31 to 38 show two figures, 39 to 45 one,
        // and 46 to 63 two again.
        for (const auto& [strength, figures] :
             std::map<int, int>{{64, 3}, {63, 2}, {46, 2}, {45, 1}, {39, 1}, {38, 2}, {31, 2}, {30, 1}})
        {
            monster.CountStrength = strength;
            EXPECT_EQ(monster.GetCountMonster(), figures) << strength;
        }
    }
}
