/*
 * Checks whom an Event calls, in which order, and what happens when its list changes or a listener
 * fails. The listeners of a test write to one shared string, so its text shows the order of the
 * calls.
 */
#include "base/Event.h"

#include <stdexcept>
#include <string>

#include <gtest/gtest.h>

namespace Trelvane
{
    namespace
    {
        struct Listener : Subscriber
        {
            std::string& Heard;
            std::string Name;

            Listener(std::string& heard, std::string name) : Heard(heard), Name(std::move(name)) {}
            void Hear(int number) { Heard += Name + std::to_string(number) + " "; }
            void Complain(int) { throw std::runtime_error(Name); }
        };
    }

    TEST(EventTest, CallsInOrderOfJoiningAndLeavesByTheLatest)
    {
        std::string heard;
        Listener a(heard, "a"), b(heard, "b");
        Event<int> event;
        event.Add(&a, &Listener::Hear);
        event.Add(&b, &Listener::Hear);
        event.Add(&a, &Listener::Hear);
        event(1);
        // a has joined twice and only its later entry goes, so a2 still comes before b2.
        event.Remove(&a, &Listener::Hear);
        event(2);
        event.Remove(&a, &Listener::Complain); // never joined
        event.Remove(&a, &Listener::Hear);
        event(3);
        EXPECT_EQ(heard, "a1 b1 a1 a2 b2 b3 ");
    }

    TEST(EventTest, AChangeDuringARaiseCountsFromTheNextOne)
    {
        std::string heard;
        Listener late(heard, "late");
        Event<int> event;
        Handler<int> once;
        // The lambda holds once by reference and reads it only when called, so Remove gets the
        // same handler that Add was given. late joins during the raise of 1 and therefore hears
        // only 2.
        once = Handler<int>(
            [&](int number)
            {
                heard += "once" + std::to_string(number) + " ";
                event.Remove(once);
                event.Add(&late, &Listener::Hear);
            });
        event.Add(once);
        event(1);
        event(2);
        EXPECT_EQ(heard, "once1 late2 ");
    }

    TEST(EventTest, AnExceptionStopsTheRaiseAndReachesTheRaiser)
    {
        std::string heard;
        Listener a(heard, "a"), b(heard, "b");
        Event<int> event;
        event.Add(&a, &Listener::Hear);
        event.Add(&b, &Listener::Complain);
        event.Add(&b, &Listener::Hear);
        EXPECT_THROW(event(1), std::runtime_error);
        EXPECT_EQ(heard, "a1 ");
        // Here a failure calls the given function in its place and the raise goes on: Complain
        // leads to "failed", then b still hears 2.
        event.RaiseAll([&] { heard += "failed "; }, 2);
        EXPECT_EQ(heard, "a1 a2 failed b2 ") << "unless everyone is to be called";
    }

    TEST(EventTest, ADeadObjectIsNotCalled)
    {
        std::string heard;
        Event<int> event;
        {
            // The listener dies at the end of this block without a Remove, while the event lives
            // on.
            Listener gone(heard, "gone");
            event.Add(&gone, &Listener::Hear);
        }
        event(1);
        EXPECT_EQ(heard, "");
    }
}
