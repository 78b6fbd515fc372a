#pragma once

#include "base/Fields.h"
#include "common/quests/tasks/ETask.h"

namespace Trelvane::Common
{
    struct Daylik;

    // A completed quest.
    struct DaylikHistory
    {
        ETask Id = ETask::None;
        float Time = 0; // global second

        FIELDS(Id, Time)

        DaylikHistory() = default;
        explicit DaylikHistory(const Daylik& d); // completed now
    };

    // How often quests of one kind were completed.
    struct DaylikStata
    {
        ETask Id = ETask::None;
        int Sum = 0;
        int Max = 0; // the best day
        int Day = 0; // today

        FIELDS(Id, Sum, Max, Day)

        bool IsRecord() const { return Day > Max && Day > 1; }
        void AddToRecords(); // at the change of day
    };
}
