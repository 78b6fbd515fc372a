/*
 * Holds a player's progress as a flat list of shared records, searched by Id. Open keeps the Ids
 * unique, so add records through it; the Refs handed out are the stored records, and a change to
 * one changes the player's progress.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/ELocation.h"

namespace Trelvane::Common
{
    struct Location;

    // A player's progress in one location.
    struct SubLocation
    {
        ELocation Id = ELocation::None;
        // None lets GetNextTask begin with the first task of level 0 or more.
        ETask LastTask = ETask::None;
        int Progress = 0;
        int MaxRating = 0;
        int Count = 0; // times finished

        FIELDS(Id, LastTask, Progress, MaxRating, Count)

        bool IsLocked() const { return MaxRating == 1; }
        std::string ToString() const;
    };

    // Which locations a player has opened and finished.
    struct PlayerLocations
    {
        ELocation CurrentLocation = ELocation::L5KovchegPlayers;
        std::vector<Ref<SubLocation>> LocationsRating;

        FIELDS(CurrentLocation, LocationsRating)

        Ref<SubLocation> Get(ELocation id) const;
        Ref<SubLocation> Open(ELocation id);
        Ref<SubLocation> Finish(ELocation finished, int rating);
        ETask GetNextTask(const Location& location) const;
    };
}
