#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"
#include "common/social/map/EBiom.h"

namespace Trelvane::Common
{
    struct AnyItem;
    struct SocialExchange;

    ENUM(ESocialExchangeCommand, int, Create, Exchange, Cancel, ExchangeSpaceport, ExchangeTower, ExchangeGold)

    // Makes, takes or withdraws an offer. The server knows who acts from the connection, not from UserId.
    struct ResourceExchangeCommand
    {
        std::string UserId; // the offer's owner; for a building's offer the acting player
        Ref<SocialExchange> Exchange;
        ESocialExchangeCommand Command = ESocialExchangeCommand::Create;
        EBiom Biom = EBiom::None; // of a building's offer
        std::string idBuilding;
        Ref<AnyItem> Gold; // of ExchangeGold: what is paid instead

        FIELDS(UserId, Exchange, Command, Biom, idBuilding, Gold)

        std::string ToString() const;
    };
}
