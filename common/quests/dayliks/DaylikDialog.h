#pragma once

#include <string>
#include <vector>

#include "common/quests/tasks/ETask.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    // One line of the table of what is said when a daily quest is offered and when it is done.
    struct DaylikDialog
    {
        ETask Id = ETask::None;
        EMob Fraction = EMob::No;
        int Subtype = 0;     // matched against what the quest's first subtask is about
        std::string Replika; // while the quest runs
        std::string End;     // once it is completed
        int N = 0;           // index among the lines of its kind

        DaylikDialog() = default;
        explicit DaylikDialog(const std::string& text);
        explicit DaylikDialog(const std::vector<std::string>& cells); // at least five

        std::string ToString() const;
    };
}
