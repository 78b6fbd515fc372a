#pragma once

#include "common/player/progress/EHistory.h"
#include "server/Request.h"

// How well a player fights is reckoned from what he has done on the present land, and how well he crafts from his last
// attempts. Both are kept for longer than a day's deeds, and written only when a day, a land or a craft ends.
namespace Trelvane::Server::Feats
{
    void BeginLand(Profile& profile);    // on which nothing is known of him: every land begins gently
    void Keep(Profile& profile);         // the fights of the day, before its history goes
    void ReckonFights(Request& request); // with those of today

    // A puzzle or a quest of the craft has ended; it is counted in his skill already.
    void CountCraft(Request& request, Common::EHistory kind, bool isWon);
}
