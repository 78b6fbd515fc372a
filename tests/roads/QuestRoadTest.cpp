// What people say, ask and pay.

#include "client/core/GameClient.h"
#include "client/core/PlayerModel.h"
#include "client/core/ServerController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/ui/LocalText.h"
#include "client/ui/world/UIPlayController.h"
#include "client/quests/map/TaskMapController.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/Daylik.h"
#include "common/quests/ECodex.h"
#include "common/quests/PlayerDayliks.h"
#include "common/quests/QuestProfile.h"
#include "common/terra/holding/TerraPlayer.h"
#include "roads/WorldRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;
    using namespace Common;

    namespace
    {
        class QuestRoadTest : public WorldRoad
        {
        };

        const PlayerDayliks& Quests()
        {
            return *PlayerModel::I->TerraPlayer->Dayliks;
        }
    }

    // A choice is answered once, and its effect comes once.
    TEST_P(QuestRoadTest, APersonIsAskedAndAnswers)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                player.Look("World");
                ServerController::Game->SendDialogAnswer("MaseruHello", true, EMob::Maseru, std::nullopt);
                player.Await("the dialog", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
                player.Look("Question");
                player.Tap("#First");
                player.Look("Answer", 2);
            }));
    }

    TEST_P(QuestRoadTest, WindowsOfProgressAreRead)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                auto& holding = profile.Map->EditHolding();
                holding.Counters.Citizens = holding.Counters.Loyalists = holding.Counters.Officers = 9;
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                auto& play = *UIPlayController::I;
                play.ShowDialog(ECodex::Codex);
                player.Look("Codex", 2);
                play.CloseCurrentUI();
                play.OpenTaskMap(MapStatus::FullMap);
                player.Look("TaskMap", 2);
                play.CloseCurrentUI();
                play.ShowShopWithCategory(ESubScreen::ShopScienceTree);
                player.Look("Tree", 2);
            }));
    }

    WALK(QuestRoadTest, Twice)
}
