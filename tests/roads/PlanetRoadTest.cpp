// From a finished location to the next one, over the planet's map.

#include "client/core/player/PlayerModel.h"
#include "client/ui/LocalText.h"
#include "client/ui/world/UIPlayController.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/TextLocalExt.h"
#include "roads/WorldRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;
    using TextLocalExt::Name;

    namespace
    {
        class PlanetRoadTest : public WorldRoad
        {
        };

        std::string T(const char* key)
        {
            return LocalText::Get(key);
        }

        void ReachTheGoal(Trelvane::Server::Profile& profile)
        {
            auto& targets = *profile.Map->EditHolding().Targets;
            targets.TargetMain = targets.TargetSave = targets.TargetExplore = PlayerTargets::MaxProgress;
            targets.FinishDay = 3;
        }
    }

    TEST_P(PlanetRoadTest, AFinishedLocationOpensTheWayToTheNext)
    {
        MakeHero(&ReachTheGoal);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                UIPlayController::I->ShowMainTarget();
                player.Await(T("ЗавершитьМиссию"));
                player.Look("Mission", 2);
                player.Tap(T("ЗавершитьМиссию"));
                player.Await("#Flag");
                player.Look("Won", 3);
            }));

        // The next day he chooses where to land.
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                player.Await("#StartButton");
                player.Wait(2);
                player.Tap("#StartButton");
                player.Await(Name(ELocation::L5Kovcheg));
                player.Look("Planet", 4);
                player.Tap("#L5Kovcheg/Plate");
                player.Look("Location", 2);
                player.Tap("#Challenge");
                player.Await(Name(ELocation::L5Kovcheg1));
                player.Look("Wars", 4);
                player.Tap("#L5Kovcheg1/Plate");
                player.Look("Tasks", 3);
                player.Tap("#Challenge");
                EnterWorld(player);
                EXPECT_EQ(PlayerModel::I->Terra->Location, ELocation::L5Kovcheg1);
                player.Look("Landed");
            }));
    }

    WALK(PlanetRoadTest, Twice)
}
