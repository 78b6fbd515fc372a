#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/bonuses/EActiveStatus.h"
#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Common
{
    struct GoalType;
    struct Player;

    // The gold day: what the player spends in a day and wins by it, and the shares of his income that are set
    // aside for drones and allies.
    struct PlayerCurrenciesNds
    {
        int NextDay = 0;     // global second at which the gold day ends
        int DronProcent = 0; // of every income
        int AllyProcent = 0;
        int DronGold = 0; // set aside so far
        int AllyGold = 0;
        EActiveStatus Kristall = EActiveStatus::None; // the crystal box
        int AllGold = 0;                              // spent ever
        int SpentGold = 0;                            // spent on this terra
        int DayGold = 0;                              // spent in this gold day
        int DayBox = 0;                               // day boxes opened in this gold day
        std::vector<EBonus> DayBonuses;               // won in this gold day
        std::vector<EBonus> DayBonusesNext;           // waiting for the next step

        FIELDS(NextDay, DronProcent, AllyProcent, DronGold, AllyGold, Kristall, AllGold, SpentGold, DayGold, DayBox,
               DayBonuses, DayBonusesNext)

        static const GoalType& DayGoldSteps();

        void OnGoldChanged(Player& player, int add);
        void AddDayGold(int add);
        void AddNextBonus(int lvl);
        void TryEndGoldDay();
        void OnNewTerra();

        int GetDayGoldStep() const;
        float GetDayGoldProgress() const;
        int GetNextDayGoldCount() const;
        float DayProgress() const;    // the part of the gold day still to run
        int DayBoxOpenChance() const; // percent
        int GetCrystalGold() const;   // what the crystal box holds
        int Full() const { return DronGold + AllyGold; }

        std::string ToString() const;
    };
}
