#pragma once

#include <string>

#include "base/Fields.h"
#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Common
{
    // A bonus at work.
    struct PlayerActiveBonus
    {
        EBonus Id = EBonus::None;
        int Stop = 0; // global second at which it ends; for a counted one, how many uses are left

        FIELDS(Id, Stop)

        bool IsCount() const;
        int GetFullCount() const; // the uses that one activation adds
        bool IsOver() const;

        std::string ToString() const;
    };
}
