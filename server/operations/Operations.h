#pragma once

#include "common/operations/LocationOperations.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "server/Request.h"

namespace Trelvane::Common
{
    struct ChatMessage;
    struct Operation;
    struct OperationParty;
}

// The operations of the hub: one schedule for all players.
namespace Trelvane::Server
{
    // The one of a kind that has begun and is not over; none between them.
    Ref<Common::Operation> FindOpen(const Common::LocationOperations& schedule, Common::EOperation kind);

    // When the last of the open ones is over; 0 while there is none.
    int GetLastEnd(const Common::LocationOperations& schedule);

    void SendOperations(Request& request);

    // For developers: a new schedule, of which the first operation begins at once.
    Outcome RenewOperations(Request& request);

    // ---- parties that come home (Homecoming.cpp) ----

    // What is left of a party, with its loot, waits for its owner. In the operation only its report stays.
    void SendHome(Request& request, Common::Operation& operation, Common::OperationParty& party);

    Outcome Welcome(Request& request); // units to the holding, loot to the player

    // Before he leaves his map, to which the units belong.
    Outcome RecallParties(Request& request);

    // ---- others ----

    // None for a bonus that helps no party.
    std::optional<Outcome> UsePartyBonus(Request& request, const Common::UseBonusRequest& use);

    // Who stands at an encounter hears what is said there.
    bool IsAtEncounter(World& world, const std::string& player, const std::string& chat);
}
