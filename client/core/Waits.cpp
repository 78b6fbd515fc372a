/*
 * Waits frame by frame; a condition already true costs no frame.
 */
#include "client/core/Waits.h"

namespace Trelvane::Client
{
    Platform::Routine Waits::When(std::function<bool()> when)
    {
        while (!when())
            co_await Platform::NextFrame();
    }
}
