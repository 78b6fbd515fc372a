#include "client/core/PlayerModel.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/craft/quests/CraftQuestController.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/session/CraftController.h"
#include "common/craft/BaseReciept.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "roads/ForgeRoad.h"

// The craft's quests: won, lost, and what the shield makes of their prizes.
namespace Trelvane::Roads
{
    using namespace Common;
    using namespace Client;

    class CraftQuestRoadTest : public ForgeRoad
    {
    protected:
        static CraftController& Board() { return *CraftController::I; }

        static void FillBoard(ScriptedPlayer& player)
        {
            for (const auto at : Client::Board::AllPlaces())
                if (Board().CanPlace(at))
                    Place(player, at);
        }

        static void AwaitTable(ScriptedPlayer& player)
        {
            player.Await("#Result");
            player.Wait(2);
            player.Tap("#Result");
            player.Await("#MainWindow");
        }

        static void AwaitTipAtPanel(ScriptedPlayer& player)
        {
            player.Await("#GoodCharacterCommentIco");
            player.Wait(0.6f);
        }
    };

    TEST_P(CraftQuestRoadTest, WinsTheFirstChain)
    {
        const auto login = MakeVeteran("Veledra", [](auto&, auto&) {});
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                OpenCraft(player);
                player.Look("Quests");
                player.Tap("#StartCraft");
                AwaitBoard(player, "Quest0_1");
                player.Look("Welcome");
                player.Tap("#Cloud");
                player.Await(T("TipAddElement"));
                player.Look("TipInTheMiddle");
                AwaitTipAtPanel(player);
                player.Look("TipAtThePanel");
                FillBoard(player);
                player.Await("#Result");
                player.Look("Prize", 4);
                player.Await("#MainWindow");
                player.Look("Table");
                player.Tap("#LeftTopPanel");
                player.Await("Veledra");

                player.Tap("#NextQuest");
                player.Await("#Window");
                player.Look("Shield", 1.5f);
                AwaitBoard(player, "Quest0_2");
                AwaitTipAtPanel(player);
                Move(player, {5, 4}, {4, 4});
                Place(player, {5, 4});
                Move(player, {5, 4}, {6, 4});
                FillBoard(player);
                AwaitTable(player);

                player.Tap("#NextQuest");
                AwaitBoard(player, "Quest0_3");
                player.Wait(1);
                player.Tap("#Cloud");
                AwaitTipAtPanel(player);
                player.Look("CloudAtThePanel");
                for (const Cell at : {Cell{5, 5}, {5, 3}, {3, 4}, {4, 4}, {6, 4}, {7, 4}, {5, 4}})
                    Place(player, at);
                AwaitTable(player);
                player.Tap("#Leave");
                player.Await("the next chain", [] { return s_UIPreCraft::I && s_UIPreCraft::I->BoardList.size() == 2; });
                player.Look("QuestsWon");
                EXPECT_EQ(s_UIPreCraft::I->ChooseRecept->Name, "Quest1_1");
            }));
        Inspect(login,
                [](Player& player, auto&)
                {
                    EXPECT_EQ(player.NoneInventoryItems.size(), 3u);
                    EXPECT_EQ(player.QuestReciepts["Quest0_3"]->Stars, 3);
                    EXPECT_GT(player.Characters[0]->Experience, 0);
                });
    }

    WALK(CraftQuestRoadTest, Twice)
}
