#pragma once

#include <vector>

#include "base/OrderedMap.h"
#include "common/quests/dayliks/DaylikType.h"

namespace Trelvane::Common
{
    // The fixed catalogue of daily quests.
    class DaylikTypeData
    {
    public:
        static constexpr int Max = 3;

        static const OrderedMap<ETask, Ref<const DaylikType>>& Types();
        static const std::vector<Ref<const DaylikType>>& Dayliks(); // those that may be drawn for a player

        // Never empty: a kind without an entry gets rules of its own, made anew each time.
        static Ref<const DaylikType> Type(ETask id);
        static Ref<const DaylikType> MissionType(ETask id);
        static Ref<const DaylikType> UnknownType(ETask id);
    };
}
