/*
 * Derives the game's time from the machine's clock without letting it go back. Follow sets it for
 * each turn and passes to Slow while the clock is behind. Keep stores it now and then, so that the
 * constructor can go on from there after a restart.
 */
#include "server/GameClock.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/Times.h"
#include "server/Log.h"
#include "server/Uptime.h"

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
        constexpr int KeepInterval = 10 * Times::Minute, LongSleep = 3 * Times::Day;

        Stored<KeptTime> Open(Documents& documents)
        {
            return {documents, "world", "clock"};
        }
    }

    GameClock::GameClock(Documents& documents, Accounts& accounts)
        : documents_(documents), accounts_(accounts), latest_(Open(documents).Read().Latest)
    {
        Times::SetNow();
        // A kept time that is further ahead than LongSleep is given up. A smaller lead stays, and
        // Follow lets the clock catch up with it.
        if (const int64_t ahead = int64_t{latest_} - Times::Now; ahead > LongSleep)
        {
            Log::Write(fmt::format("the game's time was {} days ahead of the clock, and goes by the clock from now on",
                                   ahead / Times::Day));
            latest_ = Times::Now;
        }
        Follow();
        // Asked only to set pace_, so that the next call compares with this start.
        HasLeftPace();
    }

    void GameClock::Follow()
    {
        constexpr int worthTelling = Times::Minute;

        Times::SetNow();
        const int64_t ahead = int64_t{Times::Now} - latest_;
        if (ahead > LongSleep)
            nextKeep_ = Times::After(KeepInterval); // a clock that is wrong for a moment is forgotten by the next start
        // At the very first start latest_ is 0, which is no sleep.
        if (latest_ > 0 && ahead > LongSleep)
        {
            Log::Write(fmt::format("the clock has gone {} days ahead, and the game with it", ahead / Times::Day));
            rest_ = static_cast<int>(ahead);
        }
        // True only when the state turns from near to far, so the log gets one line and not one
        // for each turn.
        if (const bool isFarBehind = ahead < -worthTelling; std::exchange(isTold_, isFarBehind) < isFarBehind)
            Log::Write(
                fmt::format("the clock is {} s behind the game's time, which goes half as fast until then", -ahead));
        if (ahead < 0)
            return Slow();
        isSlow_ = false;
        latest_ = Times::Now;
    }

    void GameClock::Slow()
    {
        if (!std::exchange(isSlow_, true))
        {
            slowAt_ = latest_;
            slowFrom_ = Uptime::Now();
        }
        // Counted from the start of the slow time, as halves added turn by turn would be lost in
        // rounding. With the clock 100 s behind, both meet after 200 s: the game has gone on by
        // 100, the clock by 200.
        latest_ = Times::Now = slowAt_ + (Uptime::Now() - slowFrom_) / 2;
    }

    bool GameClock::HasLeftPace()
    {
        const int pace = Times::Now - Uptime::Now(); // both are cut to whole seconds, at different moments
        const bool hasLeft = isSlow_ || std::abs(pace - pace_) > 1;
        if (hasLeft)
            pace_ = pace;
        return hasLeft;
    }

    void GameClock::Keep()
    {
        accounts_.NoteRest(std::exchange(rest_, 0));
        if (Times::Now < nextKeep_)
            return;
        Open(documents_)->Latest = Times::Now;
        nextKeep_ = Times::After(KeepInterval);
    }
}
