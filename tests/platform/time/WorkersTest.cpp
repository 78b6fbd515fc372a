/*
 * Runs jobs on worker threads and checks how their results come back: through a coroutine, a
 * callback or a direct take, all handed over while the main thread runs a frame. Failures travel
 * the same way, and the end of the loop drops the jobs still waiting.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>

#include "ErrorWatch.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Workers.h"

namespace Trelvane::Platform
{
    namespace
    {
        // The task is held by value in the coroutine, but the result is a reference and must
        // outlive it.
        Routine Await(Task<std::string> task, std::string& result)
        {
            result = co_await task;
        }
    }

    TEST(WorkersTest, ResultsComeOnTheMainThreadBetweenFrames)
    {
        FrameLoop loop(0.1f);
        const auto main = std::this_thread::get_id();
        std::string awaited;
        int told = 0;
        bool isMain = false;

        const auto task =
            Workers::Run([main] { return std::string(std::this_thread::get_id() == main ? "here" : "there"); });
        FrameLoop::Hub().Run(Await(task, awaited));
        const auto number = Workers::Run([] { return 42; });
        number.Then(
            [&](int value)
            {
                told = value;
                isMain = std::this_thread::get_id() == main;
            });
        // However quickly the worker finishes, the task is not done until a frame delivers its
        // result, and taking it earlier throws.
        EXPECT_FALSE(number.IsDone());
        EXPECT_THROW(number.Take(), std::logic_error);
        loop.RunFrame();
        EXPECT_EQ(awaited, "there");
        EXPECT_EQ(told, 42);
        EXPECT_TRUE(isMain);
    }

    TEST(WorkersTest, AFailureReachesWhoeverTakesTheResult)
    {
        ExpectError("on purpose");
        FrameLoop loop(0.1f);
        bool isCalled = false;
        // The return type is spelled out because a body that only throws would make this a task
        // without a value.
        const auto failing = Workers::Run([]() -> int { throw std::runtime_error("on purpose"); });
        failing.Then([&](int) { isCalled = true; });
        loop.RunFrame();
        EXPECT_TRUE(failing.IsDone());
        EXPECT_FALSE(isCalled);
        EXPECT_THROW(failing.Take(), std::runtime_error);
    }

    TEST(WorkersTest, QuittingDropsWhatHasNotBegun)
    {
        constexpr int wanted = 20'000; // seconds of work, however late the loop ends

        // The counter is declared outside the block, so it outlives the loop and the jobs that
        // write to it.
        std::atomic<int> count = 0;
        {
            FrameLoop loop(0.1f);
            for (int i = 0; i < wanted; ++i)
                Workers::Run(
                    [&count]
                    {
                        std::this_thread::sleep_for(std::chrono::milliseconds(1));
                        ++count;
                    });
        }
        EXPECT_LT(count, wanted);
    }
}
