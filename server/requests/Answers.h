#pragma once

#include <vector>

#include "common/player/AnyItem.h"
#include "common/player/ECurrencySource.h"
#include "server/Request.h"

// What several requests do or tell who asked.
namespace Trelvane::Server
{
    void SendProfile(Request& request);
    void SendInventory(Request& request);
    void SendHeroes(Request& request);
    void SendCurrencies(Request& request);

    Outcome SendGear(Request& request); // after every change of what the hero wears
    Outcome EjectModules(Request& request);
    Outcome SwitchWeapons(Request& request);

    // Gives the player what he has bought or won, and tells him.
    Outcome Receive(Request& request, const std::vector<Common::AnyItem>& items, Common::ECurrencySource source);
    Outcome SendMarket(Request& request);
    Outcome SendDayOffer(Request& request);
    Outcome GiveBox(Request& request, const Ref<Common::Lootbox>& box);
}
