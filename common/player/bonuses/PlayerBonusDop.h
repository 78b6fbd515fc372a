#pragma once

#include <string>

#include "base/Fields.h"
#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Common
{
    // Crystals of one kind that the player has gathered.
    struct PlayerBonusDop
    {
        EBonus Id = EBonus::None; // Crystals1 to Crystals5
        int Now = 0;              // not yet banked: so many carriers walk on the map
        int Dop = 0;              // banked
        int Time = 0;             // global second at which those in Now were gathered, on average

        FIELDS(Id, Now, Dop, Time)

        std::string ToString() const;
    };
}
