/*
 * Checks the timers that are kept per owner and ETimer type and survive a restart through Save and
 * Load. AddEvent stores fire times, Wait moves them into the past, and CheckEvents hands what is
 * due to the handler subscribed for that owner and type. Handlers note owner and count in heard_,
 * so a test can compare both the number of calls and the counts they carried.
 */
#include "common/timers/TimerRestore.h"

#include <gtest/gtest.h>

#include "common/MemorySave.h"

namespace Trelvane::Common
{
    namespace
    {
        class TimerRestoreTest : public testing::Test
        {
        protected:
            // Gives each test its own empty store in memory, so that Save and Load touch nothing
            // lasting.
            TimerRestoreTest() { Saver::I = MakeRef<MemorySave>(); }
            ~TimerRestoreTest() override { Saver::I.reset(); }

            TimerRestore::Handler Counting()
            {
                return [this](const std::string& owner, int count) { heard_ += owner + std::to_string(count) + " "; };
            }

            // Lets that many seconds pass.
            void Wait(int seconds)
            {
                // Pulls the stored fire times back instead of moving the clock, so events added
                // after the call are not affected.
                for (auto& [type, list] : timers_.Events)
                    for (auto& event : list.Events)
                        for (auto& time : event.FireTime)
                            time -= seconds * DateTime::TicksInSecond;
            }

            int SecondsLeft(const std::string& owner, ETimer type)
            {
                // Rounds, because a little real time passes between adding an event and asking:
                // 29.99 seconds count as 30.
                return static_cast<int>(
                    std::lround(std::chrono::duration<double>(timers_.GetNearestEventTime(owner, type)).count()));
            }

            TimerRestore timers_;
            std::string heard_;
        };
    }

    TEST_F(TimerRestoreTest, DeliversWhatCameDueWhileTheGameWasClosed)
    {
        timers_.AddEvent("bob", ETimer::Life, 60, 3);
        // The event was due at 60, 120 and 180 seconds. After 150, two firings are owed, delivered
        // as two calls of 1, and the third is 30 seconds away.
        Wait(150);
        timers_.Save();

        // A fresh object has neither events nor subscribers, as after a restart; Load brings back
        // the events alone.
        timers_ = {};
        timers_.Load();
        timers_.CheckEvents();
        EXPECT_EQ(heard_, "") << "nobody listens yet, so nothing may get lost";
        timers_.Subscribe("bob", ETimer::Life, Counting());
        timers_.CheckEvents();
        EXPECT_EQ(heard_, "bob1 bob1 ");
        EXPECT_EQ(SecondsLeft("bob", ETimer::Life), 30);

        Wait(60);
        timers_.CheckEvents();
        EXPECT_EQ(heard_, "bob1 bob1 bob1 ");
        EXPECT_TRUE(timers_.Events[ETimer::Life].Events.empty());
    }

    TEST_F(TimerRestoreTest, AnEndlessEventCountsThePeriodsBegunAndKeepsItsRhythm)
    {
        const struct
        {
            int Late;
            const char* Heard;
            int Next;
        } moments[] = {{0, "a1 ", 60}, {1, "a1 ", 59}, {120, "a2 ", 60}, {130, "a3 ", 50}};
        // The count is the lateness in periods, rounded up and at least 1. At 130 seconds late,
        // 2.17 periods give 3, and the next firing is 180 - 130 = 50 seconds away, so the rhythm
        // does not restart at the moment of the check.
        for (const auto& moment : moments)
        {
            timers_ = {};
            heard_.clear();
            timers_.Subscribe("a", ETimer::Drone, Counting());
            timers_.AddEvent("a", ETimer::Drone, 60, -1);
            // Adding the same endless event again must not double it, or the handler would be
            // heard twice.
            timers_.AddEvent("a", ETimer::Drone, 60, -1);
            Wait(60 + moment.Late);
            timers_.CheckEvents();
            EXPECT_EQ(heard_, moment.Heard) << moment.Late;
            EXPECT_EQ(SecondsLeft("a", ETimer::Drone), moment.Next) << moment.Late;
        }
    }

    TEST_F(TimerRestoreTest, AHandlerMayAddEventsAndLeave)
    {
        TimerRestore::Handler again = [&](const std::string& owner, int)
        {
            heard_ += owner;
            // Adds to the very list being delivered and to two other types, then leaves, all while
            // CheckEvents is still at work. The new events belong to "x!", so "x" is heard once.
            for (const auto type : {ETimer::Slot, ETimer::Life, ETimer::End})
                timers_.AddEvent(owner + "!", type, 60, 1);
            timers_.UnSubscribe(owner, ETimer::Life, again);
        };
        timers_.Subscribe("x", ETimer::Life, again);
        timers_.AddEvent("x", ETimer::Life, 60, 1);
        Wait(61);
        timers_.CheckEvents();
        timers_.CheckEvents();
        EXPECT_EQ(heard_, "x");
        EXPECT_EQ(timers_.Events.size(), 3u);
    }

    TEST_F(TimerRestoreTest, RemovesFireTimesByTheirPlace)
    {
        // The fire times lie 100, 200 and 300 seconds ahead. The calls below take away the two
        // outer ones, and neither a place past the end nor an unknown owner does harm.
        timers_.AddEvent("a", ETimer::Slot, 100, 3);
        timers_.RemoveEventAtPos("a", ETimer::Slot, 3);
        timers_.RemoveEventAtPos("a", ETimer::Slot, 0);
        timers_.RemoveEventAtPos("a", ETimer::Slot, -1);
        timers_.RemoveEventAtPos("b", ETimer::Slot, 0);
        ASSERT_EQ(timers_.Events[ETimer::Slot].Events[0].FireTime.size(), 1u);
        EXPECT_EQ(SecondsLeft("a", ETimer::Slot), 200);
        timers_.RemoveAllEvents("a", ETimer::Slot);
        // With no event left the answer is zero, not an error.
        EXPECT_EQ(timers_.GetNearestEventTime("a", ETimer::Slot), TimeSpan::zero());
    }

    TEST_F(TimerRestoreTest, TicksOnceASecondOfEngineTime)
    {
        int seconds = 0, fives = 0;
        TimerRestore::EverySecond.Add([&] { ++seconds; });
        TimerRestore::Every5Seconds.Add([&] { ++fives; });
        for (float time = 0; time <= 10; time += 0.25f)
        {
            Times::TimeFromStartup = time;
            timers_.Update();
        }
        // These two are static and their handlers refer to locals, so they must be cleared before
        // the test returns.
        TimerRestore::EverySecond.Clear();
        TimerRestore::Every5Seconds.Clear();
        Times::TimeFromStartup = 0;
        EXPECT_EQ(seconds, 10);
        EXPECT_EQ(fives, 2);
    }
}
