// A hero fights for a terra, falls and returns, and holds his own land.

#include "roads/BattleRoad.h"
#include "client/toolkit/PlayerLinks.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        class BattleRoadTest : public WorldRoad
        {
        };

        bool HasWave()
        {
            return !Field().SpawnPoint()->LivingMobs().empty();
        }
    }

    TEST_P(BattleRoadTest, AHeroClearsATerra)
    {
        MakeHero(Calm);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                PutHero(player, FieldCentre());
                player.Look("Spheres");
                player.Await("the first wave", HasWave);
                SetAutopilot(true);
                player.Await("the battle", [] { return PlayerLinks::IsBattle; });
                player.Look("Wave", 4);
                AwaitLong(player, "the last enemy's death", 5, [] { return Field().Data->TV <= 0 && !HasWave(); });
                player.Look("Cleared");
                AwaitLong(player, "the battle's end", 2, [] { return !PlayerLinks::IsBattle; });
                player.Look("Arms", 2);
                player.Look("Prize", 8);
            }));
    }

    WALK(BattleRoadTest, Twice)
}
