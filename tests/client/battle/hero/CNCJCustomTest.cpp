/*
 * Holds down keys and checks where that takes the hero. The first fixture asks, one frame at a
 * time, whether a held W counts as steering while a text field, a cover or a blocked control
 * stands against it, and reads the answer from the static CameraSystem::IsJoisticMove. The second
 * builds a navigation mesh, puts the hero and a camera on it and compares
 * PlayerLinks::PlayerPosition with the place he should have reached. There Begin has to run before
 * Hold, because it makes the mesh, the hero and the camera.
 */
#include "client/battle/hero/CNCJCustom.h"

#include "client/TouchedLand.h"
#include "client/battle/Arena.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "platform/input/Input.h"
#include "platform/interface/TestScreen.h"
#include "platform/interface/TextInput.h"
#include "platform/interface/Widgets.h"
#include "platform/navigation/Navigation.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Client
{
    // The stick is hidden, as it is in every view but the near one.
    class CNCJCustomTest : public TestScreen
    {
    protected:
        CNCJCustomTest()
        {
            AddTouchedLand();
            Object::Create("stick").AddComponent<CNCJCustom>();
            // There is no key-up after this, so W counts as held in the frames that follow.
            Keys.Add({.Kind = InputEvent::EKind::KeyDown, .Key = EKey::W});
        }

        bool IsSteered()
        {
            // The frame comes first, so that the flag answers to what the test has just changed.
            Frame();
            return CameraSystem::IsJoisticMove;
        }
    };

    // The world goes on beside the field in which he looks for a player by name.
    TEST_F(CNCJCustomTest, LettersThatAreWrittenDoNotSteerTheHero)
    {
        auto& name = Widgets::Add<TextInput>(Top, "Name");
        // The field is already on the screen but not active: its presence alone must not stop him.
        EXPECT_TRUE(IsSteered());
        name.Activate();
        EXPECT_FALSE(IsSteered());
    }

    TEST_F(CNCJCustomTest, AHeldKeyRestsWhileSomethingCoversTheLand)
    {
        auto& cover = Plate(Top, "Cover", {}, {1000, 500});
        EXPECT_FALSE(IsSteered());
        cover.Area().SetSize({100, 100}); // a sign over somebody
        EXPECT_TRUE(IsSteered());
        RTSTarget::IsControlBlocked = true;
        EXPECT_FALSE(IsSteered()) << "while the game leads him";
        // The flag is static and would stay set for the tests that run after this one.
        RTSTarget::IsControlBlocked = false;
    }

    // The hero on a land with rocks, seen from behind: W leads him along Z.
    class SteeringTest : public Arena
    {
    protected:
        SteeringTest()
        {
            AddTouchedLand();
            Object::Create("stick").AddComponent<CNCJCustom>();
        }

        void Begin(std::vector<MeshShape> land)
        {
            // The ground is 0.2 thick with its middle at -0.1, so its top lies at height 0, where
            // the hero is put.
            land.push_back({.Size = {60, 0.2F, 60}, .Position = {0, -0.1F, 0}});
            const auto mesh = MakeRef<NavMesh>();
            mesh->Build(std::vector<NavSource>{{MeshShape::Build(land), {}, 0}}, {{}, {70, 20, 70}});
            Navigation::Use(mesh);
            Camera = Clone(&Templates::Get<CameraSystem>("Prefabs/Scene/Camera"));
            PutHero({});
            Camera->SetViewMode(ECameraMode::FollowMode);
            Camera->RotateImmidiate(0);
        }

        void Hold(EKey key, float seconds)
        {
            // No key-up follows, so he goes on pressing against the rock after the wait is over.
            keys_.Add({.Kind = InputEvent::EKind::KeyDown, .Key = key});
            Wait(seconds);
        }

        static Vector3 Place() { return PlayerLinks::PlayerPosition; }

        Link<CameraSystem> Camera;

    private:
        Input keys_;
        Interface screen_{{1000, 500}};
    };

    // The way round begins now on this side, now on that one.
    TEST_F(SteeringTest, BeforeALongRockHeStandsStill)
    {
        Begin({{.Size = {40, 4, 1}, .Position = {0, 2, 5}}});
        Hold(EKey::W, 3);
        // The near face of the rock lies at 5 - 0.5 = 4.5, so he stops half a unit before it.
        EXPECT_NEAR(Place().Z, 4, 0.2F);
        for (int frame = 0; frame < 60; ++frame)
        {
            Wait(FrameSeconds);
            ASSERT_NEAR(Place().X, 0, 0.1F);
        }
    }

    // A search for a path would lead him round one of them, and from there back again.
    TEST_F(SteeringTest, HeGetsThroughBetweenTwoRocks)
    {
        constexpr auto rock = EMeshShape::Cylinder;

        Begin({{.Kind = rock, .Size = {3, 4, 2}, .Position = {2, 2, 11}, .Angles = {0, 15, 0}, .Sides = 7},
               {.Kind = rock, .Size = {1, 4, 2.5F}, .Position = {-1.5F, 2, 9.5F}, .Angles = {0, 60, 0}, .Sides = 7}});
        Hold(EKey::W, 6);
        // Both rocks end before Z 13, so 15 is behind them.
        EXPECT_GT(Place().Z, 15);
    }

    TEST_F(SteeringTest, HeGoesRoundATree)
    {
        Begin({{.Size = {0.6F, 4, 0.6F}, .Position = {0, 2, 5}}});
        Hold(EKey::W, 4);
        EXPECT_GT(Place().Z, 8);
    }

    TEST_F(SteeringTest, HeLeavesHisCapsuleByItsDoor)
    {
        Begin({});
        for (const bool isInside : {true, false})
        {
            PlayerLinks::PlayerOriginal->IsInCapsule = isInside;
            Hold(EKey::W, 1);
            // Inside, a second of W must not bring him past Z 1; outside it must.
            EXPECT_EQ(Place().Z > 1, !isInside);
        }
    }

    TEST_F(SteeringTest, BackStaysBackWhileTheViewTurnsWithHim)
    {
        Begin({});
        Camera->RotateToPlayer(true);
        Hold(EKey::S, 4);
        // A direction that turned over with the view would keep him near 0, and a curve would show
        // in X.
        EXPECT_LT(Place().Z, -10);
        EXPECT_NEAR(Place().X, 0, 2);
    }

    TEST_F(SteeringTest, TheViewThatWasMovedAsideReturnsToHim)
    {
        Begin({});
        Camera->SetViewMode(ECameraMode::TacticMode);
        Camera->LookAside({20, 0, 20});
        Wait(1);
        Hold(EKey::W, 1);
        EXPECT_LT(Vector3::Distance(Camera->Self->Position(), Place()), 1);
    }
}
