#pragma once

#include "base/OrderedMap.h"
#include "common/quests/dayliks/DaylikDialog.h"

namespace Trelvane::Common
{
    struct Daylik;
}

// What is said when a daily task is offered and when it ends. Read once, in the language of the first use.
namespace Trelvane::Common::Dialogs
{
    using Table = OrderedMap<ETask, std::vector<DaylikDialog>>;

    const Table& DaylikDialogs();
    Table ParseDaylikDialogs();

    const std::vector<DaylikDialog>* GetDialogs(ETask id); // nullptr when the table has no row for the task
    DaylikDialog GetDialog(const Daylik& d);
}
