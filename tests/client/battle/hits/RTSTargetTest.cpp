#include "client/battle/hits/RTSTarget.h"

#include "client/battle/Arena.h"
#include "client/core/InputManager.h"
#include "client/terrain/navigation/NavMeshSourceTag.h"
#include "client/toolkit/Layers.h"
#include "platform/navigation/NavAgent.h"
#include "platform/physics/Physics.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    struct RTSTargetTest : Arena
    {
        // At the height of his middle, so far to the right of it.
        static bool Chooses(const Person& unit, float aside)
        {
            const auto point = unit.GetCenter() + Camera::Main()->GetTransform().Right() * aside;
            RTSTarget::I->ResetTarget();
            RTSTarget::I->ClickRaycast(Camera::Main()->ToPixels(point).XY());
            return RTSTarget::SelectedEnemy() == &unit;
        }
    };

    TEST_F(RTSTargetTest, ATapThatComesTooLateStillChoosesAnEnemyWhoRuns)
    {
        constexpr float missed = 0.9F, far = 1.5F; // the body is half a metre wide on each side
        constexpr Vector3 run{0, 0, 4};

        const auto& hero = PutHero({});
        Physics::Ground({}, static_cast<LayerMask>(Layers::TerraMask))->GetObject().AddComponent<NavMeshSourceTag>();
        const auto& enemy = Put(EFraction::Enemy, {-3, 0, 3});
        EXPECT_TRUE(Chooses(enemy, 0));
        EXPECT_FALSE(Chooses(enemy, missed)) << "he stands: the ground beside him is meant";
        EXPECT_EQ(hero.MoveState, EMoveState::ToClick);

        enemy.Agent->SetVelocity(run);
        EXPECT_TRUE(Chooses(enemy, missed));
        EXPECT_FALSE(Chooses(enemy, far));

        const auto& friendly = Put(EFraction::Player, {-3, 0, -3});
        friendly.Agent->SetVelocity(run);
        RTSTarget::SelectedTarget = nullptr;
        Chooses(friendly, missed);
        EXPECT_FALSE(RTSTarget::SelectedTarget);
    }

    TEST_F(RTSTargetTest, AnUnhurriedDoubleTapMakesHimGallop)
    {
        constexpr float held = 0.15F;

        const auto& hero = *PutHero({}).Person;
        Physics::Ground({}, static_cast<LayerMask>(Layers::TerraMask))->GetObject().AddComponent<NavMeshSourceTag>();
        const auto pixel = Camera::Main()->ToPixels({-11, 0, 2}).XY();
        const auto tap = [&]
        {
            InputManager::OnPointerDownHandler(pixel);
            Wait(held);
            InputManager::OnPointerClickHandler(pixel);
        };
        for (const float between : {0.3F, 0.15F})
        {
            tap();
            Wait(between);
            tap();
            EXPECT_EQ(hero.State() == EPersonState::Galop, between < 0.2F) << between;
            Wait(1);
        }
    }
}
