/*
 * Indexes the rows of LocationTasksTable and answers whether a task is done and which bonuses are
 * open. AllTasks makes one shared object for each id; the lists by location and by target group
 * hold references to those same objects. Each index is built on its first use and kept until the
 * program ends.
 */
#include "common/quests/dayliks/LocationTask.h"

#include "base/Records.h"
#include "common/player/bonuses/EBonus.h"
#include "common/quests/dayliks/LocationTasksTable.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(LocationTask)

    std::vector<AnyItem> LocationTask::DefaultBonuses()
    {
        return {{EBonus::UskorCitizen, 1}, {EBonus::UskorCitizen, 5}, {EBonus::PAddCitizens, 1}};
    }

    bool LocationTask::IsTaskCompleted(const SubLocation* oldResult) const
    {
        // Compares enum values, so within a location ETask must ascend with the level. A missing
        // record counts as not completed.
        return oldResult && oldResult->LastTask >= Id;
    }

    bool LocationTask::IsCanTakeBonus(const SubLocation* oldResult, int i) const
    {
        // Values of i from 0 to 2 pass even after completion; i = 3 passes only while the task is
        // not completed.
        return i < 3 || !IsTaskCompleted(oldResult);
    }

    std::string LocationTask::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }

    const OrderedMap<ETask, Ref<const LocationTask>>& LocationTasksData::AllTasks()
    {
        static const auto tasks = []
        {
            OrderedMap<ETask, Ref<const LocationTask>> all;
            // Keyed by id: a second row with the same id would replace the first.
            for (const auto& task : LocationTasksTable())
                all[task.Id] = MakeRef<const LocationTask>(task);
            return all;
        }();
        return tasks;
    }

    const LocationTasksData::List& LocationTasksData::LocationTasks()
    {
        static const auto tasks = []
        {
            List bound;
            for (const auto& [id, task] : AllTasks())
                if (task->Location != ELocation::None)
                    bound.push_back(task);
            return bound;
        }();
        return tasks;
    }

    const OrderedMap<EMainTargetGroup, LocationTasksData::List>& LocationTasksData::TargetTasks()
    {
        static const auto tasks = []
        {
            OrderedMap<EMainTargetGroup, List> byGroup;
            for (const auto& [id, task] : AllTasks())
                if (task->TargetGroup != EMainTargetGroup::None)
                    byGroup[task->TargetGroup].push_back(task);
            return byGroup;
        }();
        return tasks;
    }

    Ref<const LocationTask> LocationTasksData::GetLocationTask(ETask id)
    {
        return CollectionsExtensions::TryGetValueOrDefaultLog(AllTasks(), id);
    }
}
