#pragma once

#include <functional>

namespace Trelvane::Common
{
    enum class EHelp : int;
}

namespace Trelvane::Client
{
    // What each topic of the help does: points at controls, opens screens, leads on to other topics.
    struct HelpCases
    {
        using Case = std::function<void(EHelp)>;

        static const Case* Find(EHelp help); // none for a topic that is text alone
    };
}
