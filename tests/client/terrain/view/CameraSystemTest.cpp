#include "client/terrain/view/CameraSystem.h"

#include "client/ClientFixture.h"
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
        const auto comesToRest = [&]
        {
            EXPECT_FALSE(camera.HasArrived());
            FrameLoop::Current().RunFor(2 * seconds);
            return camera.HasArrived();
        };
        camera.MoveFixedToImmidiate({-1, 35, 1}, {85, 0, 0});
        EXPECT_FALSE(comesToRest()) << "over the landing";
        camera.MoveFixedStop(seconds);
        EXPECT_TRUE(comesToRest()) << "down at the hero";
        camera.Zoom(-12, seconds);
        EXPECT_TRUE(comesToRest()) << "at a distance that the player has not chosen";
    }
}
