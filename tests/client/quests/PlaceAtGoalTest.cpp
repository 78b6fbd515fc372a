/*
 * Checks that the place chosen inside a goal's ring avoids the part below a roof, even if that
 * part is nearer to the player.
 */
#include "client/quests/PlaceAtGoal.h"

#include <gtest/gtest.h>

#include "client/battle/spawning/SpawnSphereController.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/PlayerLinks.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        void AddGround(Vector3 middle, Vector3 size)
        {
            auto& ground = Object::Create();
            ground.GetTransform().SetPosition(middle);
            auto& body = ground.AddComponent<BoxCollider>();
            body.Size = size;
            body.Change();
        }
    }

    // Its clock stands still as long as he is below a roof.
    TEST(PlaceAtGoalTest, HeStopsInTheHalfOfARingThatLiesUnderTheSky)
    {
        Layers::Init();
        FrameLoop loop(0.1F);
        AddGround({0, -1, 0}, {100, 2, 100});
        // It covers X from 1 to 19 and Z from 31 to 49. The ring at the origin lies clear of it,
        // so the place leans towards the player at X 30. Round {0, 0, 40} the ring spans X from -6
        // to 6 and its right side is covered, so the place has to be on the left, below -3.
        AddGround({10, 4, 40}, {18, 1, 18}); // the roof
        loop.RunFrame();
        PlayerLinks::PlayerPosition = {30, 0, 20};
        auto& ring = Object::Create().AddComponent<SpawnSphereController>();
        ring.EnterRadius = 6;
        EXPECT_GT(PlaceAtGoal(ring.GetTransform(), 0.5F).X, 3);
        ring.GetTransform().SetPosition({0, 0, 40});
        EXPECT_LT(PlaceAtGoal(ring.GetTransform(), 0.5F).X, -3);
    }
}
