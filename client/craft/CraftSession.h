#pragma once

#include "base/Ref.h"

namespace Trelvane::Common
{
    struct BaseReciept;
}

namespace Trelvane::Client
{
    // Into the craft with a recipe, and out again.
    struct CraftSession
    {
        static void LoadQuest(const Ref<Common::BaseReciept>& recipe);
        static void StartCraft(const Ref<Common::BaseReciept>& recipe); // with a copy of it
        static void EndCraft();
    };
}
