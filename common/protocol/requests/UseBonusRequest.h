#pragma once

#include <string>

#include "base/Fields.h"
#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Common
{
    struct UseBonusRequest
    {
        EBonus Bonus = EBonus::None;
        int Dop = 0; // what it is used on, for bonuses that need it

        FIELDS(Bonus, Dop)

        std::string ToString() const;
    };
}
