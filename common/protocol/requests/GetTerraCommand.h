#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/ELocation.h"

namespace Trelvane::Common
{
    // Asks to enter a map.
    struct GetTerraCommand
    {
        std::string TerraId;
        ELocation Location = ELocation::None;
        std::vector<EStartMapBonus> StartBonuses;
        ETask Task{};
        std::string Inviter; // the player who invited; empty for none

        FIELDS(TerraId, Location, StartBonuses, Task, Inviter)

        std::string ToString() const;
    };
}
