// A hero lands on the planet, walks it and changes it.

#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "roads/WorldRoad.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        class LandRoadTest : public WorldRoad
        {
        };
    }

    TEST_P(LandRoadTest, AHeroWalks)
    {
        MakeHero();
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                player.Await("#Prompt");
                player.Look("Loading", 0);
                EnterWorld(player);
                player.Look("Landed");
                WalkTo(player, Home() + Vector3{12, 0, 0});
                player.Look("Walked");
            }));
    }

    WALK(LandRoadTest, Twice)
}
