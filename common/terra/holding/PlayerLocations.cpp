/*
 * Keeps a player's records by location and picks the task he gets next. Get looks a record up and
 * may answer null, Open adds the missing one, and Finish goes through Open, so a finish is counted
 * even for a location that was not opened before. GetNextTask reads LastTask but does not write
 * it.
 */
#include "common/terra/holding/PlayerLocations.h"

#include <algorithm>

#include <fmt/format.h>

#include "common/quests/dayliks/LocationTask.h"
#include "common/terra/Location.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    std::string SubLocation::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }

    Ref<SubLocation> PlayerLocations::Get(ELocation id) const
    {
        return CollectionsExtensions::Find(LocationsRating, [id](const auto& location) { return location->Id == id; });
    }

    Ref<SubLocation> PlayerLocations::Open(ELocation id)
    {
        if (auto known = Get(id))
            return known;
        auto opened = MakeRef<SubLocation>();
        opened->Id = id;
        LocationsRating.push_back(opened);
        return opened;
    }

    Ref<SubLocation> PlayerLocations::Finish(ELocation finished, int rating)
    {
        auto location = Open(finished);
        ++location->Count;
        location->MaxRating = std::max(location->MaxRating, rating);
        CLog::ActualInfo(fmt::format("Finish location {0}: {1}", NameOf(finished), rating));
        return location;
    }

    ETask PlayerLocations::GetNextTask(const Location& location) const
    {
        int done = -1;
        if (const auto known = Get(location.Id); known && known->LastTask != ETask::None)
            if (const auto last = LocationTasksData::GetLocationTask(known->LastTask))
                done = last->Level;

        const auto& own = location.LocationTasks;
        CLOG(Assert, !own.empty(), [&] { return NameOf(location.Id) + " LocationTasks = 0"; });
        // Find takes the first match, so the tasks must stand in rising order of Level. Without a
        // last task done is -1 and level 0 fits; after level 2 it takes the first of level 3 or
        // more.
        const auto isNext = [done](const auto& task) { return task->Level > done; };
        if (const auto next = CollectionsExtensions::Find(own, isNext))
            return next->Id;
        const auto& shared = LocationTasksData::TargetTasks().at(location.GetTargetGroup());
        const auto next = CollectionsExtensions::Find(shared, isNext);
        // When the shared list is used up as well, its last task is given again, so that list must
        // not be empty.
        return (next ? next : shared.back())->Id;
    }
}
