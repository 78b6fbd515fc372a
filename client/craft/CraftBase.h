#pragma once

#include <string>

#include "base/Ref.h"

namespace Trelvane::Common
{
    struct BaseReciept;
}

namespace Trelvane::Client
{
    // The recipes and pictures that all craft screens share.
    struct CraftBase
    {
        static Ref<Common::BaseReciept> FindReciept(const std::string& name); // none before they have arrived
        static bool IsDebugMode();
    };
}
