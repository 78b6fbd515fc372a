#include "client/terrain/view/CameraSystem.h"

#include "client/ClientFixture.h"
#include "client/core/Dock.h"
#include "common/player/MainConstants.h"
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

    // Nobody could be hurt on the next land, and nothing be tapped.
    TEST_F(CameraSystemTest, ASceneEndsWithItsLand)
    {
        auto& dock = Object::Create().AddComponent<Dock>();
        dock.Blocker = &Object::Create().AddComponent<Image>();
        dock.SetBlockAll(false);
        auto& camera = *Clone(&Templates::Get<CameraSystem>("Prefabs/Scene/Camera"));
        camera.SetActive(false);
        camera.MoveFixedTo({}, {}, 3, true, true);
        EXPECT_FALSE(dock.BlockAll()) << "he looks at a page when a ship lands";
        camera.SetActive(true);
        camera.MoveFixedTo({}, {}, 3, true, true);
        EXPECT_TRUE(MainConstants::NoDamage && dock.BlockAll());
        camera.GetObject().DestroyNow();
        EXPECT_FALSE(MainConstants::NoDamage || dock.BlockAll());
        dock.GetObject().DestroyNow(); // it saves its timers
    }
}
