/*
 * Checks the motion of tweens and sequences frame by frame, on one object moved mostly along x. A
 * test starts tweens on the fixture's transform, drives the loop by hand in steps of a tenth of a
 * second, and compares the positions and the order of the noted callbacks with values worked out
 * beforehand. The transform, the loop and the log are shared by the parts of a test, so a later
 * part starts from wherever the earlier one left x.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ErrorWatch.h"
#include "platform/objects/Object.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Platform
{
    namespace
    {
        using testing::ElementsAre;
        using testing::FloatNear;
        using testing::Pointwise;

        class TweenTest : public testing::Test
        {
        protected:
            // Place is taken from Thing, so the order of these members matters.
            FrameLoop Loop{0.1f};
            Object& Thing = Object::Create("thing");
            Transform& Place = Thing.GetTransform();
            std::vector<std::string> Log;

            // The callback holds the fixture itself, and the text by value, so a temporary string
            // may be passed.
            std::function<void()> Note(const std::string& text)
            {
                return [this, text] { Log.push_back(text); };
            }

            float X() const { return Place.LocalPosition().X; }

            // With a linear ease the expected positions are plain divisions: to 3 in 0.3 seconds
            // is 1 for each frame of 0.1.
            Tween MoveX(float to, float seconds)
            {
                return Tweens::MoveLocal(Place, EAxis::X, to, seconds).SetEase(EEase::Linear);
            }

            // Where x stands after each of the next frames.
            std::vector<float> Run(int frames)
            {
                std::vector<float> values;
                for (int i = 0; i < frames; ++i)
                {
                    // x is read after the frame, so the starting position is not among the values.
                    // As X() reads Place, tests that destroy Thing use Loop.RunFor() from then on.
                    Loop.RunFrame();
                    values.push_back(X());
                }
                return values;
            }
        };

        // Pointwise compares the lengths too, so a missing or extra frame fails as a wrong
        // position does.
        auto Near(std::vector<float> values)
        {
            return Pointwise(FloatNear(0.001f), std::move(values));
        }
    }

    TEST_F(TweenTest, TakesItsTimeAndTellsOfItsSteps)
    {
        MoveX(3, 0.3f).SetDelay(0.1f).OnStart(Note("start")).OnStep(Note("step")).OnDone(Note("done"));
        // The first frame is spent on the delay and the last one finds the tween finished.
        EXPECT_THAT(Run(5), Near({0, 1, 2, 3, 3}));
        EXPECT_THAT(Log, ElementsAre("start", "step", "step", "step", "step", "done"));

        // A tween of no length still waits for the next frame to arrive and to tell of its end.
        MoveX(7, 0).OnDone(Note("at once"));
        EXPECT_THAT(Run(1), Near({7}));
        EXPECT_EQ(Log.back(), "at once");
        // At double speed a frame lasts 0.2 seconds: from 7 to 0 in 0.7 seconds is 10 a second, so
        // x falls by 2 a frame.
        Clock::SetScale(2);
        MoveX(0, 0.7f);
        EXPECT_THAT(Run(2), Near({5, 3}));
    }

    TEST_F(TweenTest, GoesRoundInThreeWays)
    {
        struct Case
        {
            int Count;
            ELoop Kind;
            std::vector<float> Expected;
        };
        // A round lasts two frames. With Restart, the frame that ends a round already shows the
        // start of the next, so 2 is seen after the last round alone. BackAndForth turns at 2 and
        // at 0, and three rounds end at 2. Incremental adds each round to the one before: 2 and
        // then 4. A count of -1 goes on until it is killed.
        const Case cases[] = {{2, ELoop::Restart, {1, 0, 1, 2, 2}},
                              {3, ELoop::BackAndForth, {1, 2, 1, 0, 1, 2, 2}},
                              {2, ELoop::Incremental, {1, 2, 3, 4, 4}},
                              {-1, ELoop::BackAndForth, {1, 2, 1, 0, 1, 2, 1, 0, 1}}};
        for (const auto& one : cases)
        {
            Place.SetLocalPosition({});
            const auto tween = MoveX(2, 0.2f).SetLoops(one.Count, one.Kind);
            EXPECT_THAT(Run(static_cast<int>(one.Expected.size())), Near(one.Expected))
                << NameOf(one.Kind) << one.Count;
            EXPECT_EQ(tween.IsActive(), one.Count < 0);
            // The finite tweens have ended by now, and killing them again must do no harm; the
            // endless one is really stopped here.
            tween.Kill();
        }
    }

    TEST_F(TweenTest, EndsQuietlyWithItsTarget)
    {
        const auto tween = MoveX(1, 0.2f).OnDone(Note("done"));
        Sequence sequence;
        // The call stands behind the sequence's one tween. When that is lost with its target the
        // whole sequence ends, and the call is not made.
        sequence.Append(MoveX(1, 0.1f)).Call(Note("called"));
        Thing.DestroyNow();
        // No frame has run since the object was destroyed, so the tween must count as ended right
        // away.
        EXPECT_FALSE(tween.IsActive());
        Loop.RunFor(1);
        EXPECT_FALSE(sequence.IsActive());
        EXPECT_THAT(Log, ElementsAre());
    }

    TEST_F(TweenTest, IsKilledWhereItStandsOrAtItsEnd)
    {
        const auto first = MoveX(4, 0.4f).OnDone(Note("first"));
        Run(2);
        // A plain Kill() leaves x where two of four frames have brought it and does not call
        // OnDone, so "first" is missing from the log below.
        first.Kill();
        EXPECT_NEAR(X(), 2, 0.001f);
        const auto second = MoveX(4, 0.4f).OnDone(Note("second"));
        Run(2);
        // With true, the tween is put at its end first: x goes from 3 to 4 at once, and OnDone is
        // called.
        Tweens::Kill(Place, true);
        EXPECT_NEAR(X(), 4, 0.001f);
        EXPECT_FALSE(second.IsActive());
        EXPECT_FALSE(Tweens::IsMoving(Place));
        EXPECT_THAT(Log, ElementsAre("second"));

        const auto spin = MoveX(6, 0.2f).SetLoops(-1, ELoop::BackAndForth);
        Run(4);
        // Rewind brings the tween back to its start at 4 and holds it there: still active but not
        // playing, until Play() sets it off again.
        Tweens::Rewind(Place);
        EXPECT_NEAR(X(), 4, 0.001f);
        Run(3);
        EXPECT_NEAR(X(), 4, 0.001f) << "it is held";
        EXPECT_TRUE(spin.IsActive());
        EXPECT_FALSE(spin.IsPlaying());
        spin.Play();
        EXPECT_THAT(Run(2), Near({5, 6}));
    }

    TEST_F(TweenTest, TwoOnOneTargetBothRunAndCallsMayDoAnything)
    {
        // The exception thrown in OnDone must end as a reported error and not escape from the
        // frame, or Run(2) below would throw.
        ExpectError("on purpose");
        Tweens::MoveLocal(Place, EAxis::Y, 2, 0.2f);
        MoveX(2, 0.2f).OnDone(
            [this]
            {
                // The new tween is started from within the callback of the one that is ending, and
                // its own callback then destroys the target it has just moved.
                MoveX(0, 0.1f).OnDone([this] { Thing.DestroyNow(); });
                throw std::runtime_error("on purpose");
            });
        Run(2);
        EXPECT_EQ(Place.LocalPosition(), (Vector3{2, 2, 0}));
        // The link is taken while the object lives, and must turn false by itself when the object
        // goes.
        const Link<Object> thing = &Thing;
        Loop.RunFor(0.3f);
        EXPECT_FALSE(thing);
    }

    TEST_F(TweenTest, SequencesAppendJoinWaitAndCall)
    {
        Sequence sequence;
        // All the tweens are made now, yet each starts from where x stands when its turn comes:
        // the move to 7 leaves from 5 and so passes 6. Join starts together with the tween
        // appended last, here at 0.2 seconds, and ends at 0.3. The delay of the last move takes up
        // the frame from 0.4 to 0.5, where x stays at 7.
        sequence.Append(MoveX(1, 0.1f))
            .Append(MoveX(5, 0))
            .Wait(0.1f)
            .Call(Note("call"))
            .Append(MoveX(7, 0.2f))
            .Join(Tweens::MoveLocal(Place, EAxis::Y, 1, 0.1f).OnDone(Note("joined")))
            .Append(MoveX(9, 0.1f).SetDelay(0.1f));
        sequence.OnDone(Note("done"));
        EXPECT_THAT(Run(7), Near({5, 5, 6, 7, 7, 9, 9}));
        EXPECT_THAT(Log, ElementsAre("call", "joined", "done"));
    }

    TEST_F(TweenTest, SequencesGoRoundToo)
    {
        // Sequence is a handle: the loop keeps the sequence running even when the returned value
        // is dropped, as the first two uses do.
        const auto pulse = [this](int loops, ELoop kind)
        {
            Place.SetLocalPosition({1, 0, 0});
            Sequence sequence;
            sequence.Append(MoveX(3, 0.2f)).Append(MoveX(2, 0.1f)).Call(Note("round"));
            sequence.SetLoops(loops, kind);
            return sequence;
        };
        pulse(2, ELoop::Restart);
        // A round is 2, 3, 2, but the frame that ends the first round shows the start of the
        // second, 1.
        EXPECT_THAT(Run(7), Near({2, 3, 1, 2, 3, 2, 2}));
        EXPECT_EQ(Log.size(), 2u);
        pulse(2, ELoop::BackAndForth);
        // The second round runs the first backwards: from 2 up to 3, then down through 2 to 1.
        EXPECT_THAT(Run(7), Near({2, 3, 2, 3, 2, 1, 1}));
        const auto endless = pulse(-1, ELoop::Restart);
        Run(4);
        endless.Kill(true);
        EXPECT_NEAR(X(), 2, 0.001f) << "the end of its round";

        Place.SetLocalPosition({});
        Sequence steps;
        // ByAmount makes the numbers distances: 1 and then 2 more is 3 a round, and the second
        // round goes on from 3 to 4 and 6.
        steps.Append(MoveX(1, 0.1f).ByAmount()).Append(MoveX(2, 0.1f).ByAmount());
        steps.SetLoops(2, ELoop::Incremental);
        EXPECT_THAT(Run(4), Near({1, 3, 4, 6}));
    }

    TEST_F(TweenTest, ASequenceLosesOnlyThePartsOfAKilledTarget)
    {
        auto& other = Object::Create("other").GetTransform();
        Sequence sequence;
        sequence.Append(MoveX(2, 0.2f)).Join(Tweens::MoveLocal(other, {2, 0, 0}, 0.2f)).Call(Note("call"));
        Run(1);
        // x stops at 1, halfway, while the joined tween goes on to its end and the call behind
        // both is still made.
        Tweens::Kill(Place);
        Run(3);
        EXPECT_NEAR(X(), 1, 0.001f);
        EXPECT_EQ(other.LocalPosition(), (Vector3{2, 0, 0}));
        EXPECT_THAT(Log, ElementsAre("call"));
    }

    TEST_F(TweenTest, TurnsTheShorterWayOrByTheNumbers)
    {
        Place.SetAngles({0, 350, 0});
        Tweens::Rotate(Place, {0, 30, 0}, 0.2f).SetEase(EEase::Linear);
        // From 350 to 30 the shorter way is 40 degrees through 0, so half of it leads to 10.
        Run(1);
        EXPECT_NEAR(Place.Angles().Y, 10, 0.1f);
        Run(1);
        // By amount the full 720 degrees are turned, 180 a frame: from 30 to 210, and after two
        // whole turns back to 30.
        Tweens::RotateLocal(Place, {0, 720, 0}, 0.4f).ByAmount().SetEase(EEase::Linear);
        Run(1);
        EXPECT_NEAR(Place.Angles().Y, 210, 0.1f);
        Run(3);
        EXPECT_NEAR(Place.Angles().Y, 30, 0.1f);
        Tweens::LookAt(Place, {0, 0, -5}, 0.1f);
        Run(2);
        EXPECT_EQ(Place.Forward(), (Vector3{0, 0, -1}));
    }

    TEST_F(TweenTest, ShakesPunchesAndJumpsComeBackOrArrive)
    {
        Place.SetScale(2);
        Tweens::ShakePosition(Place, 1, {1, 1, 0});
        Tweens::PunchScale(Place, {1, 1, 1}, 1, 3, 0.5f);
        float farthest = 0, largest = 0;
        // Eleven frames are one more than the second takes, so both effects are over when the
        // values at rest are compared. The extremes are gathered on the way, since the end alone
        // would not show that anything moved.
        for (int i = 0; i < 11; ++i)
        {
            Run(1);
            farthest = std::max(farthest, Place.LocalPosition().Length());
            largest = std::max(largest, Place.Scale().X);
        }
        EXPECT_GT(farthest, 0.3f);
        EXPECT_GT(largest, 2.5f);
        EXPECT_EQ(Place.LocalPosition(), Vector3::Zero);
        EXPECT_EQ(Place.Scale(), (Vector3{2, 2, 2}));

        Tweens::Jump(Place, {4, 0, 0}, 3, 2, 0.8f);
        Run(2);
        // Two jumps in 0.8 seconds take 0.4 each, so after 0.2 the first is at its top: a quarter
        // of the way, at full height.
        EXPECT_EQ(Place.Position(), (Vector3{1, 3, 0}));
        Run(6);
        EXPECT_EQ(Place.Position(), (Vector3{4, 0, 0}));
    }

    TEST_F(TweenTest, EveryEaseLeadsFromStartToEndWithoutAJump)
    {
        for (const auto ease : ValuesOf<EEase>())
        {
            EXPECT_EQ(Ease(ease, 0), 0);
            EXPECT_EQ(Ease(ease, 1), 1);
            // A thousandth of the time may change the value by less than 0.05, which steep eases
            // pass but a break between two pieces of a curve would not.
            for (int i = 0; i < 1000; ++i)
                EXPECT_LT(
                    std::abs(Ease(ease, static_cast<float>(i + 1) / 1000) - Ease(ease, static_cast<float>(i) / 1000)),
                    0.05f)
                    << NameOf(ease) << " " << i;
        }
        // 4 * 0.25^3 is 0.0625 and 1 - 0.5^5 is 0.96875; at 1 / 2.75 the bounce touches its end
        // for the first time.
        EXPECT_NEAR(Ease(EEase::InOutCubic, 0.25f), 0.0625f, 0.0001f);
        EXPECT_NEAR(Ease(EEase::OutQuint, 0.5f), 0.96875f, 0.0001f);
        EXPECT_NEAR(Ease(EEase::OutBounce, 1 / 2.75f), 1, 0.001f);
    }
}
