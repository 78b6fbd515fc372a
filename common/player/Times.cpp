/*
 * Converts between this machine's clock and global seconds, and formats durations. SetNow reads
 * the clock into Now; the deadlines, steps and refills below compare against that stored value, so
 * for them time stands still between two calls. GlobalStart carries the offset to the server:
 * SetNow(int) moves it, and the conversions to and from DateTime go through it.
 */
#include "common/player/Times.h"

#include <algorithm>

#include "base/Rounding.h"
#include "common/equipment/ERarety.h"
#include "common/player/bonuses/EBonus.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Common::Times
{
    int64_t NowTick()
    {
        return DateTime::UtcNow().Ticks + Skipped;
    }

    int64_t UtcNowSecond()
    {
        return NowTick() / TicksInGlobalSecond;
    }

    void SetNow()
    {
        Now = static_cast<int>(UtcNowSecond() - GlobalStart);
    }

    void SetNow(int now)
    {
        // Only GlobalStart moves here. If the server says 1000 when this clock is 1005 seconds
        // past GlobalStartConst, GlobalStart becomes GlobalStartConst + 5 and a SetNow in the same
        // second gives 1000.
        GlobalStart = UtcNowSecond() - now;
    }

    int TicksToGlobalSecond(int64_t ticks)
    {
        return static_cast<int>(ticks / TicksInGlobalSecond - GlobalStart);
    }

    int ToGlobalSecond(DateTime t)
    {
        return TicksToGlobalSecond(t.Ticks);
    }

    DateTime GlobalSecondToDateTime(int seconds)
    {
        return {(GlobalStart + seconds) * TicksInGlobalSecond};
    }

    int After(int seconds)
    {
        return Now + seconds;
    }

    int After(float seconds)
    {
        return Now + ToIntTruncated(seconds);
    }

    bool TryNextStep(int64_t& lastStep, int intervalSeconds)
    {
        if (lastStep + intervalSeconds > Now)
            return false;
        // Counts on from now and not from the moment that was due, so a late call answers true
        // once and missed intervals are not made up.
        lastStep = Now;
        return true;
    }

    int GetReload(EBonus b)
    {
        switch (b)
        {
        case EBonus::DroneKing: return Hour;
        case EBonus::TimeSphere: return 2 * Hour;
        default: return 3 * Hour;
        }
    }

    int GetBoxOpenRateTime(ERarety r)
    {
        switch (r)
        {
        case ERarety::Rare: return 20 * Minute;
        case ERarety::Epic: return 40 * Minute;
        case ERarety::Legend: return 80 * Minute;
        default: return 10 * Minute;
        }
    }

    int AddByTime(int currentCount, int limit, int period, int nextAddTime)
    {
        if (currentCount >= limit || period == 0)
            return 0;
        // With nextAddTime 100 and period 60, Now 99 gives 0, 100 gives 1 and 160 gives 2. The
        // check above keeps the divisor nonzero and the upper bound positive, as clamp needs.
        return std::clamp((Now - nextAddTime + period) / period, 0, limit - currentCount);
    }

    std::string ToTimeStringH(int s)
    {
        // The remainder is dropped: 5400 seconds show as 1 hour.
        return s <= Hour ? fmt::format("{0}{1}", s / Minute, TextResource::м)
                         : fmt::format("{0}{1}", s / Hour, TextResource::ч);
    }

    std::string ToTimeStringD(int s)
    {
        return s <= Day ? fmt::format("{0}{1}", s / Hour, TextResource::ч)
                        : fmt::format("{0}{1}", s / Day, TextResource::д);
    }

    std::string ToTimeStringDHM(int s)
    {
        return fmt::format("{0}{1} {2:02}:{3:02}", s / Day, TextResource::д, s % Day / Hour, s % Hour / Minute);
    }

    std::string ToTimeStringHM(int t)
    {
        t = std::max(t, 0);
        // Hours do not wrap at a day: 90000 seconds give 25:00.
        return fmt::format("{0}:{1:02}", t / Hour, t % Hour / Minute);
    }

    std::string ToTimeStringHMS(int t)
    {
        t = std::max(t, 0);
        return fmt::format("{0}:{1:02}:{2:02}", t / Hour, t % Hour / Minute, t % Minute);
    }

    std::string ToTimeStringHS(int t)
    {
        if (t < 1)
            return "0:00";
        // The fields change meaning at the hour: 59:59 is followed by 1:00, which is one hour.
        return t < Hour ? fmt::format("{0}:{1:02}", t / Minute, t % Minute) : ToTimeStringHM(t);
    }

    std::string ToTimeStringHM(float t)
    {
        // The truncated value is an int, so this picks the int overload and does not call itself.
        return ToTimeStringHM(ToIntTruncated(t));
    }

    std::string ToTimeStringHMS(float t)
    {
        return ToTimeStringHMS(ToIntTruncated(t));
    }

    std::string ToTimeStringHS(float t)
    {
        return ToTimeStringHS(ToIntTruncated(t));
    }

    std::string DebugInfo()
    {
        return fmt::format("SC={0} => S={1} (delta={2}) + Now={3} ({4}%)", GlobalStartConst, GlobalStart,
                           GlobalStartConst - GlobalStart, Now,
                           (UtcNowSecond() - GlobalStart) / std::numeric_limits<int>::max());
    }
}
