/*
 * Checks whom a tap on the screen means, and whether it sends the hero walking. World points are
 * turned into pixels by the main camera, and Tapped sends such a pixel through RTSTarget and
 * reports the person chosen, or null. RTSTarget keeps its choice between taps, so the tests call
 * ResetTarget before they start afresh. They also wait a second after placing people, because
 * pixels are right only while the view rests.
 */
#include "client/battle/hits/RTSTarget.h"

#include "client/battle/Arena.h"
#include "client/battle/buildings/ZTeleportController.h"
#include "client/terrain/navigation/NavMeshSourceTag.h"
#include "client/terrain/props/SimpleDoorController.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/PlayerLinks.h"
#include "platform/navigation/NavAgent.h"
#include "platform/physics/Physics.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    struct RTSTargetTest : Arena
    {
        // Reckoned with the camera as it stands at the call; a pixel that is kept grows stale once
        // the view moves, which the late tap below relies on.
        static Vector2 PixelOf(Vector3 point) { return Camera::Main()->ToPixels(point).XY(); }

        // Whom a tap there means; nobody: it sends the hero to the ground.
        static const Person* Tapped(Vector2 pixel)
        {
            // Clears the answer, not the whole memory: a second tap beside a chosen enemy still
            // counts as one on the ground, until ResetTarget.
            RTSTarget::SelectedTarget = nullptr;
            RTSTarget::I->ClickRaycast(pixel);
            return RTSTarget::SelectedTarget;
        }
    };

    TEST_F(RTSTargetTest, ATapThatComesTooLateMeansWhoWasThere)
    {
        // A fifth of a second at 4 metres a second is 0.8 metres, more than his half metre, so
        // these pixels miss his body.
        constexpr Vector3 run{0, 0, 4}, gone = run * 0.2F; // his body is half a metre wide on each side

        const auto& hero = PutHero({});
        auto& ground = Physics::Ground({}, static_cast<LayerMask>(Layers::TerraMask))->GetObject();
        ground.AddComponent<NavMeshSourceTag>();
        const auto& enemy = Put(EFraction::Enemy, {-3, 0, 3});
        Wait(1); // the view has come to rest
        const auto behind = PixelOf(enemy.GetCenter() - gone), ahead = PixelOf(enemy.GetCenter() + gone);
        EXPECT_EQ(Tapped(behind), nullptr) << "he stands: the ground beside him is meant";
        EXPECT_EQ(hero.MoveState, EMoveState::ToClick);

        // No frame passes before the taps, so he has not moved and the pixels still hold; his
        // velocity alone changes what they mean.
        enemy.Agent->SetVelocity(run);
        EXPECT_EQ(Tapped(ahead), nullptr);
        EXPECT_EQ(Tapped(behind), &enemy);
        EXPECT_EQ(Tapped(behind), nullptr) << "he is chosen: now it is a way past him";

        const auto& friendly = Put(EFraction::Player, {-3, 0, -3});
        friendly.Agent->SetVelocity(run);
        EXPECT_EQ(Tapped(PixelOf(friendly.GetCenter() - gone)), nullptr);

        RTSTarget::I->ResetTarget();
        enemy.Agent->SetVelocity({});
        const auto aim = PixelOf(enemy.GetCenter());
        // He stands still now. The pixel was taken before these frames, so it no longer lies where
        // he is drawn, but must still mean him.
        for (int frame = 0; frame < 4; ++frame) // the view moves away with the hero
        {
            auto& view = Camera::Main()->GetTransform();
            view.SetPosition(view.Position() + run * FrameSeconds);
            Wait(FrameSeconds);
        }
        EXPECT_EQ(Tapped(aim), &enemy);

        RTSTarget::I->ResetTarget();
        ground.AddComponent<SimpleDoorController>();
        EXPECT_EQ(Tapped(aim), nullptr) << "a gate is meant for itself";
    }

    // He would go when the grid closes.
    TEST_F(RTSTargetTest, WhomTheGridHidesIsSentNowhere)
    {
        auto& hero = PutHero({});
        Physics::Ground({}, static_cast<LayerMask>(Layers::TerraMask))->GetObject().AddComponent<NavMeshSourceTag>();
        auto& enemy = Put(EFraction::Enemy, {-3, 0, 3});
        Wait(1);
        const auto ground = PixelOf({3, 0, 3}), aim = PixelOf(enemy.GetCenter());
        auto& teleport = Object::Create().AddComponent<ZTeleportController>();
        for (const bool isHidden : {true, false})
        {
            hero.GetObject().SetActive(!isHidden);
            EXPECT_EQ(Tapped(ground), nullptr);
            // The exchange reads the state and puts it back to No, so that the next check sees
            // just its own tap.
            EXPECT_EQ(std::exchange(hero.MoveState, EMoveState::No) == EMoveState::No, isHidden);
            // The first tap chooses him, the second falls on one already chosen; neither may move
            // a hidden hero.
            for (int tap = 0; tap < 2; ++tap)
                EXPECT_EQ(Tapped(aim), &enemy);
            EXPECT_EQ(std::exchange(hero.MoveState, EMoveState::No) == EMoveState::No, isHidden);
            RTSTarget::I->ResetTarget();
            PlayerLinks::IsBattle = false; // else the teleport shuts its door
            teleport.BuildingOnClick();
            EXPECT_EQ(std::exchange(hero.MoveState, EMoveState::No) == EMoveState::No, isHidden);
        }
    }
}
