#pragma once

#include <string>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/quests/dayliks/EDaylikState.h"
#include "common/quests/tasks/ETask.h"

namespace Trelvane::Common
{
    struct Daylik;

    // What happens to a quest, with the whole quest as the sender sees it.
    struct DaylikAction
    {
        Ref<Common::Daylik> Daylik;
        EDaylikAction Action = EDaylikAction::None;

        FIELDS(Daylik, Action)

        std::string ToString() const;
    };

    // Progress that the client reports for a kind of quest.
    struct DaylikAddCountRequest
    {
        ETask Task = ETask::None;
        int Add = 0;

        FIELDS(Task, Add)
    };
}
