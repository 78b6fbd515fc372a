/*
 * Checks a player's choice of start bonuses against his achievements and stores it only when the
 * whole list passes.
 */
#include "common/player/bonuses/StartBonusChoice.h"

#include <algorithm>

#include "common/operations/AchivementType.h"
#include "common/player/progress/AchivementTypeData.h"
#include "common/player/progress/PlayerAchivements.h"

namespace Trelvane::Common::StartBonusChoice
{
    bool IsOpen(const PlayerAchivements& deeds, EStartMapBonus bonus)
    {
        // OpenBonus is asked first, so the type is looked up only for achievements that open one.
        return std::ranges::any_of(
            deeds.ListAchivements, [bonus](const PlayerAchivement& deed)
            { return deed.OpenBonus() && AchivementTypeData::Type(deed.Id)->StartBonus == bonus; });
    }

    bool Choose(PlayerAchivements& deeds, const std::vector<EStartMapBonus>& bonuses)
    {
        const auto isFair = [&](EStartMapBonus bonus)
        { return IsOpen(deeds, bonus) && std::ranges::count(bonuses, bonus) == 1; };
        // An empty list passes both tests and so clears the earlier choice.
        if (bonuses.size() > Cells || !std::ranges::all_of(bonuses, isFair))
            return false;
        deeds.FirstBonuses = bonuses;
        return true;
    }
}
