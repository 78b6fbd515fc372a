/*
 * Works out what one more of a kind costs, either in currency or in pieces of its collection. The
 * group picks the currency formula: super buildings double in price, building kits rise by a fifth
 * of Summ each, and other groups cost plain Summ.
 */
#include "common/player/bonuses/BonusType.h"

#include <cmath>

#include "base/Rounding.h"
#include "common/player/MainConstants.h"
#include "common/player/PlayerParams.h"
#include "common/player/bonuses/PlayerBonus.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Common
{
    int BonusType::GetGoldCost(const PlayerParams& pp, const PlayerBonus* bonus) const
    {
        const auto building = EnumsExtensions::ToBuilding(Bonus);
        if (Group == EBonusGroup::Super)
        {
            // Without a held record the flat unlock price applies, which also keeps the null
            // pointer from being read below.
            if (!bonus)
                return MainConstants::SuperBuildingUnlockCost;
            const int built = pp.TerraPlayer->Researches.GetResearch(building, 0)->Count;
            const int packs = pp.TerraPlayer->ProgressTree->PackBuildsCost;
            // Each step of packs takes a tenth off. With Summ 100, one built, one held and packs
            // at 2: 4 * 100 * 8 / 10 = 320.
            return ToIntTruncated(std::pow(2.0, built + bonus->Count) * Summ * (10 - packs) / 10);
        }
        if (Group == EBonusGroup::Build)
        {
            int count = pp.GetBuildings()->GetAllBuildingsOfTypeCount(building) + (bonus ? bonus->Count : 0);
            if (Bonus == EBonus::ZRelocator)
                count += pp.TerraPlayer->Researches.CountUseZRelocator;
            // Multiplies before the integer division, so only the final result is rounded down:
            // Summ 50 and count 3 give 50 * 8 / 5 = 80.
            return Summ * (count + 5) / 5;
        }
        return Summ;
    }

    int BonusType::GetCollectionCost(const TerraPlayer& tp, int count) const
    {
        // Built and held ones both raise the cost by one: two held and one built make the next
        // cost 4.
        return count + tp.Researches.GetResearch(EnumsExtensions::ToBuilding(Bonus), 0)->Count + 1;
    }
}
