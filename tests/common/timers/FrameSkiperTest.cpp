/*
 * Drives the frame-based timers by setting Times::TimeFromStartup by hand, so no test waits for
 * real time. That clock is shared, which is why each test that moves it puts it back to 0. The
 * load ticker is the exception: it counts calls, not time.
 */
#include "common/timers/FrameSkiper.h"

#include <gtest/gtest.h>

#include "common/timers/EveryTime.h"
#include "common/timers/FrameSkiperList.h"
#include "common/timers/LoadTicker.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    TEST(FrameSkiperTest, MissedIntervalsAreNotMadeUp)
    {
        Times::TimeFromStartup = 8;
        // Started at 8 with an interval of 2, it is first due at 10. The late answer at 15 sets
        // the next one to 17, not to 16, and the second call at 10 gets nothing.
        FrameSkiper skiper(2);
        std::string answers;
        for (const float time : {9.9f, 10.0f, 10.0f, 15.0f, 16.0f, 17.0f})
        {
            Times::TimeFromStartup = time;
            answers += skiper.Frame() ? 'y' : 'n';
        }
        EXPECT_EQ(answers, "nynyny");
        Times::TimeFromStartup = 0;
    }

    TEST(FrameSkiperTest, AListIsWalkedOnceInItsInterval)
    {
        std::vector<int> list{0, 1, 2, 3};
        FrameSkiperList skiper(1);
        std::string visited;
        const auto visit = [&](int item) { visited += std::to_string(item); };
        // Seven calls, from 0 to 0.75, visit the four items once each; the calls left over must
        // not begin a second round.
        for (float time = 0; time < 0.8f; time += 0.125f)
        {
            Times::TimeFromStartup = time;
            skiper.Frame(list, visit);
        }
        EXPECT_EQ(visited, "0123");

        list.resize(2);
        Times::TimeFromStartup = 1;
        EXPECT_EQ(skiper.Frame(list, visit), 0);
        // An empty list uses up its interval as well: the item added afterwards is not visited at
        // 2.9 but at 3.
        list.clear();
        Times::TimeFromStartup = 2;
        EXPECT_EQ(skiper.Frame(list, visit), std::nullopt);
        list = {7};
        Times::TimeFromStartup = 2.9f;
        EXPECT_EQ(skiper.Frame(list, visit), std::nullopt);
        Times::TimeFromStartup = 3;
        EXPECT_EQ(skiper.Frame(list, visit), 7);
        Times::TimeFromStartup = 0;
    }

    TEST(FrameSkiperTest, OneSubscribersErrorIsReportedAndTheOthersAreServed)
    {
        struct Broken : IEverySecond
        {
            void EverySecond() override { throw std::runtime_error("broken"); }
        };
        struct Counting : IEverySecond
        {
            int Served = 0;
            void EverySecond() override { ++Served; }
        };
        static Broken broken; // subscribers stay for the life of the process
        static Counting counting;
        EveryTime::OnEverySecond(broken);
        // Added after the broken one, so it is served only if the exception does not end the
        // round.
        EveryTime::OnEverySecond(counting);

        std::string errors;
        CLog::OnError.Add([&](const std::string& text, EColor) { errors += text; });
        // Updates at 0 and 0.5 fall within one second, so each subscriber is called once.
        for (int i = 0; i < 2; ++i, Times::TimeFromStartup += 0.5f)
            EveryTime::Update();
        CLog::DropSubscribers();
        Times::TimeFromStartup = 0;
        EXPECT_EQ(errors, "EverySeconds: broken");
        EXPECT_EQ(counting.Served, 1);
    }

    TEST(FrameSkiperTest, TheTickerGoesRound)
    {
        LoadTicker ticker;
        std::string ticks;
        // Samples calls 59, 119, 179, 239 and 240: a tick lasts 60 calls, and the 240th starts
        // again at 0.
        for (int call = 1; call <= 240; ++call)
            if (const int tick = ticker.GetTick(); call % 60 == 59 || call == 240)
                ticks += std::to_string(tick);
        EXPECT_EQ(ticks, "01230");
        EXPECT_EQ((LoadTicker{.Count = 179}.GetText("ё")), "ё  ");
    }
}
