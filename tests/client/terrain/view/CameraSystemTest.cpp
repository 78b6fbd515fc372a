/*
 * Runs the camera prefab through scenes, zooms, drags and pages, and checks where it ends up and
 * what it gives back. A scene begins with a fixed move and lasts until MoveFixedStop or until the
 * camera is destroyed; meanwhile the view mode may be set anew without breaking it. Moves and
 * zooms are spread over frames, so each test gives an order, lets the frame loop run and only then
 * reads the angles or the distance. The main camera, the damage flag and the dock are shared state
 * that a scene borrows.
 */
#include "client/terrain/view/CameraSystem.h"

#include "client/ClientFixture.h"
#include "client/core/Dock.h"
#include "client/core/InputManager.h"
#include "common/player/MainConstants.h"
#include "platform/input/Input.h"
#include "platform/maths/Maths.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using CameraSystemTest = ClientFixture;

    // Questions to the hero wait for it.
    TEST_F(CameraSystemTest, HasArrivedOnceItRestsBehindTheHero)
    {
        constexpr float seconds = 1;

        auto& camera = *Clone(&Templates::Get<CameraSystem>("Prefabs/Scene/Camera"));
        // Each order must first make the camera count as under way. Without that check an answer
        // left over from the order before would pass. Twice the length of the move is then enough
        // to come to rest.
        const auto comesToRest = [&]
        {
            EXPECT_FALSE(camera.HasArrived());
            FrameLoop::Current().RunFor(2 * seconds);
            return camera.HasArrived();
        };
        camera.MoveFixedToImmidiate({-1, 35, 1}, {85, 0, 0});
        // Lying still is not enough: a camera that is held at a fixed place has not arrived,
        // however long it waits.
        EXPECT_FALSE(comesToRest()) << "over the landing";
        camera.MoveFixedStop(seconds);
        EXPECT_TRUE(comesToRest()) << "down at the hero";
        camera.Zoom(-12, seconds);
        EXPECT_TRUE(comesToRest()) << "at a distance that the player has not chosen";
    }

    // He saw dust instead of his land: the screen sets its view while the capsule comes down.
    TEST_F(CameraSystemTest, ASceneKeepsItsRange)
    {
        constexpr float range = 50;

        auto& camera = *Clone(&Templates::Get<CameraSystem>("Prefabs/Scene/Camera"));
        camera.MoveFixedToImmidiate({-1, 35, 1}, {85, 0, 0});
        // The range is set after the scene has begun and before the mode changes, because the mode
        // has a range of its own that would otherwise replace this one.
        CameraSystem::MainCamera->Far = range;
        camera.SetViewMode(ECameraMode::FollowMode);
        EXPECT_EQ(CameraSystem::MainCamera->Far, range);
    }

    // Also when the mode is set anew meanwhile, as at the end of a fight.
    TEST_F(CameraSystemTest, ASceneGivesTheViewBack)
    {
        struct Case
        {
            ECameraMode Mode;
            bool IsFromAbove;
            float Distance;
        };
        auto& camera = *Clone(&Templates::Get<CameraSystem>("Prefabs/Scene/Camera"));
        // The two modes differ in projection: the first looks down without perspective at 11.5 m,
        // the second has perspective at 6.5 m. Both must come back after a scene that is always in
        // perspective.
        for (const auto& [mode, isFromAbove, distance] :
             {Case{ECameraMode::TacticMode, true, 11.5F}, Case{ECameraMode::AutoRunMode, false, 6.5F}})
        {
            camera.SetViewMode(mode);
            camera.MoveFixedTo({90, 3, -80}, {}, 1, true, true);
            // Setting the mode in the middle of the scene must only be remembered. It may not
            // switch the projection yet, but it must count once the scene stops.
            camera.SetViewMode(mode);
            EXPECT_FALSE(CameraSystem::MainCamera->IsOrthographic) << "it shows no horizon then";
            FrameLoop::Current().RunFor(2);
            camera.MoveFixedStop(1);
            Times::TimeFromStartup = 20; // he hasn't zoomed for long
            FrameLoop::Current().RunFor(20);
            EXPECT_EQ(CameraSystem::MainCamera->IsOrthographic, isFromAbove);
            // The camera hangs behind its root on the local Z axis, so a distance of 11.5 reads as
            // -11.5.
            EXPECT_NEAR(camera.Camera->LocalPosition().Z, -distance, 0.4F) << NameOf(mode);
            // Size means something only without perspective, so the second case passes here
            // unchecked.
            EXPECT_TRUE(!isFromAbove || std::abs(CameraSystem::MainCamera->Size - 8) < 0.1F);
        }
    }

    // Its page turns the view to the north.
    TEST_F(CameraSystemTest, HeLooksWhereHeLookedBeforeThePrinter)
    {
        constexpr float own = 200;

        auto& camera = *Clone(&Templates::Get<CameraSystem>("Prefabs/Scene/Camera"));
        camera.SetViewMode(ECameraMode::FollowMode);
        camera.RotateImmidiate(own);
        camera.ShowHeroWithPrinter(1);
        FrameLoop::Current().RunFor(2);
        // North is 160 degrees away from 200 the short way round, so more than 90 shows that the
        // page has really turned the view before it is asked to turn back.
        EXPECT_GT(std::abs(AngleBetween(camera.CamRoot->Angles().Y, own)), 90);
        camera.SetViewMode(ECameraMode::FollowMode);
        FrameLoop::Current().RunFor(2);
        EXPECT_NEAR(AngleBetween(camera.CamRoot->Angles().Y, own), 0, 1);
    }

    // Two fingers and touchpads lead it anew in each frame.
    TEST_F(CameraSystemTest, ItFollowsTheZoomInEachFrame)
    {
        auto& camera = *Clone(&Templates::Get<CameraSystem>("Prefabs/Scene/Camera"));
        float amount = 0;
        // The listener reads amount by reference in each frame, so the loop below steers it by
        // changing the variable, and 0 makes it idle.
        Listen(FrameLoop::At(EFrameStep::Frame), [&] { camera.OnZoom(amount); });
        for (const int pace : {20, 30, 60})
        {
            const float start = camera.Camera->LocalPosition().Z;
            // The sum over a second is the same at each pace: at 20 frames it is 20 times -5, at
            // 50 frames it would be 50 times -2. A negative amount brings the camera nearer, so Z
            // rises.
            amount = -100.0F / static_cast<float>(pace); // 5 m in a second
            for (int frame = 0; frame < pace; ++frame)
            {
                const float before = camera.Camera->LocalPosition().Z;
                FrameLoop::Current().RunFrame(1.0F / static_cast<float>(pace));
                EXPECT_GT(camera.Camera->LocalPosition().Z, before) << pace;
            }
            // Of the 5 m asked for about 3.6 are covered when the second ends, as the camera
            // trails behind its goal. The lag must not depend on the frame rate.
            EXPECT_NEAR(camera.Camera->LocalPosition().Z, start + 3.6F, 0.2F) << pace;
            amount = 0;
            // This takes back the 100 zoomed in above, and three seconds let the camera settle
            // before the next pace measures its start.
            camera.OnZoom(100);
            FrameLoop::Current().RunFor(3);
        }
    }

    TEST_F(CameraSystemTest, TwoFingersDontTurnIt)
    {
        using Kind = InputEvent::EKind;

        Input input;
        auto& land = Object::Create().AddComponent<InputManager>();
        auto& camera = *Clone(&Templates::Get<CameraSystem>("Prefabs/Scene/Camera"));
        // Two fingers come before one, so the second pass also shows that lifted fingers are
        // forgotten. The same drag of 100 pixels turns the view by 30 degrees with one finger and
        // not at all with two.
        for (const int fingers : {2, 1})
        {
            for (int finger = 0; finger < fingers; ++finger)
            {
                // The press goes to both: Input counts the fingers from its events, while the land
                // is told of them directly.
                input.Add({.Kind = Kind::PointerDown, .Pointer = finger});
                land.OnPointerDown({.Pointer = finger});
            }
            input.BeginFrame({1000, 500});
            FrameLoop::Current().RunFrame();
            const float yaw = camera.CamRoot->Angles().Y;
            land.OnDrag({.Pointer = 0, .Position = {100, 0}, .Delta = {100, 0}});
            FrameLoop::Current().RunFor(1);
            EXPECT_NEAR(AngleBetween(yaw, camera.CamRoot->Angles().Y), fingers == 1 ? 30 : 0, 1);
            for (int finger = 0; finger < fingers; ++finger)
            {
                input.Add({.Kind = Kind::PointerUp, .Pointer = finger});
                land.OnPointerUp({.Pointer = finger});
            }
            for (int frame = 0; frame < 2; ++frame) // a finger still counts in the frame in which it is lifted
                input.BeginFrame({1000, 500});
        }
    }

    // He had come near, and zoomed out a little since.
    TEST_F(CameraSystemTest, TheNearViewComesBackWithTheLand)
    {
        auto& camera = *Clone(&Templates::Get<CameraSystem>("Prefabs/Scene/Camera"));
        camera.SetViewMode(ECameraMode::FollowMode);
        for (const float metres : {10, -4})
        {
            // Dividing by the scaler turns metres into zoom units. The steps are 10 m in and 4 m
            // out, so the player stays nearer than he began.
            camera.OnZoom(-metres / camera.ZoomScaler);
            FrameLoop::Current().RunFor(1);
        }
        camera.SetActive(false); // a page comes, and switches it off
        camera.SetNearMode(false);
        camera.SetActive(true);
        FrameLoop::Current().RunFor(1);
        EXPECT_TRUE(camera.IsNearMode());
    }

    // Nobody could be hurt on the next land, and nothing be tapped.
    TEST_F(CameraSystemTest, ASceneEndsWithItsLand)
    {
        auto& dock = Object::Create().AddComponent<Dock>();
        dock.Blocker = &Object::Create().AddComponent<Image>();
        // The blocker starts lifted, so that a block seen later can come only from the camera.
        dock.SetBlockAll(false);
        auto& camera = *Clone(&Templates::Get<CameraSystem>("Prefabs/Scene/Camera"));
        camera.SetActive(false);
        // The scene is asked for while the camera is off, and it must not block a page that has no
        // scene to show.
        camera.MoveFixedTo({}, {}, 3, true, true);
        EXPECT_FALSE(dock.BlockAll()) << "he looks at a page when a ship lands";
        camera.SetActive(true);
        camera.MoveFixedTo({}, {}, 3, true, true);
        EXPECT_TRUE(MainConstants::NoDamage && dock.BlockAll());
        camera.SetActive(false);
        EXPECT_FALSE(dock.BlockAll()) << "a page has come over it";
        camera.SetActive(true);
        EXPECT_TRUE(dock.BlockAll());
        // The scene has not been stopped, so destroying the camera is the only thing that can give
        // back damage and input.
        camera.GetObject().DestroyNow();
        EXPECT_FALSE(MainConstants::NoDamage || dock.BlockAll());
        dock.GetObject().DestroyNow(); // it saves its timers
    }
}
