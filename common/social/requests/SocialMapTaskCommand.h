#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct SocialMapTask;

    ENUM(ESocialTaskCommand, int, SelectedTask, ExecuteTask)

    // Takes a tower's task or delivers to it.
    struct SocialMapTaskCommand
    {
        Ref<SocialMapTask> Task;
        ESocialTaskCommand Command = ESocialTaskCommand::SelectedTask;
        std::string IdBuilding; // the tower

        FIELDS(Task, Command, IdBuilding)

        std::string ToString() const;
    };
}
