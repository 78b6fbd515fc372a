#pragma once

#include "common/player/goods/ECurrency.h"
#include "server/Request.h"

namespace Trelvane::Common
{
    struct AnyItem;
    struct PersonKillRequest;
}

// What a client credits itself with, paid from the ledger. A developer gets all that he names; anybody else what is
// left of the allowance, and the rest is logged.
namespace Trelvane::Server::Claims
{
    Outcome Money(Request& request, Common::ECurrency currency, int count); // adds it; the caller tells
    Outcome Experience(Request& request, int count);                        // for a kill that is or will be reported

    // Fights, forging, puzzles and small quests: there is time for one of them only, so he learns no more from all.
    void Learn(Request& request, int experience);

    // Something found on the map, by its worth in gold: all of it or nothing.
    bool TryPickUp(Request& request, int worth);
    // The same for a rare thing: drones and allies are worth what he can sell them for.
    bool TryPickUp(Request& request, const Common::AnyItem& rare);

    // A block that no drone has been paid for: capsules, blasts and citizens clear some.
    bool TryClear(Request& request);

    // A chest of the land: where they lie only the client knows.
    bool TryOpenChest(Request& request);

    // A coin that a killed flyer has left on the ground, under a new building.
    bool TryBuildOnCoin(Request& request);

    // A small quest that brings more than its box: most of what they ask for only the client sees.
    bool TryCountTask(Request& request);

    // An enemy's death. It is the credit for the hero's experience, and for the prize of the battle.
    void NoteKill(Request& request, const Common::PersonKillRequest& kill);

    // The gold that a battle's prize is worth: how much of it he gets.
    int Prize(Request& request, int worth);

    // ---- for a new claim ----

    // The measure of what somebody can earn on his land: so many battles at once, and then one after the other as fast
    // as a hero can win them. In combat potential, which is also what a battle pays in gold.
    Allowance::Bounds Battles(Request& request, int inStore);

    // How much of it he gets from an allowance of his ledger.
    int Draw(Request& request, const char* what, Allowance& allowance, int wanted, Allowance::Bounds bounds);
}
