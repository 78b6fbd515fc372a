#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EHelp : int;
}

namespace Trelvane::Client
{
    // Help that is shown once, at its moment.
    struct TutorialHelper
    {
        static inline std::vector<Link<Object>> OpenedHelps;

        static void TryShowHelp(); // when some is pending and the screen can show it
        static bool InProcess();   // some is being shown
        static void ShowHelp(Common::EHelp help, bool force);
        static void Clear(); // drops what is pending
    };
}
