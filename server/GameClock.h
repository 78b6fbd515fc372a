#pragma once

#include "server/storage/Accounts.h"
#include "server/storage/Documents.h"

namespace Trelvane::Server
{
    // The game's time is that of the machine's clock, also after a sleep, or when somebody has set it. But it never
    // goes back: what players have done would lie ahead, and what they wait for would take longer. So while the clock
    // says less, the game goes on at half its speed until both agree.
    class GameClock
    {
    public:
        GameClock(Documents& documents, Accounts& accounts);

        void Follow();
        bool HasLeftPace(); // since this was asked last: games, which count on by themselves, must hear the time
        void Keep();        // at the end of a request, some times an hour

    private:
        void Slow();

        Documents& documents_;
        Accounts& accounts_;
        int latest_ = 0, nextKeep_ = 0; // global seconds
        int rest_ = 0;                  // seconds of a long one that is over, and not noted yet
        bool isSlow_ = false, isTold_ = false;
        int pace_ = 0;                  // the game's second at the server's second 0, as games know it
        int slowAt_ = 0, slowFrom_ = 0; // the game's second at which that began, and the server's
    };
}
