#pragma once

#include <chrono>

// Seconds by a clock that nobody sets: for what lasts no longer than the server runs.
namespace Trelvane::Server::Uptime
{
    inline int Skipped = 0; // so that a test need not wait

    inline int Now()
    {
        const auto running = std::chrono::steady_clock::now().time_since_epoch();
        return static_cast<int>(std::chrono::duration_cast<std::chrono::seconds>(running).count()) + Skipped;
    }
}
