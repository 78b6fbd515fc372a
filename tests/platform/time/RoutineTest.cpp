/*
 * Checks routines, the coroutines that a component runs over several frames. Run starts a routine
 * at once up to its first wait, and Loop.RunFrame then takes the waiting ones further. The
 * fixture's small routines write to Log, so the order of entries shows what ran in which frame.
 * Link-like results of Run tell whether a routine still runs, and stop it.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ErrorWatch.h"
#include "platform/objects/Object.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    namespace
    {
        using testing::ElementsAre;

        class RoutineTest : public testing::Test
        {
        protected:
            // Declared before Host, so the loop exists when the object is made.
            FrameLoop Loop{0.1f};
            Object& Host = Object::Create("host");
            Component& Owner = Host.AddComponent<Component>();
            std::vector<std::string> Log;

            // The name is taken by value because the coroutine outlives the call; a reference to a
            // temporary would dangle after the first wait.
            Routine Steps(std::string name, int count)
            {
                for (int i = 0; i < count; ++i)
                {
                    Log.push_back(name + std::to_string(i));
                    co_await NextFrame();
                }
            }

            Routine Outer()
            {
                Log.push_back("before");
                co_await Steps("in", 2);
                Log.push_back("after");
            }

            Routine Failing()
            {
                // The wait puts the throw into a later frame, so it comes out of the loop's work
                // and not out of Run.
                co_await NextFrame();
                throw std::runtime_error("on purpose");
            }

            Routine Catching()
            {
                try
                {
                    // The exception of the inner routine comes out of this co_await, in the
                    // routine that waits for it.
                    co_await Failing();
                }
                catch (const std::runtime_error&)
                {
                    Log.push_back("caught");
                }
            }

            // Tells after how many frames a wait is over.
            template <class T>
            Routine Waiting(T wait, int& frames)
            {
                const int since = Clock::Frame();
                co_await wait;
                frames = Clock::Frame() - since;
            }

            template <class T>
            int FramesOf(T wait)
            {
                // -1 means that the wait is not over. The limit of 50 frames lets a wait that
                // never ends fail the comparison instead of hanging the test.
                int frames = -1;
                Owner.Run(Waiting(std::move(wait), frames));
                for (int i = 0; i < 50 && frames < 0; ++i)
                    Loop.RunFrame();
                return frames;
            }
        };
    }

    TEST_F(RoutineTest, RunsAtOnceUpToItsFirstWaitAndRunsOthersToTheirEnd)
    {
        const auto routine = Owner.Run(Outer());
        EXPECT_THAT(Log, ElementsAre("before", "in0"));
        Loop.RunFrame();
        EXPECT_TRUE(routine.IsRunning());
        // The inner routine ends in this frame and the outer one goes on within it, so "after"
        // needs no frame of its own.
        Loop.RunFrame();
        EXPECT_THAT(Log, ElementsAre("before", "in0", "in1", "after"));
        EXPECT_FALSE(routine.IsRunning());
    }

    TEST_F(RoutineTest, WaitsAsLongAsAsked)
    {
        EXPECT_EQ(FramesOf(NextFrame()), 1);
        EXPECT_EQ(FramesOf(NextFrame{5}), 5);
        // Even a wait of no time, or for something already true, lasts until the next frame.
        EXPECT_EQ(FramesOf(Seconds{0}), 1);
        EXPECT_EQ(FramesOf(Seconds{0.5f}), 5);
        EXPECT_EQ(FramesOf(Until{[] { return true; }}), 1);
        EXPECT_EQ(FramesOf(EndOfFrame()), 1) << "the coming frame's";
        EXPECT_EQ(FramesOf(PhysicsStep()), 1);
        EXPECT_EQ(FramesOf(Owner.Delay(0.3f, [] {})), 3) << "another routine, started before";

        // A frame is now 0.2 game seconds, so one second takes 5 frames; RealSeconds ignores the
        // scale and takes 10.
        Clock::SetScale(2);
        EXPECT_EQ(FramesOf(Seconds{1}), 5);
        EXPECT_EQ(FramesOf(RealSeconds{1}), 10);
    }

    TEST_F(RoutineTest, PhysicsWaitsComeAtTheSteadyPace)
    {
        int steps = 0;
        // A static function with a reference parameter, as the captures of a coroutine lambda
        // would die with the lambda object.
        struct Counting
        {
            static Routine Run(int& steps)
            {
                // Counted only after the wait, so the start itself adds nothing. One second of 10
                // frames must give 50 steps, five to a frame.
                for (;; ++steps)
                    co_await PhysicsStep();
            }
        };
        Owner.Run(Counting::Run(steps));
        Loop.RunFor(1);
        EXPECT_EQ(steps, 50);
    }

    TEST_F(RoutineTest, EndsWithItsObjectButNotWithItsComponentsSwitch)
    {
        // Meant for the last lines, where a routine is refused because its object is inactive.
        ExpectError("its routine does not start");
        for (const bool isDestroyed : {false, true})
        {
            Log.clear();
            auto& object = Object::Create("object");
            auto& owner = object.AddComponent<Component>();
            const auto routine = owner.Run(Steps("s", 9));
            // Run by the hub, not by the object, so this one must go on after the object is gone.
            FrameLoop::Hub().Run(Steps("hub", 4));
            // Disabling the component alone leaves its routine running, hence the "s1" in the log.
            // Only switching off or destroying the object ends it, so no "s2" follows.
            owner.SetEnabled(false);
            Loop.RunFrame();
            EXPECT_TRUE(routine.IsRunning());
            if (isDestroyed)
                object.DestroyNow();
            else
                object.SetActive(false);
            EXPECT_FALSE(routine.IsRunning());
            Loop.RunFor(1);
            EXPECT_THAT(Log, ElementsAre("s0", "hub0", "s1", "hub1", "hub2", "hub3"));
        }
        Host.SetActive(false);
        EXPECT_FALSE(Owner.Run(Steps("never", 1)).IsRunning());
    }

    TEST_F(RoutineTest, CanBeStoppedFromOutsideAndInside)
    {
        bool isReached = false;
        RoutineLink self;
        struct Stopping
        {
            static Routine Run(RoutineLink& self, bool& isReached, std::shared_ptr<int> held)
            {
                // This wait lets Run return and fill the link first; before that, self would be
                // empty when Stop is called on it.
                co_await NextFrame();
                self.Stop();
                *held = 1; // goes on to its next wait
                co_await NextFrame();
                isReached = true;
            }
        };
        const auto held = std::make_shared<int>(0);
        self = Owner.Run(Stopping::Run(self, isReached, held));
        // One count is the test's and one the coroutine's own copy. When it falls back to 1, the
        // coroutine's frame has been destroyed.
        EXPECT_EQ(held.use_count(), 2);
        Loop.RunFor(0.5f);
        EXPECT_EQ(*held, 1);
        EXPECT_FALSE(isReached);
        EXPECT_EQ(held.use_count(), 1) << "what it held is free";

        // Both write their first entry at once. Stopping the first leaves the second untouched, so
        // only "b1" follows.
        const auto first = Owner.Run(Steps("a", 9)), second = Owner.Run(Steps("b", 9));
        first.Stop();
        Loop.RunFrame();
        EXPECT_THAT(Log, ElementsAre("a0", "b0", "b1"));
        Owner.StopRoutines();
        EXPECT_FALSE(second.IsRunning());
    }

    TEST_F(RoutineTest, AFailureEndsItsOwnRoutineOrIsCaughtByTheOneThatWaits)
    {
        ExpectError("on purpose");
        // Started in this order, all are resumed in the next frame. The failing one must not keep
        // the others from their turn, so "caught" and "s1" still appear.
        const auto failing = Owner.Run(Failing()), catching = Owner.Run(Catching()), other = Owner.Run(Steps("s", 9));
        // A condition that throws ends its own routine in the same way.
        const auto test = Owner.When([]() -> bool { throw std::runtime_error("on purpose"); }, [] {});
        Loop.RunFrame();
        EXPECT_FALSE(failing.IsRunning());
        EXPECT_FALSE(test.IsRunning());
        EXPECT_TRUE(other.IsRunning());
        EXPECT_THAT(Log, ElementsAre("s0", "caught", "s1"));
    }

    TEST_F(RoutineTest, DelaysRepeatAndCanBeCancelledByName)
    {
        Owner.Delay(0, [this] { Log.push_back("next"); });
        Owner.Delay(0.3f, [this] { Log.push_back("late"); });
        Owner.Delay(0.2f, [this] { Log.push_back("cancelled"); }).Stop();
        // First after 0.2 seconds, then every 0.2: at 0.2, 0.4 and 0.6, with "late" between the
        // first two at 0.3. The stopped delay never writes.
        const auto repeating = Owner.Repeat(0.2f, 0.2f, [this] { Log.push_back("again"); });
        Loop.RunFor(0.6f);
        EXPECT_THAT(Log, ElementsAre("next", "again", "late", "again", "again"));
        repeating.Stop();

        const Link<Object> host = &Host;
        // Calls by name. The object is destroyed after the delay, which the link shows, while an
        // unknown name throws at the call itself rather than later in a frame.
        Owner.CallLater("DestroyObject", 0.1f);
        Loop.RunFor(0.3f);
        EXPECT_FALSE(host);
        EXPECT_THROW(FrameLoop::Hub().CallLater("Nonsense", 1), std::logic_error);
    }
}
