#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/progress/EApostateLevel.h"
#include "common/player/progress/EMedal.h"

namespace Trelvane::Common
{
    struct Medal
    {
        EMedal Id = EMedal::None;
        int Count = 0;

        FIELDS(Id, Count)
    };

    // What the player has achieved over all his time, and the lasting rewards for it.
    struct TotalResults
    {
        static constexpr float FirstRewardEnemies = 50; // the totals that complete the first level of a reward
        static constexpr float FirstRewardBuildings = 50;

        int TotalDays = 0;
        int MaxTerraCount = 0; // held at once
        int TotalTerraCount = 0;
        int TotalCitizensCount = 0;
        int Enemies = 0;
        int TotalGold = 0;
        int Loyalists = 0;
        int Buildings = 0;
        std::vector<Medal> Medals;
        int Maps = 0;
        int ApostateLevel = 0; // the highest EApostateLevel reached
        std::string Orders;    // for analytics only

        FIELDS(TotalDays, MaxTerraCount, TotalTerraCount, TotalCitizensCount, Enemies, TotalGold, Loyalists, Buildings,
               Medals, Maps, ApostateLevel, Orders)

        bool IsApostateLevelOpen(EApostateLevel level) const;                        // the one before it is reached
        bool IsApostateLevelOpen(int level) const { return ApostateLevel >= level; } // it is reached itself

        void OnCaptureTerra(int capturedTerras, int maxTerraCount);
        void AddGold(int gold) { TotalGold += gold; }
        void AddCitizens(int citizens) { TotalCitizensCount += citizens; }

        // The level of a reward: its whole part is reached, the rest is the way to the next one.
        static float GetRewards(int currentCost, float firstBonus);
        float GetCitizenTimeRewards(int add) const { return GetRewards(Enemies + add, FirstRewardEnemies); }
        float GetGoldProcentRewards(int add) const { return GetRewards(Buildings + add, FirstRewardBuildings); }

        // The total that a level needs, as it is shown.
        static float GetRewardsCost(int reward, float firstBonus = FirstRewardEnemies);

        const Medal* GetMedal(EMedal m) const;
        void AddMedal(EMedal m);
    };
}
