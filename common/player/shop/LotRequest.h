#pragma once

#include <string>

#include "common/equipment/EEquipmentType.h"
#include "common/protocol/results/ListContainer.h"

namespace Trelvane::Common
{
    // A search in the auction.
    struct LotRequest
    {
        ListContainer<std::string> filters;
        EEquipmentType eqType = EEquipmentType::Armor;
        bool FiltOnRazdel = false; // the filters are about the chosen section

        FIELDS(filters, eqType, FiltOnRazdel)
    };
}
