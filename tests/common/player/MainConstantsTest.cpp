/*
 * Checks prices, level factors and league tables, largely at the values where the result changes.
 * While prices and leagues come back as return values, an ally's experience and level are changed
 * in place.
 */
#include "common/player/MainConstants.h"

#include <gtest/gtest.h>

#include "common/equipment/modules/BaseModule.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/progress/LeagueData.h"

namespace Trelvane::Common
{
    TEST(MainConstantsTest, PricesCurrencies)
    {
        using namespace MainConstants;
        EXPECT_EQ(GetCrystalCost(ECurrency::Gold, 51), 2);
        EXPECT_EQ(GetCrystalCost(ECurrency::Time, 300), 1);
        // Crystals are charged for each begun 300 of time, so 301 already costs 2.
        EXPECT_EQ(GetCrystalCost(ECurrency::Time, 301), 2);
        EXPECT_EQ(GetCrystalCost(ECurrency::hero4, 9), 35);
        EXPECT_EQ(GetGoldCost(ECurrency::DronBlue), 150);
        EXPECT_EQ(GetGoldCost(ECurrency::DronBlue, LeagueData::GetLeague(1)), 187);
        // The gold held is cut down to full hundreds and kept between 300 and 1000: 777 gives 700,
        // while 250 is raised to 300.
        for (const auto& [has, cost] : {std::pair(250, 300), {777, 700}, {5000, 1000}, {-100, 300}})
            EXPECT_EQ(GetGoldCostLife(has), cost) << has;
        EXPECT_EQ(GetUpgradeGoldCost(0, 0, 300), 1000);
        EXPECT_EQ(GetUpgradeGoldCost(2, 0, 300), 1560);
    }

    TEST(MainConstantsTest, EquipmentGrowsUpToTheHighestLevel)
    {
        EXPECT_EQ(MainConstants::GetEquipmentLevelMod(0), 1.0f);
        EXPECT_EQ(MainConstants::GetEquipmentLevelMod(100), 15.87f);
        EXPECT_EQ(MainConstants::GetDamageCoef(2, 50), 1.5f * 1.05f);
        EXPECT_TRUE(MainConstants::IsPlayer(std::string(32, 'a')));
        EXPECT_FALSE(MainConstants::IsPlayer(std::string(31, 'a')));
    }

    TEST(LeagueDataTest, TheHighestReachedRowCounts)
    {
        using namespace LeagueData;
        // A row counts from its threshold on: 22,000 itself belongs to league 5. A count below the
        // first row still gives league 0.
        EXPECT_EQ(GetCurrentLeagueByCitizensCount(21'999).Index, 4);
        EXPECT_EQ(GetCurrentLeagueByCitizensCount(22'000).Index, 5);
        EXPECT_EQ(GetCurrentLeagueByCitizensCount(-5).Index, 0);
        EXPECT_EQ(GetCurrentLeagueByLevalCount(1'000).Index, 6);
        EXPECT_THROW(GetLeague(7), std::out_of_range);
    }

    TEST(DomainConfigurationTest, AnAllyGainsOneLevelAtMost)
    {
        int exp = 0, level = 0;
        // One level costs 100 here. The remaining 900 would pay for more, but a call grants a
        // single level and keeps the rest.
        EXPECT_TRUE(DomainConfiguration::AddAllyDronExperience(1000, 11, exp, level, 5));
        EXPECT_EQ(level, 1);
        EXPECT_EQ(exp, 900);
        level = 11;
        // At level 11, the limit passed in, the experience is still added although the call
        // returns false: 900 + 1000 = 1900.
        EXPECT_FALSE(DomainConfiguration::AddAllyDronExperience(1000, 11, exp, level, 5));
        EXPECT_EQ(exp, 1900);
        EXPECT_EQ(LevelingSystem::GetFeatureLvl(LvlRewardFeaturesTypes::CraftFiering), 20);
        EXPECT_EQ(LevelingSystem::GetFeatureLvl(LvlRewardFeaturesTypes::CraftPerks), 0);
    }
}
