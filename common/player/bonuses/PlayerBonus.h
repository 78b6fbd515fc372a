#pragma once

#include <string>

#include "base/Fields.h"
#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Common
{
    struct BonusType;

    // How many of one bonus the player holds.
    struct PlayerBonus
    {
        EBonus Id = EBonus::None;
        int Count = 0;

        FIELDS(Id, Count)

        const BonusType& Type() const;
        std::string ToString() const; // "ZBox: 3"
    };
}
