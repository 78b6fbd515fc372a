/*
 * Checks what may be left out of a picture and what has to stay in it: bodies behind a wall, lamps
 * beyond what a render path counts, and shadows at the lowest quality level. The culling tests
 * give the culling a few frames before they ask what is hidden. Quality::Current() is shared state
 * that outlives a test, so the fixture resets it at the end of each one.
 */
#include "TestWorld.h"

#include "platform/world/OcclusionCulling.h"
#include "platform/world/Quality.h"

namespace Trelvane::Platform
{
    class QualityTest : public TestWorld
    {
    protected:
        // This also runs after a failed check, so a level or resolution set by one test can't
        // reach the next.
        ~QualityTest() override { Quality::Current() = {}; }
    };

    TEST_F(QualityTest, ThingsBehindAWallAreLeftOutUntilTheCameraSeesThem)
    {
        Look({0, 1, -10}, {0, 1, 0});
        Put(EMeshShape::Box, {0, 2, -4}, {8, 8, 0.5f});
        auto& town = Object::Create("Town");
        // Thirty boxes in five rows of six: box 8 stands at x 8 % 6 - 2.5 = -0.5 and z 8 / 6 = 1.
        // All fit behind the wall, which reaches from x -4 to 4 and up to y 6.
        for (int i = 0; i < 30; ++i)
            Put(EMeshShape::Box, {static_cast<float>(i % 6) - 2.5f, 0.5f, static_cast<float>(i / 6)}, {0.5f, 1, 0.5f})
                .GetObject()
                .SetParent(&town);
        auto& culling = Eye.GetObject().AddComponent<OcclusionCulling>();
        culling.Add(town);
        Loop.RunFor(0.2f);
        EXPECT_EQ(culling.HiddenCount(), 30);

        // From here a line over the back edge of the wall's top, at y 6 and z -3.75, meets the
        // ground near z -1.5, before the first row begins.
        Look({0, 12, -6}, {0, 0, 2});
        Loop.RunFor(0.2f);
        EXPECT_EQ(culling.HiddenCount(), 0);
    }

    TEST_F(QualityTest, NothingStaysLeftOutThatTheNextPictureShouldShow)
    {
        Look({0, 1, -10}, {0, 1, 0});
        Put(EMeshShape::Box, {0, 2, -4}, {8, 8, 0.5f});
        auto& behind = Put(EMeshShape::Box, {7, 1, 10});
        // This box is 40 to the side but only 5 ahead of the camera, so it is out of the picture
        // without anything standing before it.
        auto& beside = Put(EMeshShape::Box, {40, 1, -5});
        auto& culling = Eye.GetObject().AddComponent<OcclusionCulling>();
        culling.Add(behind);
        culling.Add(behind.GetObject());
        culling.Add(beside);
        Loop.RunFor(0.1f);
        EXPECT_TRUE(behind.IsHidden());
        EXPECT_FALSE(beside.IsHidden()) << "the camera may turn to it";
        // Three calls, two colliders: adding a renderer again through its object makes no second
        // one.
        ASSERT_EQ(culling.Colliders().size(), 2u);

        auto& collider = *behind.GetObject().Child(OcclusionCulling::CullingCollider);
        // Without its collider the box has to be back after a single frame, while hiding it again
        // may take the six or so frames of 0.1 seconds.
        collider.SetActive(false);
        Loop.RunFrame();
        EXPECT_FALSE(behind.IsHidden());
        collider.SetActive(true);
        Loop.RunFor(0.1f);
        EXPECT_TRUE(behind.IsHidden());

        Eye.IsOrthographic = true; // looks past the wall
        // The first picture after the switch must already show the box. It is compared with a
        // later one, taken when the box is known to be visible, so a box that returns late would
        // give another colour.
        const auto first = Shot();
        Loop.RunFor(0.1f);
        EXPECT_FALSE(behind.IsHidden());
        EXPECT_EQ(At(first, Vector3{7, 1, 10}), At(Shot(), Vector3{7, 1, 10}));
    }

    TEST_F(QualityTest, WhatAnOrthographicCameraCutsIntoIsNotLeftOut)
    {
        Eye.IsOrthographic = true;
        // The tiny step in z keeps the view from being exactly vertical, where its direction would
        // be parallel to the up axis and its turn undefined.
        Look({0, 5, 0}, {0, 0, 0.001f});
        PutGround();
        auto& ramp = Put(EMeshShape::Box, {4, 3, 0}, {1, 10, 1}); // from below the ground to above the camera
        ramp.GetTransform().SetAngles({20, 0, 0});
        Eye.GetObject().AddComponent<OcclusionCulling>().Add(ramp);
        Loop.RunFor(0.1f);
        EXPECT_FALSE(ramp.IsHidden());
    }

    TEST_F(QualityTest, EachPathCountsMoreLampsThanTheOneBefore)
    {
        PutGround();
        // With the sun out, only the lamps can make a place bright.
        Sun.Intensity = 0;
        Look({0, 16, -8}, {0, 0, 0});
        std::vector<Vector3> places;
        for (int i = 0; i < 24; ++i)
        {
            // Neighbours are 4 apart. A lamp of range 2.5 hanging 1 above the ground reaches about
            // 2.3 along it, so each place is lit by its own lamp alone and bright places can be
            // counted as lamps.
            places.push_back({static_cast<float>(i % 6) * 4 - 10, 0, static_cast<float>(i / 6) * 4 - 6});
            auto& lamp = Object::Create("Lamp").AddComponent<Light>();
            lamp.Range = 2.5f;
            lamp.Intensity = 3;
            lamp.GetTransform().SetPosition(places.back() + Vector3::Up);
        }
        using enum ERenderPath;
        for (const auto& [path, lit] :
             {std::pair{VertexLit, 0}, {Forward, 8}, {DeferredLighting, 16}, {DeferredShading, 24}})
        {
            Eye.RenderPath = path;
            const auto shot = Shot(NameOf(path).c_str());
            EXPECT_EQ(std::ranges::count_if(places, [&](Vector3 place) { return Brightness(At(shot, place)) > 0.45f; }),
                      lit);
        }
    }

    TEST_F(QualityTest, EveryLevelShowsTheSameScene)
    {
        PutGround();
        Put(EMeshShape::Box, {0, 1, 0}, {2, 2, 2});
        const auto best = Shot();
        for (const int level : {0, 1, 2})
        {
            Quality::Current().SetLevel(level);
            Quality::Current().Resolution = level == 0 ? 0.5f : 1;
            const auto shot = Shot();
            const Vector3 top{0, 2, 0};
            EXPECT_NEAR(Brightness(At(shot, top)), Brightness(At(best, top)), 0.1f) << level;
            const Vector3 inShadow{2, 0, 1};
            // The equality demands two things: level 0 must be clearly brighter here, as it throws
            // no shadow, and levels 1 and 2 must not be.
            EXPECT_EQ(Brightness(At(shot, inShadow)) > Brightness(At(best, inShadow)) + 0.05f, level == 0) << level;
        }
    }
}
