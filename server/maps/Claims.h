#pragma once

#include "common/player/goods/ECurrency.h"
#include "server/Request.h"

// What a client credits itself with, paid from the ledger. A developer gets all that he names; anybody else what is
// left of the allowance, and the rest is logged.
namespace Trelvane::Server::Claims
{
    Outcome Money(Request& request, Common::ECurrency currency, int count); // adds it; the caller tells
    Outcome Experience(Request& request, int count);

    // Something found on the map, by its worth in gold: all of it or nothing.
    bool MayPickUp(Request& request, int worth);

    // A block that no drone has been paid for: capsules, blasts and citizens clear some.
    bool MayClear(Request& request);
}
