#pragma once

#include <string>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct AnyItem;

    // An offer to exchange one thing for another, made by a player or by a building.
    struct SocialExchange
    {
        Ref<AnyItem> From;      // given away
        Ref<AnyItem> To;        // asked in return
        std::string Exchange;   // empty while the offer is open; then the server's word on who took it
        int TimeCreate = 0;     // global second at which the slot renews; 0 for offers that do not
        int Period = 0;         // rounds between two renewals
        int Number = 0;         // the slot, 0 to 2
        std::string idBuilding; // of a tower's offer: the tower

        FIELDS(From, To, Exchange, TimeCreate, Period, Number, idBuilding)

        bool IsEqual(const SocialExchange& other) const; // the same kinds of thing, whatever their counts
    };
}
