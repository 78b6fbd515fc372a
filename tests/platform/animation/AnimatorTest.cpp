#include "platform/animation/Animator.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "TemporaryFolder.h"
#include "base/Records.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/animation/Joints.h"
#include "platform/files/EngineLog.h"
#include "platform/files/Files.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    using testing::ElementsAre;
    using testing::IsEmpty;

    namespace
    {
        std::vector<std::string> notes;

        std::vector<std::string> Take()
        {
            return std::exchange(notes, {});
        }
    }

    struct DoorSound : StateBehaviour
    {
        float Volume = 0;

        FIELDS_AFTER(StateBehaviour, Volume)

        void OnEnter(Animator&, const StateMoment& moment) override
        {
            notes.push_back(fmt::format("sound {} {}", Volume, moment.State));
        }
        void OnLeave(Animator&, const StateMoment&) override { notes.emplace_back("silence"); }
    };

    struct DoorKeeper : Component, IClipListener
    {
        FIELDS_AFTER(Component, Light)
        OPERATIONS(&DoorKeeper::Creak, &DoorKeeper::Spawn, &DoorKeeper::Leave)

        float Light = 5;

        void Creak() { notes.emplace_back("creak"); }
        void Spawn(int number) { notes.push_back(fmt::format("spawn {}", number)); }
        void Leave() { SetActive(false); }

        std::vector<ClipEvent> EventsOf(std::string_view clip) const override
        {
            return clip == "Attack" ? std::vector<ClipEvent>{{0.5f, "Spawn", 7}} : std::vector<ClipEvent>();
        }
    };
    RECORDS(DoorSound, DoorKeeper)

    class AnimatorTest : public testing::Test
    {
    protected:
        AnimatorTest()
        {
            Write("Open.clip", "Open  Length = 1\n"
                               "    Events = {0 = Creak, 0.5 = Spawn(3)}\n"
                               "    DoorKeeper.Light = {0 = 1, 1 = 2}\n"
                               "    Frame/Wing\n"
                               "        Angles = {0 = (0, 0, 0), 1 = (0, 90, 0)}\n");
            Write("Walk.clip", "Walk  Length = 2  IsLoop = true  Way = {0 = (0, 0, 0), 2 = (0, 0, 3)}\n"
                               "    Frame\n"
                               "        Position = {0 = (1, 0, 0)}\n");
            Write("Run.clip", "Run  IsLoop = true\n"
                              "    Frame\n"
                              "        Position = {0 = (3, 0, 0)}\n");
            Write("Wave.clip", "Wave  IsLoop = true\n"
                               "    Wing\n"
                               "        Angles = {0 = (0, 0, 40)}\n");
            Write("Door.animator", "Door  Triggers = [Open, Shut]  Bools = {IsLocked = true}  Floats = {Speed = 1}\n"
                                   "    Base\n"
                                   "        Closed\n"
                                   "            Opening  When = \"Open, not IsLocked\"  Fade = 0\n"
                                   "        Opening  Clip = Open\n"
                                   "            + DoorSound  Volume = 0.5\n"
                                   "            Opened  At = 1\n"
                                   "        Opened\n"
                                   "        Walking  By = Speed  Clips = {1 = Walk, 3 = Run}\n"
                                   "        Any\n"
                                   "            Closed  When = Shut  Fade = 0.5\n"
                                   "            Walking  When = \"Speed > 1.5\"  Fade = 0\n"
                                   "    Wave  Weight = 0\n"
                                   "        Waving  Clip = Wave\n");
            Resources::AddFolder(Folder.Path());
            Take();
        }
        ~AnimatorTest() override { Resources::RemoveFolder(Folder.Path()); }

        void Write(const std::string& name, const std::string& text) const
        {
            ASSERT_EQ(Files::Write(Folder.Path(name), text), "");
        }

        float Turn() const { return Wing.GetTransform().LocalAngles().Y; }

        TemporaryFolder Folder;
        FrameLoop Loop{0.1f};
        Object& Door = Object::Create("Door");
        DoorKeeper& Keeper = Door.AddComponent<DoorKeeper>();
        Object& Frame = Object::Create("Frame", &Door);
        Object& Wing = Object::Create("Wing", &Frame);
        Animator& Moved = Door.AddComponent<Animator>();
    };

    TEST_F(AnimatorTest, StatesFollowTheirConditions)
    {
        Moved.SetPlan(Resources::Load<AnimatorPlan>("Door"));
        ASSERT_TRUE(Moved.Plan());
        Loop.RunFrame();
        EXPECT_TRUE(Moved.IsIn("Closed"));
        Moved.SetTrigger("Open");
        Loop.RunFrame();
        EXPECT_TRUE(Moved.IsIn("Closed")); // it is locked, and the trigger waits
        EXPECT_THAT(Take(), IsEmpty());

        Moved.SetBool("IsLocked", false);
        Loop.RunFrame();
        EXPECT_TRUE(Moved.IsIn("Opening"));
        EXPECT_FALSE(Moved.GetBool("Open"));
        Loop.RunFor(0.5f);
        EXPECT_THAT(Take(), ElementsAre("sound 0.5 Opening", "creak", "spawn 3"));
        EXPECT_NEAR(Turn(), 45, 1);
        EXPECT_NEAR(Keeper.Light, 1.5f, 0.02f);
        Loop.RunFor(0.5f);
        EXPECT_TRUE(Moved.IsIn("Opened"));
        EXPECT_THAT(Take(), ElementsAre("silence"));
        Loop.RunFor(1);
        EXPECT_NEAR(Turn(), 90, 0.1f); // a state without a clip changes nothing

        Moved.SetTrigger("Shut");
        Loop.RunFor(1);
        EXPECT_TRUE(Moved.IsIn("Closed"));

        Door.SetActive(false);
        Door.SetActive(true);
        Loop.RunFrame();
        EXPECT_TRUE(Moved.GetBool("IsLocked")); // all begins anew

        Moved.KeepsState = true;
        Moved.SetBool("IsLocked", false);
        Door.SetActive(false);
        Door.SetActive(true);
        Loop.RunFrame();
        EXPECT_FALSE(Moved.GetBool("IsLocked"));
    }

    TEST_F(AnimatorTest, ClipsMixByANumberAndLayersCover)
    {
        Moved.SetPlan(Resources::Load<AnimatorPlan>("Door"));
        Moved.SetFloat("Speed", 2);
        Loop.RunFrame();
        Loop.RunFrame();
        EXPECT_EQ(Frame.GetTransform().LocalPosition(), Vector3(2, 0, 0));
        for (int i = 0; i < 10; ++i)
        {
            Moved.SetFloat("Speed", 3, 0.3f);
            Loop.RunFrame();
        }
        EXPECT_NEAR(Frame.GetTransform().LocalPosition().X, 3, 0.01f);

        EXPECT_EQ(Wing.GetTransform().LocalAngles(), Vector3());
        Moved.SetLayerWeight(1, 0.5f);
        Loop.RunFrame();
        EXPECT_NEAR(Wing.GetTransform().LocalAngles().Z, 20, 0.1f);
        EXPECT_NEAR(Frame.GetTransform().LocalPosition().X, 3, 0.01f);
        Moved.SetLayerWeight(1, 0);
        Loop.RunFrame();
        EXPECT_NEAR(Wing.GetTransform().LocalAngles().Z, 0, 0.1f);

        Moved.SetFloat("Speed", 1);
        Moved.UsesRootMotion = true;
        Door.GetTransform().SetAngles({0, 90, 0});
        Loop.RunFor(4);
        EXPECT_NEAR(Door.GetTransform().Position().X, 6, 0.01f); // two rounds, to where it looks
    }

    TEST_F(AnimatorTest, MistakesInPlansNameTheirLine)
    {
        ExpectError("Bad.animator");
        Write("Bad.animator", "Bad  Triggers = [Go]\n"
                              "    Base\n"
                              "        One\n"
                              "            Two  When = Gone\n"
                              "            Three  When = Go\n"
                              "            One\n"
                              "            + Nobody\n"
                              "        Two\n");
        std::vector<std::string> lines;
        const Event<ELogLevel, const std::string&>::Handler listener([&](ELogLevel, const std::string& line)
                                                                     { lines.push_back(line); });
        EngineLog::OnLine.Add(listener);
        const auto plan = Resources::Load<AnimatorPlan>("Bad");
        EngineLog::OnLine.Remove(listener);
        EXPECT_THAT(lines, testing::UnorderedElementsAre("Bad.animator:4: there is no parameter Gone",
                                                         "Bad.animator:4: nothing leads to Two: it needs When or At",
                                                         "Bad.animator:5: there is no state Three",
                                                         "Bad.animator:6: nothing leads to One: it needs When or At",
                                                         testing::HasSubstr("Nobody")));
        ASSERT_TRUE(plan);
        EXPECT_EQ(plan->Layers[0].States.size(), 2u);
    }

    // Steps of the game wait for entering, calls and leaving, whether or not somebody has drawn the movement.
    TEST_F(AnimatorTest, StandInsTakeTheirTime)
    {
        const auto note = [](const char* what)
        { return [what](const StateMoment& moment) { notes.push_back(fmt::format("{}{}", what, moment.State)); }; };
        Moved.OnEnter.Add(note("+"));
        Moved.OnLeave.Add(note("-"));
        Loop.RunFrame();
        EXPECT_THAT(Take(), ElementsAre("+Idle"));
        Moved.SetTrigger("Attack");
        Loop.RunFor(0.9f);
        EXPECT_THAT(Take(), ElementsAre("-Idle", "+Attack", "spawn 7"));
        Loop.RunFor(0.1f);
        EXPECT_THAT(Take(), ElementsAre("-Attack", "+Idle"));

        const Link<Object> door(&Door);
        Moved.LastState = "Death";
        Moved.SetBool("Death", true);
        Loop.RunFor(0.8f);
        EXPECT_TRUE(door);
        Loop.RunFor(0.2f);
        EXPECT_FALSE(door);
    }

    // A call of a clip may take away the ground from under its own animator.
    TEST_F(AnimatorTest, CallsMayEndEverything)
    {
        Write("Exit.clip", "Exit  Events = {0.2 = Leave, 0.2 = Creak}\n");
        Write("Exit.animator", "Exit\n    Base\n        Going  Clip = Exit\n");
        Moved.SetPlan(Resources::Load<AnimatorPlan>("Exit"));
        Loop.RunFor(0.5f);
        EXPECT_FALSE(Door.IsActive());
        EXPECT_THAT(Take(), ElementsAre("creak"));
    }

    TEST_F(AnimatorTest, SingleClips)
    {
        Moved.SetEnabled(false);
        auto& player = Door.AddComponent<ClipPlayer>();
        player.OnEnd.Add([](const std::string& name) { notes.push_back(name + " over"); });
        ClipPlayer::PlayAll({&Door, &Frame, nullptr}, "Open", 2);
        Loop.RunFor(0.4f);
        EXPECT_GT(Turn(), 70);
        Loop.RunFor(0.1f);
        EXPECT_FALSE(player.IsPlaying());
        EXPECT_NEAR(Turn(), 90, 0.1f);
        EXPECT_THAT(Take(), ElementsAre("creak", "spawn 3", "Open over"));

        player.Speed = -1;
        player.Play("Open");
        Loop.RunFor(1);
        EXPECT_NEAR(Turn(), 0, 0.1f);
        player.Speed = 1;
        player.Play("Attack"); // nobody has made it
        Loop.RunFor(1);
        EXPECT_THAT(Take(), ElementsAre("Open over", "spawn 7", "Attack over"));
    }

    TEST_F(AnimatorTest, HandsReachAndHeadsLook)
    {
        auto& joints = Door.AddComponent<Joints>();
        Object* above = &Door;
        for (const auto joint : {EJoint::LeftUpperArm, EJoint::LeftLowerArm, EJoint::LeftHand})
        {
            auto& part = joints.Get(joint);
            part.GetTransform().SetPosition({0, above == &Door ? 1.5f : above->GetTransform().Position().Y - 0.4f, 0});
            part.SetParent(above);
            above = &part;
        }
        auto& head = joints.Get(EJoint::Head);
        const auto hand = [&] { return joints.Get(EJoint::LeftHand).GetTransform().Position(); };
        const auto elbow = [&] { return joints.Get(EJoint::LeftLowerArm).GetTransform().Position(); };

        struct Row
        {
            Vector3 Target;
            float Weight;
            Vector3 Hand;
        };
        const Row rows[] = {{{0, 1.5f, 0.5f}, 1, {0, 1.5f, 0.5f}},
                            {{0.3f, 1.2f, 0.3f}, 1, {0.3f, 1.2f, 0.3f}},
                            {{0, 1.5f, 5}, 1, {0, 1.5f, 0.8f}},       // as far as the arm is long
                            {{0, 1.3f, 0.4f}, 0.5f, {0, 1.0f, 0.2f}}, // half the way, in every frame the same
                            {{0, 1.5f, 0.5f}, 0, {0, 0.7f, 0}}};
        Row now;
        Moved.OnReach.Add(
            [&](int)
            {
                Moved.SetReach(ELimb::LeftHand, now.Target, now.Weight);
                Moved.SetLook({10, 1.65f, 0}, 1, 0, 1, 0, 0.75f);
            });
        for (const auto& row : rows)
        {
            now = row;
            Loop.RunFor(0.5f);
            EXPECT_LT(Vector3::Distance(hand(), row.Hand), 0.01f) << hand().X << " " << hand().Y << " " << hand().Z;
            EXPECT_NEAR(Vector3::Distance(elbow(), {0, 1.5f, 0}), 0.4f, 0.001f);
        }
        EXPECT_NEAR(Vector3::Angle(head.GetTransform().Forward(), Vector3::Forward), 45, 0.5f);
    }
}
