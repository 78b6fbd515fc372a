/*
 * Covers research on buildings, from a single form up to the whole list that a league offers. A
 * line opens its forms in turn as their counts fill up, a research is upgraded one step at a time
 * against the clock, and a block's cost and duration follow from its level. PlayerResearches keeps
 * the lines by building and creates them when installs are counted.
 */
#include "common/terra/holding/PlayerResearches.h"

#include "common/player/Times.h"

namespace Trelvane::Common
{
    TEST(ResearchLineTest, FormsOpenOneAfterTheOther)
    {
        ResearchLine line;
        EXPECT_EQ(line.GetOpenForm(), 0);
        EXPECT_EQ(line.GetOpenResearch(), line.GetForm(0));
        line.GetForm(0)->Count = 15;
        line.GetForm(1)->Count = 29;
        EXPECT_EQ(line.GetOpenForm(), 1);
        EXPECT_EQ(line.GetOpenResearch(), line.Forms[1]);
        // The answer is true for -1 and 2, neither of them the open form, and false for the open
        // form 1, so true cannot be read as "this form is open".
        for (const int form : {-1, 2})
            EXPECT_TRUE(line.TrySelectForm(form)) << form;
        EXPECT_FALSE(line.TrySelectForm(1));
        // One more than the 29 above completes form 1. There is no third entry to research then,
        // so GetOpenResearch goes back to Forms[0].
        line.GetForm(1)->Count = 30;
        EXPECT_EQ(line.GetOpenForm(), 2);
        EXPECT_EQ(line.GetOpenResearch(), line.Forms[0]);
    }

    TEST(ResearchTest, OneUpgradeAtATime)
    {
        Times::Now = 1000;
        Research research;
        EXPECT_TRUE(research.CanUpgrade());
        research.LastUpgrade = Times::Now;
        EXPECT_FALSE(research.CanUpgrade());
        ++Times::Now;
        EXPECT_TRUE(research.CanUpgrade());
        EXPECT_EQ(research.GetUpgradeTime(), 180);
        research.Up = 9;
        EXPECT_FALSE(research.CanUpgrade());
        // The time doubles with each step: 180 * 2^9 = 92160 seconds. At 9 no upgrade is allowed
        // any more, but the time can still be asked for.
        EXPECT_EQ(research.GetUpgradeTime(), 512 * 180);
    }

    TEST(ResearchBlockTest, CostsAndTimesGrow)
    {
        struct Case
        {
            int Level, Cost, Seconds;
        };
        ResearchBlock block;
        // Time starts at 600 seconds and doubles: level 6 gives 600 * 64 = 38400, while level 7
        // would give 76800 and is held at 43200, which is 12 hours. The cost has no such ceiling
        // in these cases; from level 6 on it is (level - 1) * 1000.
        for (const auto& [level, cost, seconds] : {Case{0, 250, 600}, Case{6, 5000, 38400}, Case{7, 6000, 43200},
                                                   Case{12, 11000, 43200}, Case{40, 39000, 43200}})
        {
            block.Lvl = level;
            EXPECT_EQ(block.GetStartCost(), cost) << level;
            EXPECT_EQ(block.GetResearchTime(), seconds) << level;
        }
    }

    TEST(PlayerResearchesTest, LeagueShowsItsKinds)
    {
        const auto kinds = [](bool quickBuild, int league)
        {
            std::vector<int> ids;
            for (const auto& line : PlayerResearches().GetAllResearches(quickBuild, league))
                ids.push_back(ToNumber(line->Id));
            return ids;
        };
        EXPECT_EQ(kinds(false, 0), (std::vector{10, 11, 20}));
        EXPECT_EQ(kinds(true, 1), (std::vector{10, 11, 12, 13, 20, 21, 22, 23}));
        EXPECT_EQ(kinds(false, 2), (std::vector{10, 11, 12, 13, 14, 15, 20, 22, 24}));
        EXPECT_TRUE(kinds(true, -1).empty());
        EXPECT_EQ(kinds(true, 5), kinds(true, 4)); // the last league brings none
    }

    TEST(PlayerResearchesTest, InstalledBuildingsCount)
    {
        PlayerResearches researches;
        researches.AddInstallCount(EBuilding::DTurret, 2, 1);
        const auto line = researches.GetResearchLine(EBuilding::DTurret);
        // Counting an install for form 2 creates forms 0 and 1 before it as well.
        EXPECT_EQ(line->Forms.size(), 3);
        EXPECT_EQ(line->Forms[2]->Count, 1);
        researches.UskorXpBuilding(EBuilding::DTurret);
        researches.UskorXpBuilding(EBuilding::DTurret);
        EXPECT_EQ(line->Forms[1]->Count, 30);
        researches.SetForms(EBuilding::DTurret, 2);
        // The line was fetched before these calls and still shows their effect, so it is the
        // stored object and not a copy, and no second line has been added for the same building.
        EXPECT_EQ(researches.Researchs.size(), 1);
        EXPECT_EQ(line->GetOpenForm(), 2);
    }
}
