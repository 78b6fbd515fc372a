#pragma once

#include "common/quests/dialogs/EDialogEffect.h"
#include "common/quests/dialogs/EResult.h"
#include "common/quests/tasks/ETask.h"

namespace Trelvane::Common::TaskExt
{
    // The kind of result that a task counts and a dialog effect gives: it picks the icon.
    EResult ToResult(ETask e);
    EResult ToResult(EDialogEffect e);
}
