#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    struct MapPos;

    // One thing to be done for a quest.
    struct DaylikTask
    {
        int Type = 0;    // what it is about: a member of the enumeration, or the map position, that the kind reads
        int Count = 0;   // target
        int Current = 0; // progress, for the kinds that the server counts
        int Add = 0;     // the part of Count that complications added

        FIELDS(Type, Count, Current, Add)

        bool IsCompleted() const { return Current >= Count; }
        MapPos GetMapPos() const;
        std::string ToString() const;
    };
}
