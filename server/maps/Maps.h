#pragma once

#include "server/Request.h"

// The life of a player's map.
namespace Trelvane::Server
{
    // A newcomer with a hero gets the id of his first map, by which he can ask for it. All others he chooses himself.
    void NameFirstMap(Request& request);

    // The first of these that are open to him. The lobby sends back all that he had, also what his place has brought:
    // that one stays until he leaves it.
    void ChooseStartBonuses(Request& request, const std::vector<Common::EStartMapBonus>& wished);

    // His world is made anew with it. Until his screen is up nobody brings him news, and the boxes of his fights open
    // again.
    void SendMap(Request& request);

    // A place that he has won pays, whichever way he leaves it. From a chapter the story leads on.
    [[nodiscard]] Outcome FinishMap(Request& request);

    // Kits and drones end with their land. Those among the goods are taken out of the list and wait for the next one.
    void KeepForNextLand(Profile& profile, std::vector<Common::AnyItem>& goods);

    // All that waits for the player there is paid, and what players and heroes are ranked by on one location ends with
    // it. His profile and his inventory have to follow.
    void EndLocation(Request& request);

    // A new map in place of the one that he has, with his capsule on its first cell. Nothing is sent.
    [[nodiscard]] std::optional<Failure> MakeMap(Profile& profile, Common::ELocation location, Common::ETask task);

    // What grows on the player's lands is ripe at once, and what was looted there is full again. False when there was
    // nothing to renew.
    bool RenewLands(Request& request);

    // What an older save lacks of all that this server keeps.
    void MendOldMap(Request& request);
}
