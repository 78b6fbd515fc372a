#pragma once

#include "server/Request.h"

// By what players are compared, and what the best of them win.
namespace Trelvane::Server::Ratings
{
    bool SetPower(Request& request);   // of the hero as he is; false when it is no news
    void NotePower(Request& request);  // the same, and tells it: the hero has been reckoned anew
    void FindPlaces(Request& request); // before the player is told of his ratings
    void Send(Request& request);       // those of the player and of his hero

    // A month or half a month has ended since this player was last changed: what he won in it is history.
    void BeginPeriods(World& world, Profile& profile);
}
