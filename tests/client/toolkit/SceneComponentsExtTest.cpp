/*
 * Checks the helpers for scene objects through what they leave behind: shown children, angles,
 * scales, text sizes and ground points. The fixture owns a frame loop with frames of 0.1 seconds
 * and a parent with five children, and the tests run frames by hand because pulses, turns and
 * destruction need time to pass. Expected values are worked out from the geometry set up in each
 * test.
 */
#include "client/toolkit/SceneComponentsExt.h"

#include "ErrorWatch.h"
#include "client/toolkit/Layers.h"
#include "platform/files/EngineLog.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    using Ext = SceneComponentsExt;

    namespace
    {
        struct SceneComponentsExtTest : testing::Test
        {
            SceneComponentsExtTest()
            {
                // The children are named "0" to "4" in order, so the string from Shown tells at
                // once which of them are active.
                for (int i = 0; i < 5; ++i)
                    Places.emplace_back(&Object::Create(std::to_string(i), &Top).GetTransform());
            }

            std::string Shown() const
            {
                std::string names;
                for (const auto& child : Top.Children())
                    if (child->IsActive())
                        names += child->Name;
                return names;
            }

            FrameLoop Loop{0.1F};
            Object& Top = Object::Create("Top");
            std::vector<Link<Transform>> Places;
        };
    }

    TEST_F(SceneComponentsExtTest, ListsAreShownAndDestroyedInParts)
    {
        ExpectError("Button == null");
        // A number shows that many places from the front and hides the rest, while a bool is meant
        // for all of them. Taken as the number 1, true would leave just "0".
        Ext::SetActive(Places, 2);
        EXPECT_EQ(Shown(), "01");
        Ext::SetActive(Places, true);
        EXPECT_EQ(Shown(), "01234");
        Ext::DestroyChilds(Top, 2);
        // The destroyed children are looked at after a frame has run. By then three of the five
        // links in Places are null, and RemoveNulls returns how many it took out.
        Loop.RunFrame();
        EXPECT_EQ(Shown(), "01");
        EXPECT_EQ(Ext::RemoveNulls(Places), 3);

        std::string log;
        // The handler has a name so that the same one can be given to Remove. It writes to the
        // local log by reference, so it must be gone from OnLine before that string is.
        const Event<ELogLevel, const std::string&>::Handler listen([&](ELogLevel, const std::string& line)
                                                                   { log = line; });
        EngineLog::OnLine.Add(listen);
        Ext::SetActive(Link<Button>(), true);
        EngineLog::OnLine.Remove(listen);
        EXPECT_THAT(log, testing::HasSubstr("SetActive: Button == null"));
    }

    TEST_F(SceneComponentsExtTest, PulsesDontDriftAndComeOnceWhereAsked)
    {
        auto& place = *Places[0];
        place.SetScale(2);
        Ext::DOScaleAnimationSaveScale(place, 1, 1.5F, 0.4F);
        Loop.RunFor(0.3F);
        EXPECT_GT(place.Scale().X, 2.1F);
        // The second pulse starts in the middle of the first, when the scale is already above 2.1.
        // Had it taken that scale as its base, the place would end larger than 2 and grow with
        // each interrupted pulse.
        Ext::DOScaleAnimationSaveScale(place, 1, 1.5F, 0.4F);
        Loop.RunFor(2);
        EXPECT_EQ(place.Scale(), Vector3(2, 2, 2));

        auto& button = Object::Create("Button").AddComponent<Button>();
        // The same call is made twice, and only the first may enlarge the button. The second
        // between them lets the first pulse end, so that its remains aren't taken for a new one.
        for (const bool isFirst : {true, false})
        {
            Ext::ActivateAndAnimate(button, true, 1, true);
            Loop.RunFor(0.3F);
            EXPECT_EQ(button.GetTransform().Scale().X > 1.01F, isFirst);
            Loop.RunFor(1);
        }
    }

    TEST_F(SceneComponentsExtTest, TurnsEndAtTheirTarget)
    {
        Loop.RunFrame(); // a tenth of a second
        auto& target = *Places[1];
        // The target is 5 above the part, yet the part must end level and facing straight forward:
        // the height doesn't count in this turn.
        target.SetPosition({0, 5, 10});
        auto& part = *Places[0];
        part.SetAngles({0, 3, 0});
        // Only 3 degrees are left, less than a step, so the turn stops at the target and returns
        // -3 instead of swinging past it to -7. From -90 below, the whole step of 10 is used.
        EXPECT_NEAR(Ext::RotateSmooth(part, target, 100), -3, 0.01F); // a step of ten degrees
        EXPECT_NEAR(Vector3::Angle(part.Forward(), Vector3::Forward), 0, 0.1F);
        part.SetAngles({0, -90, 0});
        EXPECT_NEAR(Ext::RotateSmooth(part, target, 100), 10, 0.01F);
    }

    TEST_F(SceneComponentsExtTest, AMountAimsAsFarAsItsAnglesAllow)
    {
        auto& target = Object::Create("Target").GetTransform();
        target.SetPosition({-10, 10, 0});
        // Seen from the mount the target is 90 degrees to the side and 45 up. The limits are whole
        // arcs, half to each side: 40 upright reaches 20 and misses by 45 - 20 = 25. An arc of 120
        // level reaches 60 and stays 30 short, which at a height of 45 degrees is an angle of
        // about 21.
        for (const auto& [upright, level, missed] : {std::array{180.0F, 360.0F, 0.0F}, {40, 360, 25}, {180, 120, 21}})
        {
            auto& head = Object::Create("Head").GetTransform();
            auto& barrel = Object::Create("Barrel", &head.GetObject()).GetTransform();
            bool isTurning = false;
            for (int frame = 0; frame < 200; ++frame)
            {
                Loop.RunFrame();
                // The speed is one divided by the frame time, so a frame's share is one degree,
                // and 200 frames are more than the 90 degrees that the longest turn needs.
                isTurning = Ext::RotateSmooth(head, barrel, target, 1 / Clock::FrameSeconds(), upright, level);
            }
            EXPECT_NEAR(Vector3::Angle(barrel.Forward(), target.Position()), missed, 2) << upright << " " << level;
            EXPECT_EQ(isTurning, missed > 0) << "a mount at its limit is not on target";
        }
    }

    TEST_F(SceneComponentsExtTest, ADevelopersButtonIsMadeWithItsTextAndAction)
    {
        int clicks = 0;
        auto* button = Ext::InitButton(Object::Create("Console"), "Gold", [&] { ++clicks; });
        ASSERT_TRUE(button);
        button->Click();
        EXPECT_EQ(clicks, 1);
        EXPECT_EQ(button->Caption->Content, "Gold");
    }

    TEST_F(SceneComponentsExtTest, TextsTellTheirSize)
    {
        EXPECT_EQ(Ext::GetTextSize("ten signs!"), Vector2(165, 75));
        // Nine Cyrillic letters and a space take 19 bytes in UTF-8 but are ten signs, so the size
        // must equal that of the ten Latin signs above.
        EXPECT_EQ(Ext::GetTextSize("десять бук"), Vector2(165, 75));
        std::string long40;
        for (int i = 0; i < 20; ++i)
            long40 += std::string(40, 'x') + (i < 19 ? "\n" : "");
        EXPECT_EQ(Ext::GetTextSize(long40), Vector2(500, 450));
        // A half gives 127.5 of 255 and is cut down to 127, which is 7F. The alpha isn't written,
        // and an empty text gets no tags at all.
        EXPECT_EQ(Ext::InColor("a", {1, 0.5F, 0, 1}), "<color=#FF7F00>a</color>");
        EXPECT_EQ(Ext::InColorBack(""), "");
    }

    TEST_F(SceneComponentsExtTest, TheGroundIsFoundOrThePointIsLifted)
    {
        Layers::Init();
        auto& ground = Object::Create("Ground");
        ground.GetTransform().SetPosition({0, 3, 0});
        auto& body = ground.AddComponent<BoxCollider>();
        // The box is 2 high around a centre at 3, so its top is at 4. It reaches 5 to each side,
        // which leaves x = 50 without ground.
        body.Size = {10, 2, 10};
        body.Change();
        Loop.RunFrame();

        Vector3 found;
        EXPECT_TRUE(Ext::GetPositionOnTerra({1, 0, 1}, found));
        EXPECT_NEAR(found.Y, 4, 0.05F);
        // Where no ground is found the point comes back raised by 20, from 1 to 21. The form with
        // a number raises it by that number instead, from 1 to 8.
        EXPECT_FALSE(Ext::GetPositionOnTerra({50, 1, 1}, found));
        EXPECT_EQ(found, Vector3(50, 21, 1));
        EXPECT_EQ(Ext::GetPositionOnTerra({50, 1, 1}, 7), Vector3(50, 8, 1));
    }
}
