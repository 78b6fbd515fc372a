#pragma once

#include "server/storage/Documents.h"

namespace Trelvane::Server
{
    // The game's time is that of the machine's clock, also after a sleep, or when somebody has set it. But it never
    // goes back: what players have done would lie ahead, and what they wait for would take longer. So it stands until a
    // clock that says less has caught up.
    class GameClock
    {
    public:
        explicit GameClock(Documents& documents);

        void Follow();
        void Keep(); // at the end of a request, some times an hour

    private:
        Documents& documents_;
        int latest_ = 0, nextKeep_ = 0; // global seconds
        bool isWaiting_ = false;
    };
}
