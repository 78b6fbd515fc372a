#pragma once

#include <string>

#include "client/dev/console/EDebug.h"

namespace Trelvane::Client
{
    // What the console's pages say about the game at this moment. What is not there yet leaves its place empty.
    struct DebugPages
    {
        static std::string TextOf(EDebug page);
    };
}
