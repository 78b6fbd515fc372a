#pragma once

#include "client/craft/quests/tips/CraftOperation.h"

namespace Trelvane::Client
{
    // Opens the panel that tells about the selected element.
    struct OpOpenTopPanel : CraftOperation
    {
        FIELDS_AFTER(CraftOperation)
    };
}
