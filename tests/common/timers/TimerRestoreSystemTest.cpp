/*
 * Checks how timed events with callbacks are fired, repeated, stopped and reported. The tests make
 * time pass either by moving an event's FireTime or by shifting the clock through Times::Skipped,
 * and then call CheckEvents, which does the firing. Errors are read from CLog::OnError, whose
 * subscribers are dropped again because the handlers refer to locals.
 */
#include "common/timers/TimerRestoreSystem.h"

#include <gtest/gtest.h>

#include "common/player/Times.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    namespace
    {
        // Lets the event be due now.
        void Hurry(TimerRestoreSystem& timers, const Ref<SimpleEvent>& event)
        {
            // The event is removed by its old FireTime, so this must come before the time is
            // changed; TryAdd then files it under the new one.
            timers.RemoveEvent(event->FireTime);
            event->FireTime = Times::NowTick();
            timers.TryAdd(event);
        }
    }

    TEST(TimerRestoreSystemTest, ALateEventFiresOnceAndStartsItsPeriodAgain)
    {
        TimerRestoreSystem timers;
        int fired = 0;
        const auto event = timers.AddEvent("radar", 60, [&](SimpleEvent&) { ++fired; }, 2);
        timers.CheckEvents();
        EXPECT_EQ(fired, 0);
        Hurry(timers, event);
        timers.CheckEvents();
        // The second check finds nothing due, because firing moved the event a period ahead. It
        // reads 0:00:59 and not 0:01:00 since a moment has passed by then.
        timers.CheckEvents();
        EXPECT_EQ(fired, 1);
        EXPECT_EQ(event->ToString(), "radar x1, next: 0:00:59");
        Hurry(timers, event);
        timers.CheckEvents();
        EXPECT_EQ(fired, 2);
        EXPECT_EQ(timers.GetEventById("radar"), nullptr);
    }

    TEST(TimerRestoreSystemTest, WhenTheClockWasSetBackAnEventIsDueAsSoonAsBefore)
    {
        TimerRestoreSystem timers;
        int fired = 0;
        timers.AddEvent("radar", 60, [&](SimpleEvent&) { ++fired; });
        const auto pass = [&](int seconds)
        {
            Times::Skipped += seconds * DateTime::TicksInSecond;
            timers.CheckEvents();
        };
        pass(30);
        // After 30 of 60 seconds the clock goes back three hours. The event must still be 30
        // seconds away, not three hours and 30 seconds, so 31 more seconds fire it.
        pass(-3 * Times::Hour);
        EXPECT_EQ(fired, 0);
        pass(31);
        EXPECT_EQ(fired, 1);
        Times::Skipped = 0;
    }

    TEST(TimerRestoreSystemTest, EventsOfOneMomentFireInOrderAndAnErrorStopsOnlyItsOwn)
    {
        TimerRestoreSystem timers;
        std::string fired, errors;
        CLog::DropSubscribers();
        CLog::OnError.Add([&](const std::string& text, EColor) { errors += text; });
        const auto now = Times::NowTick();
        for (const char* id : {"a", "b", "c"})
        {
            auto event = MakeRef<SimpleEvent>();
            event->Id = id;
            // The three share one fire time, so adding one must not displace another.
            event->FireTime = now;
            event->Period = 100;
            event->Callback = [&](SimpleEvent& self)
            {
                fired += self.Id;
                // Throws before reaching Stop, yet the list is empty at the end: an event whose
                // callback fails is taken out too.
                if (self.Id == "b")
                    throw std::runtime_error("jammed");
                self.Stop();
            };
            timers.TryAdd(event);
        }
        timers.CheckEvents();
        CLog::DropSubscribers();
        EXPECT_EQ(fired, "abc");
        EXPECT_EQ(errors, "Timerestore error: b x∞, next: 0:00:00, Exception=jammed");
        EXPECT_EQ(timers.DebugString(), "SimpleEvents: ");
    }

    TEST(TimerRestoreSystemTest, ADelayThatIsNoTimeIsReportedAndDoneAtOnce)
    {
        CLog::DropSubscribers();
        std::string errors;
        CLog::OnError.Add([&](const std::string& text, EColor) { errors += text; });
        int done = 0;
        TimerRestoreSystem::SetDelay(-1, [&] { ++done; });
        // SetDelay works on the shared instance I, so that one is checked; the second call shows
        // that the action is not repeated.
        TimerRestoreSystem::I.CheckEvents();
        TimerRestoreSystem::I.CheckEvents();
        CLog::DropSubscribers();
        EXPECT_EQ(done, 1);
        EXPECT_EQ(errors, "SimpleEvent.Period = -1");
    }
}
