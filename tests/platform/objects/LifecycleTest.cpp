/*
 * Checks which calls a component gets, and in which order, from its creation to its destruction.
 * Witness components write their calls into one shared list as "name call", and the tests compare
 * what an action or a frame adds to it. The hook Witness::Also runs inside such a call, so a test
 * can create, hide, destroy or throw from there. List and hook outlive a single test, so the
 * fixture clears them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ErrorWatch.h"
#include "platform/objects/Witness.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Platform
{
    namespace
    {
        using testing::ElementsAre;
        using testing::IsEmpty;

        class LifecycleTest : public testing::Test
        {
        protected:
            LifecycleTest() { Witness::Take(); }
            // This body runs before Loop is destroyed. The end of the loop still calls the
            // remaining objects, and the hook may refer to locals of a test that are gone by then.
            ~LifecycleTest() override { Witness::Also = nullptr; }

            // What is called while something is done.
            template <class Act>
            std::vector<std::string> CallsOf(Act act)
            {
                // Drops what was written before, so the result holds only the calls made by act.
                Witness::Take();
                act();
                return Witness::Take();
            }

            std::vector<std::string> Frame()
            {
                return CallsOf([this] { Loop.RunFrame(); });
            }

            // Each frame advances the game's time by 0.1 s, on which the delays in the tests are
            // based.
            FrameLoop Loop{0.1f};
        };

        // Counts frames without writing to the shared list, so it can sit beside a Witness without
        // changing the expected calls.
        struct Counter : Component
        {
            int Frames = 0;
            void OnFrame() override { ++Frames; }
        };
    }

    TEST_F(LifecycleTest, HandlersEndWithTheSwitchOrTheLifeOfTheirOwner)
    {
        struct Listener : Component
        {
            Event<int>* News = nullptr;
            std::string* Heard = nullptr;

            // AddComponent wakes the component before the test can set News and Heard. Switching
            // off here keeps OnEnable from using the null pointers.
            void OnWake() override { SetEnabled(false); }
            void OnEnable() override
            {
                // Subscribed anew at each enabling and dropped at each disabling; otherwise the
                // second round would hear everything twice.
                Listen(*News, &Listener::Hear);
                Listen(*News, [this](int) { *Heard += "lambda "; });
            }
            void Hear(int) { *Heard += "method "; }
        };
        Event<int> news;
        std::string heard;
        // Raises the event, then hands out what was heard and empties it for the next round.
        const auto raise = [&] { return news(1), std::exchange(heard, ""); };
        auto& listener = Object::Create("listener").AddComponent<Listener>();
        listener.News = &news;
        listener.Heard = &heard;
        // Bound to the listener's life and not to its switch, so it still answers while the
        // listener is off. It is heard first because it was added before the others.
        news.Add(&listener, [&](int) { heard += "life "; });
        for (int round = 0; round < 2; ++round)
        {
            listener.SetEnabled(true);
            EXPECT_EQ(raise(), "life method lambda ");
            listener.SetEnabled(false);
            EXPECT_EQ(raise(), "life ");
        }
        listener.SetEnabled(true);
        // The tween belongs to another object that lives on; only its OnDone is tied to the
        // listener. With the listener destroyed, the tween must end without calling it.
        Tweens::Scale(Object::Create("other").GetTransform(), 2, 1).OnDone(&listener, [&] { heard += "tween "; });
        listener.DestroyNow();
        Loop.RunFor(2);
        EXPECT_EQ(raise(), "");
        EXPECT_TRUE(news.IsEmpty());
    }

    TEST_F(LifecycleTest, WakesInsideTheCreatingCallAndStartsInTheNextFrame)
    {
        EXPECT_THAT(CallsOf([] { CreateWitness("a"); }), ElementsAre("a wake", "a enable"));
        EXPECT_THAT(Frame(), ElementsAre("a start", "a frame", "a late"));
        EXPECT_THAT(Frame(), ElementsAre("a frame", "a late"));
    }

    TEST_F(LifecycleTest, WhatAFrameCreatesStartsOneFrameLater)
    {
        auto& a = CreateWitness("a");
        Loop.RunFrame();
        Witness::Also = [](Witness& witness, const std::string& call)
        {
            // Without the search for "b", every frame of "a" would create another one.
            if (call == "frame" && witness.Name() == "a" && !Scenes::Find("b"))
                CreateWitness("b");
            if (call == "start" && witness.Name() == "b")
                CreateWitness("c");
        };
        EXPECT_THAT(Frame(), ElementsAre("a frame", "b wake", "b enable", "a late"));
        // Keeps "a" out of the lists that follow.
        a.SetActive(false);
        // "c" is created while starts are being called, yet its own start waits for the next
        // frame.
        EXPECT_THAT(Frame(), ElementsAre("b start", "c wake", "c enable", "b frame", "b late"));
        EXPECT_THAT(Frame(), ElementsAre("c start", "b frame", "c frame", "b late", "c late"));
    }

    TEST_F(LifecycleTest, AnInactiveObjectWakesAtItsFirstActivation)
    {
        auto& parent = Object::Create("parent");
        parent.SetActive(false);
        EXPECT_THAT(CallsOf([&] { CreateWitness("a", &parent); }), IsEmpty());
        EXPECT_THAT(Frame(), IsEmpty());
        EXPECT_TRUE(parent.Child(0)->IsActiveSelf());
        EXPECT_FALSE(parent.Child(0)->IsActive());

        EXPECT_THAT(CallsOf([&] { parent.SetActive(true); }), ElementsAre("a wake", "a enable"));
        // Switched off before any frame ran, so the start is still owed. It is made up for in the
        // first frame after the object is on again, while the wake is not repeated.
        EXPECT_THAT(CallsOf([&] { parent.SetActive(false); }), ElementsAre("a disable"));
        EXPECT_THAT(Frame(), IsEmpty()) << "it was off when its start was due";
        EXPECT_THAT(CallsOf([&] { parent.SetActive(true); }), ElementsAre("a enable"));
        EXPECT_THAT(Frame(), ElementsAre("a start", "a frame", "a late"));
    }

    TEST_F(LifecycleTest, ATreeWakesFromItsTopInTheOrderOfChildren)
    {
        auto& top = Object::Create("top");
        top.SetActive(false);
        top.AddComponent<Witness>();
        auto& left = CreateWitness("left", &top);
        CreateWitness("below", &left);
        CreateWitness("right", &top);
        // Each object is woken and enabled before its children, one branch after the other.
        EXPECT_THAT(CallsOf([&] { top.SetActive(true); }),
                    ElementsAre("top wake", "top enable", "left wake", "left enable", "below wake", "below enable",
                                "right wake", "right enable"));
        // The whole tree is disabled before the first destroy, so what is called in disable can
        // still count on the others being there.
        EXPECT_THAT(CallsOf([&] { top.DestroyNow(); }),
                    ElementsAre("top disable", "left disable", "below disable", "right disable", "top destroy",
                                "left destroy", "below destroy", "right destroy"));
    }

    TEST_F(LifecycleTest, WhatWakesFirstFindsTheOthersActive)
    {
        auto& top = Object::Create("top");
        top.SetActive(false);
        top.AddComponent<Witness>();
        CreateWitness("below", &top);
        std::vector<size_t> found;
        Witness::Also = [&](Witness& witness, const std::string& call)
        {
            if (witness.Name() == "top")
                found.push_back(witness.GetComponentsBelow<Witness>().size());
            // The child is found although it has not been woken yet, and the count of 2 includes
            // the top itself. Switched off here, before its turn, the child gets no wake at all.
            if (call == "enable" && witness.Name() == "top")
                witness.GetObject().Child(0)->SetActive(false);
        };
        EXPECT_THAT(CallsOf([&] { top.SetActive(true); }), ElementsAre("top wake", "top enable"));
        EXPECT_THAT(found, ElementsAre(2u, 2u));
    }

    TEST_F(LifecycleTest, AnObjectMayHideItselfWhileItWakesOrStarts)
    {
        std::string hidesOn = "wake";
        Witness::Also = [&](Witness& witness, const std::string& call)
        {
            if (call == hidesOn)
                witness.SetActive(false);
        };
        // Hidden during its wake, it is never enabled and so gets no disable either.
        EXPECT_THAT(CallsOf([] { CreateWitness("a"); }), ElementsAre("a wake"));
        hidesOn = "start";
        EXPECT_THAT(CallsOf([] { CreateWitness("b"); }), ElementsAre("b wake", "b enable"));
        EXPECT_THAT(Frame(), ElementsAre("b start", "b disable"));
        EXPECT_THAT(Frame(), IsEmpty());
    }

    TEST_F(LifecycleTest, AComponentHasItsOwnSwitch)
    {
        auto& object = Object::Create("a");
        auto& counter = object.AddComponent<Counter>();
        auto& witness = object.AddComponent<Witness>();
        Loop.RunFrame();
        EXPECT_THAT(CallsOf([&] { witness.SetEnabled(false); }), ElementsAre("a disable"));
        EXPECT_THAT(Frame(), IsEmpty());
        // One frame ran before the witness was switched off and one after it.
        EXPECT_EQ(counter.Frames, 2) << "the others go on";
        object.SetActive(false);
        EXPECT_THAT(CallsOf([&] { object.SetActive(true); }), IsEmpty()) << "the switch is still off";
        EXPECT_THAT(CallsOf([&] { witness.SetEnabled(true); }), ElementsAre("a enable"));
        EXPECT_THAT(Frame(), ElementsAre("a frame", "a late"));
    }

    TEST_F(LifecycleTest, ADestroyedObjectLivesAndCountsUntilTheFrameEnds)
    {
        auto& parent = Object::Create("parent");
        // A Link does not keep its object alive; it turns empty when the object is destroyed, and
        // using it then throws.
        const Link<Object> first = &CreateWitness("first", &parent);
        const Link<Witness> witness = first->GetComponent<Witness>();
        CreateWitness("second", &parent);
        Loop.RunFrame();

        first->Destroy();
        first->Destroy(); // twice is harmless
        EXPECT_EQ(parent.ChildCount(), 2);
        EXPECT_EQ(parent.Child(0), first);
        // The object marked for destruction still gets its full frame, and goes after the last
        // late call.
        EXPECT_THAT(Frame(), ElementsAre("first frame", "second frame", "first late", "second late", "first disable",
                                         "first destroy"));
        EXPECT_EQ(parent.ChildCount(), 1);
        EXPECT_FALSE(first);
        EXPECT_FALSE(witness);
        EXPECT_THROW(witness->Write(""), std::logic_error);

        parent.DestroyChildrenNow();
        EXPECT_EQ(parent.ChildCount(), 0) << "only what comes from now on counts";
    }

    TEST_F(LifecycleTest, DestroyingLaterFollowsTheGamesTime)
    {
        const Link<Object> soon = &Object::Create("soon"), late = &Object::Create("late");
        soon->Destroy(0);
        // With 0.1 s a frame, 0.3 s are over in the third frame: the object is still there after
        // two and gone after three.
        late->Destroy(0.3f);
        Loop.RunFrame();
        EXPECT_FALSE(soon);
        Loop.RunFrame();
        EXPECT_TRUE(late);
        Loop.RunFrame();
        EXPECT_FALSE(late);
    }

    TEST_F(LifecycleTest, OneComponentCanGoAlone)
    {
        auto& object = CreateWitness("a");
        const Link<Witness> witness = object.GetComponent<Witness>();
        witness->Destroy();
        EXPECT_TRUE(witness);
        Frame();
        EXPECT_FALSE(witness);
        // What remains is the transform, which an object cannot lose: destroying it below has no
        // effect.
        EXPECT_EQ(object.Components().size(), 1u);
        object.GetTransform().DestroyNow();
        EXPECT_EQ(object.Components().size(), 1u) << "the place stays";
    }

    TEST_F(LifecycleTest, AnObjectMayDestroyItselfAtOnceInAnyOfItsCalls)
    {
        for (const std::string call : {"wake", "enable", "start", "frame", "late", "disable", "destroy"})
        {
            Witness::Also = [&](Witness& witness, const std::string& present)
            {
                // Destroying from within a call leads to further calls such as disable and
                // destroy, which come through this hook again and have to pass.
                if (present != call)
                    return;
                witness.GetObject().DestroyNow();
                EXPECT_EQ(witness.Name(), "a") << "still there to end its call";
            };
            const Link<Object> object = &CreateWitness("a");
            Loop.RunFrame();
            // For "disable" and "destroy" the frame alone does not trigger the hook, so the object
            // is destroyed from here.
            if (object)
                object->DestroyNow();
            EXPECT_FALSE(object) << call;
            const auto calls = Witness::Take();
            EXPECT_EQ(std::ranges::count(calls, "a destroy"), 1) << call;
            // If destroyed in its wake, the object has neither call; otherwise it has one of each.
            EXPECT_EQ(std::ranges::count(calls, "a enable"), std::ranges::count(calls, "a disable")) << call;
        }
    }

    TEST_F(LifecycleTest, AFailureEndsOnlyItsOwnCall)
    {
        // Comes before the creation, because "bad" already throws in its wake. It is enabled and
        // started all the same.
        ExpectError("on purpose");
        Witness::Also = [](Witness& witness, const std::string& call)
        {
            if (witness.Name() == "bad")
                throw std::runtime_error("on purpose: " + call);
        };
        CreateWitness("bad");
        CreateWitness("good");
        EXPECT_THAT(Frame(),
                    ElementsAre("bad start", "good start", "bad frame", "good frame", "bad late", "good late"));
        EXPECT_THAT(CallsOf([] { Scenes::Find("bad")->DestroyNow(); }), ElementsAre("bad disable", "bad destroy"));
    }

    TEST_F(LifecycleTest, QuittingTellsEveryoneThenDisablesAndDestroys)
    {
        Witness::Take();
        {
            FrameLoop inner(0.1f);
            CreateWitness("a");
            CreateWitness("kept").Keep();
            inner.RunFrame();
            // Leaves only the calls that the end of the inner loop makes when the block closes.
            Witness::Take();
        }
        // Everyone hears of the quitting before anything is disabled, and the objects marked with
        // Keep go last.
        EXPECT_THAT(Witness::Take(),
                    ElementsAre("a quit", "kept quit", "a disable", "a destroy", "kept disable", "kept destroy"));
    }
}
