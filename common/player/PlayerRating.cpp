/*
 * Gives the PlayerRating methods their bodies, each a single macro from base/NotBuilt.h:
 * NOT_BUILT_VALUE where a result is declared, NOT_BUILT in the void EndLocation.
 */
#include "common/player/PlayerRating.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int PlayerRating::GetZvanieLich(int lich)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerRating::GetZvanieColor(int color)
    {
        NOT_BUILT_VALUE;
    }

    EZvanie PlayerRating::GetZvanie(int lich, int color)
    {
        NOT_BUILT_VALUE;
    }

    EZvanie PlayerRating::GetZvanie(const Character* character) const
    {
        NOT_BUILT_VALUE;
    }

    ECurrency PlayerRating::GetChaos(int ratingCP)
    {
        NOT_BUILT_VALUE;
    }

    void PlayerRating::EndLocation(const PlayerTargets& targets)
    {
        NOT_BUILT;
    }
}
