#pragma once

#include <chrono>
#include <cstdint>
#include <string>

#include "base/DateTime.h"
#include "common/player/TimesTable.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    enum class ERarety : uint8_t;

    // A length of time as exact as DateTime.
    using TimeSpan = std::chrono::duration<int64_t, std::ratio<1, DateTime::TicksInSecond>>;
}

// The one clock of the rules. A moment is a global second, counted from 2020-01-01 00:00 UTC on the server's
// clock: every deadline and every time stamp is one. The client holds the offset of its own clock to the server's.
namespace Trelvane::Common::Times
{
    constexpr int64_t TicksInGlobalSecond = DateTime::TicksInSecond;
    constexpr int64_t GlobalStartConst = 63'713'433'600; // seconds from year 1 to 2020-01-01

    inline int Now = 0;                            // the current global second, as of the last SetNow
    inline int64_t GlobalStart = GlobalStartConst; // when the global clock shows 0, in seconds of this machine's clock
    inline float TimeFromStartup = 0;              // engine time of this frame; stays 0 on the server
    inline float LastActionTime = 0;               // engine time of the player's last action

    inline int64_t Skipped = 0; // ticks by which a test has set this machine's clock

    int64_t NowTick();
    int64_t UtcNowSecond();

    // Once a second: reads the clock.
    void SetNow();
    // When the server tells its time: from the next SetNow on, Now follows it.
    void SetNow(int now);

    int TicksToGlobalSecond(int64_t ticks);
    int ToGlobalSecond(DateTime t);
    DateTime GlobalSecondToDateTime(int seconds);
    inline DateTime GlobalSecondToDateTime()
    {
        return GlobalSecondToDateTime(Now);
    }
    inline TimeSpan GlobalSecondToTimeSpan(int seconds)
    {
        return std::chrono::seconds(seconds);
    }

    int After(int seconds); // a deadline
    int After(float seconds);
    inline int GlobalSecondsFromNow(int second)
    {
        return second - Now;
    } // below 0 once it has passed

    inline void SetLastActionNow()
    {
        LastActionTime = TimeFromStartup;
    }
    inline float GetSearchingTargetTime()
    {
        return TimeFromStartup + 1;
    } // when a unit looks for a target again

    // True once in an interval; lastStep keeps when that was.
    bool TryNextStep(int64_t& lastStep, int intervalSeconds);

    int GetReload(EBonus b);
    int GetBoxOpenRateTime(ERarety r);

    // How many units have come back by now, when one is due at nextAddTime and one more every period after it.
    int AddByTime(int currentCount, int limit, int period, int nextAddTime);

    std::string ToTimeStringH(int s);   // 60m, 2h
    std::string ToTimeStringD(int s);   // 24h, 1d
    std::string ToTimeStringDHM(int s); // 1d 01:01
    std::string ToTimeStringHM(int t);  // 1:02
    std::string ToTimeStringHMS(int t); // 1:02:05
    std::string ToTimeStringHS(int t);  // 2:05 below an hour, then hours and minutes
    std::string ToTimeStringHM(float t);
    std::string ToTimeStringHMS(float t);
    std::string ToTimeStringHS(float t);

    std::string DebugInfo();
}
