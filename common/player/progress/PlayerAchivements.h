#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/progress/EAchivement.h"

namespace Trelvane::Common
{
    // How many deeds of one kind the player has done. Three thresholds make three levels.
    struct PlayerAchivement
    {
        int Count = 0;
        EAchivement Id{};

        FIELDS(Count, Id)

        int GetLevel() const;
        bool OpenBonus() const; // the last level opens a start bonus
        std::string GetLevelStr() const;
        std::string GetNameAndLevel() const;
        std::string ToString() const;
    };

    // The player's deeds, and the start bonuses that he chose for the current map.
    struct PlayerAchivements
    {
        std::vector<PlayerAchivement> ListAchivements;
        std::vector<EStartMapBonus> FirstBonuses; // repetitions count
        int CountStarCurrency = 0;                // stars over all deeds, as of the last GetCountStarCurrency

        FIELDS(ListAchivements, FirstBonuses, CountStarCurrency)

        PlayerAchivement* GetAchivement(EAchivement achivement);
        const PlayerAchivement* GetAchivement(EAchivement achivement) const
        {
            return const_cast<PlayerAchivements*>(this)->GetAchivement(achivement);
        }
        int CountAchivement(EAchivement achivement) const;
        void ChangeAchivement(const PlayerAchivement& achivement);

        // Chooses the start bonus of a deed; false while its last level is not reached.
        bool AddFirstBonus(EAchivement achivement);
        int GetCount(EStartMapBonus firstBonus) const;
        bool IsBonusActive(EStartMapBonus firstBonus) const { return GetCount(firstBonus) > 0; }
        int GetCountActivStartBonus() const;
        int GetCountStarCurrency();
        void AchivementsClear();

        // For testers: one open bonus; random counts; another last bonus.
        void InitAchivement1();
        void InitAchivementDebug();
        void AddStartBonusDebug(EStartMapBonus bonus);

        // Adds random counts: below `most` to deeds that were begun, each with a note in the log, and below the first
        // level to the others.
        void AddRandom(int most, const char* note);
    };
}
