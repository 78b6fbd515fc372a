/*
 * Decides whether a cell object, or a player's land as a whole, has something to renew; the check
 * of a map applies the check of one trigger to each trigger on the owner's cells.
 */
#include "common/terra/LandRenewal.h"

#include <algorithm>

#include "common/terra/BaseMap.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/TerrainDataDescription.h"

namespace Trelvane::Common
{
    bool LandRenewal::IsDue(const TerraTrigger& trigger)
    {
        const auto& storages = TerraTrigger::TerraStorages;
        const bool isStorage = std::ranges::find(storages, trigger.Type) != storages.end();
        // A storage is due only in the stage Off. The other kinds are due in that stage too, and
        // also as long as IsGrowReady is false, so a ripe one that nobody has taken is not due.
        return trigger.Stage == ETriggerStage::Off || (!isStorage && !trigger.IsGrowReady());
    }

    bool LandRenewal::IsDue(const BaseMap& map, std::string_view owner)
    {
        // One due trigger is enough and ends the search. An owner without cells, or with cells
        // that have no triggers, gets false.
        const auto isDue = [](const auto& trigger) { return IsDue(*trigger); };
        return std::ranges::any_of(map.GetTerras(owner),
                                   [&](const auto& cell) { return std::ranges::any_of(cell->Triggers, isDue); });
    }
}
