#pragma once

#include <vector>

#include "common/player/goods/ECurrency.h"
#include "common/player/goods/ECurrencySource.h"
#include "server/Request.h"

// What a player gathers over all his maps. It opens the leagues, higher forms and unlocks to him.
namespace Trelvane::Server::Career
{
    void CountSurvivors(Request& request, int count); // who have come to him
    void CountMap(Request& request);                  // which he leaves: its counts join the totals
    void CountDay(Request& request);                  // for which he can raise the forms of what he has

    // The gold of a new day begins at nothing, with bonuses to win at its first step.
    void TryEndGoldDay(Common::Player& player);

    // Follows every change of money; tells nobody.
    void OnMoney(Common::Player& player, Common::ECurrency currency, int add, Common::ECurrencySource source);

    // The prizes of a location that he has won, all but those of its task.
    std::vector<Common::AnyItem> DrawPrizes(Request& request);
    std::vector<Common::AnyItem> GetRewards(Request& request);

    // Some pieces for the unlocks to which he is nearest; none when he has all.
    std::vector<Common::AnyItem> GetPieces(Request& request);

    // What the first flag on a new map brings, and the flag of a chest for who has none: one in half a day.
    void PayFirstFlag(Request& request);
    void GiveFlagBox(Request& request);

    // A profile of an earlier server gets what it has missed, once.
    void Mend(Request& request);
}
