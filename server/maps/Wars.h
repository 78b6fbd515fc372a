#pragma once

#include "common/operations/LocationWars.h"
#include "server/Request.h"

namespace Trelvane::Common
{
    struct Location;
}

// The wars between players and bosses over the places of a location.
namespace Trelvane::Server
{
    // What it costs to land on a place of his choice: a life, or power where nobody fights.
    Outcome PayLanding(Request& request, const Common::Location& place);

    // What a place brings to whoever lands there while the players hold it.
    Common::EStartMapBonus GetPlaceBonus(Request& request, Common::ELocation place);

    void JoinWar(Request& request);   // he has a new map
    void UpdateWar(Request& request); // he has spent a day on it
    void LeaveWar(Request& request);  // it is about to go

    // Friends who play somewhere now invite him there, and those who asked him to come.
    void FindInvites(Request& request);

    void CountFlags(Request& request, Profile& player, int flags); // that he has brought home
}
