#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{

    // Adds to a reward for a mine or lair.
    struct RewardCommand
    {
        std::string UserId;
        std::vector<AnyItem> ListItems;
        std::string idBuilding;     // the mine or lair
        bool CleanOrIgnore = false; // true: the reward for clearing it

        FIELDS(UserId, ListItems, idBuilding, CleanOrIgnore)

        std::string ToString() const;
    };
}
