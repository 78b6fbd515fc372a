/*
 * Fills the summary from the player's rating by days and the results of his TerraPlayer. Location
 * and both lists of prizes keep their defaults.
 */
#include "common/player/rewards/WinResult.h"

#include "base/Records.h"
#include "common/player/Player.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    RECORDS(Count<EWinResult>, WinResult)

    WinResult::WinResult(const Player& player, const TerraPlayer* terraPlayer, bool all)
        : Days(player.Rating.Days.Value), DaysRating(player.Rating.Days.Place)
    {
        if (!terraPlayer)
            CLog::Error("No terra player for WinResult");
        // Without a TerraPlayer the results come from a default one, so the summary is still made.
        Results = terraPlayer ? terraPlayer->GetResults(all) : TerraPlayer().GetResults(all);
    }
}
