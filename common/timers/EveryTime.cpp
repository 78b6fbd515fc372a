/*
 * Keeps pointers to subscribers in two lists and, at each Update, serves at most one from each
 * list. A FrameSkiperList sets the pace by the list's length: three minute subscribers are served
 * one at a time, about 20 seconds apart, so each has its turn about once a minute.
 */
#include "common/timers/EveryTime.h"

#include <exception>
#include <vector>

#include "common/timers/FrameSkiperList.h"
#include "common/util/CLog.h"

namespace Trelvane::Common::EveryTime
{
    namespace
    {
        std::vector<IEverySecond*> everySeconds;
        std::vector<IEveryMinute*> everyMinutes;
        FrameSkiperList seconds(1);
        FrameSkiperList minutes(60);

        // One subscriber's error does not keep the others from their turn.
        template <class Subscriber>
        auto Guarded(const char* name, void (Subscriber::*serve)())
        {
            // Captures by value, as Guarded's parameters are gone when the list calls it.
            return [=](Subscriber* subscriber)
            {
                try
                {
                    (subscriber->*serve)();
                }
                catch (const std::exception& error)
                {
                    CLog::Error(std::string(name) + ": " + error.what());
                }
            };
        }
    }

    void OnEverySecond(IEverySecond& subscriber)
    {
        everySeconds.push_back(&subscriber);
    }

    void OnEveryMinute(IEveryMinute& subscriber)
    {
        everyMinutes.push_back(&subscriber);
    }

    void Update()
    {
        seconds.Frame(everySeconds, Guarded("EverySeconds", &IEverySecond::EverySecond));
        minutes.Frame(everyMinutes, Guarded("EveryMinutes", &IEveryMinute::EveryMinute));
    }
}
