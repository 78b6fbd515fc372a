#include "client/core/server/Waits.h"

namespace Trelvane::Client
{
    Routine Waits::When(std::function<bool()> when)
    {
        while (!when())
            co_await NextFrame();
    }
}
