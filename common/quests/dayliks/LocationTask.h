#pragma once

#include <span>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/player/goods/AnyItem.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/ELocation.h"

namespace Trelvane::Common
{
    struct SubLocation;

    // The level at which the player plays for a location's target, and what he gets on the way.
    struct LocationTask
    {
        ETask Id = ETask::None;
        ELocation Location = ELocation::None;                  // for a task of one location
        EMainTargetGroup TargetGroup = EMainTargetGroup::None; // for a task of all its locations
        int Level = 0;                                         // adds five to the target for each level
        std::vector<AnyItem> Bonuses = DefaultBonuses();       // paid in this order

        FIELDS(Id, Location, TargetGroup, Level, Bonuses)

        static std::vector<AnyItem> DefaultBonuses();

        // The record of the location may be missing.
        bool IsTaskCompleted(const SubLocation* oldResult) const;
        bool IsCanTakeBonus(const SubLocation* oldResult, int i) const;
        std::string ToString() const;
    };

    // All location tasks. Inside each list the levels ascend.
    class LocationTasksData
    {
    public:
        using List = std::vector<Ref<const LocationTask>>;

        static const OrderedMap<ETask, Ref<const LocationTask>>& AllTasks();
        static const List& LocationTasks();                             // bound to one location
        static const OrderedMap<EMainTargetGroup, List>& TargetTasks(); // for all others
        static Ref<const LocationTask> GetLocationTask(ETask id);       // none, and reported, for a stranger
    };
}
