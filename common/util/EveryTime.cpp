/*
 * Subscribers enter one of two lists, and Update hands each list to its own FrameSkiperList
 * together with a wrapped method to run on them. The lists hold bare addresses and nothing here
 * takes one out, so a subscriber must live as long as Update is called.
 */
#include "common/util/EveryTime.h"

#include <exception>
#include <vector>

#include "common/util/CLog.h"
#include "common/util/FrameSkiperList.h"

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
            // Captured by copy, because the lambda is called after Guarded has returned and its
            // parameters are gone.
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
