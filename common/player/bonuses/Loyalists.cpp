/*
 * Computes how many more loyalists fit under the limit: with 3 used and 2 held, 12 - 3 - 2 leaves
 * 7.
 */
#include "common/player/bonuses/Loyalists.h"

#include "common/player/bonuses/PlayerBonuses.h"

namespace Trelvane::Common
{
    int Loyalists::GetRoom(const PlayerBonuses& bonuses)
    {
        // This bonus is a counted one, so Stop holds the number used, not a time.
        const auto* used = bonuses.GetActiveBonus(EBonus::PLoyalistsForce);
        return std::max(Most - (used ? used->Stop : 0) - bonuses.Count(EBonus::PLoyalistsForce), 0);
    }
}
