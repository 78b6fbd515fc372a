#include "server/GameClock.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/Times.h"
#include "server/Log.h"

namespace Trelvane::Server
{
    using namespace Common;

    // The latest second of the game, as the next start finds it.
    struct KeptTime
    {
        int Latest = 0;

        FIELDS(Latest)
    };

    RECORDS(KeptTime)

    namespace
    {
        constexpr int KeepInterval = 10 * Times::Minute;

        Stored<KeptTime> Open(Documents& documents)
        {
            return {documents, "world", "clock"};
        }
    }

    GameClock::GameClock(Documents& documents) : documents_(documents), latest_(Open(documents).Read().Latest)
    {
        Follow();
    }

    void GameClock::Follow()
    {
        constexpr int longSleep = 3 * Times::Day, worthTelling = Times::Minute;

        Times::SetNow();
        const int64_t ahead = int64_t{Times::Now} - latest_;
        if (ahead > longSleep)
            nextKeep_ = Times::After(KeepInterval); // a clock that is wrong for a moment is forgotten by the next start
        if (latest_ > 0 && ahead > longSleep)
            Log::Write(fmt::format("the clock has gone {} days ahead, and the game with it", ahead / Times::Day));
        if (const bool isBehind = ahead < -worthTelling; std::exchange(isWaiting_, isBehind) != isBehind && isBehind)
            Log::Write(fmt::format("the clock is {} s behind the game's time, which stands until then", -ahead));
        latest_ = Times::Now = std::max(Times::Now, latest_);
    }

    void GameClock::Keep()
    {
        if (Times::Now < nextKeep_)
            return;
        Open(documents_)->Latest = Times::Now;
        nextKeep_ = Times::After(KeepInterval);
    }
}
