#pragma once

#include "common/player/progress/EHistory.h"
#include "server/Request.h"

// How well a player fights and crafts is reckoned from what he has done of late. That is kept for longer than a day's
// deeds, and written only when a day or a craft ends.
namespace Trelvane::Server::Feats
{
    void Keep(Profile& profile);         // the fights of the day, before its history goes
    void ReckonFights(Request& request); // with those of today

    // A puzzle or a quest of the craft has ended; it is counted in his skill already.
    void CountCraft(Request& request, Common::EHistory kind, bool isWon);
}
