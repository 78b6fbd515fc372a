// Where quests lead to, windows that open seldom, and locks that a puzzle opens.

#include "client/base/landing/FloatButtonController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/Base.h"
#include "client/craft/session/CraftController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/ProgressTreeBonusOpenController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/achievements/AchiverController.h"
#include "client/quests/achievements/AchiverTargetsController.h"
#include "client/quests/map/TaskMapController.h"
#include "client/terrain/props/SimpleBunkerDoorController.h"
#include "client/terrain/triggers/TerraStorage.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/craft/BaseReciept.h"
#include "common/craft/Position.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/quests/reports/DayReport.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraTrigger.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Scenes.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;
    using namespace Common;

    namespace
    {
        class QuestWaysRoadTest : public WorldRoad
        {
        };

        void GiveQuest(Trelvane::Server::Profile& profile, ETask kind, int subject, int count)
        {
            profile.Ledger->NextQuest = Times::After(3600);
            auto& holding = profile.Map->EditHolding();
            const auto quest = MakeRef<Daylik>(kind, EDuration::Long);
            quest->Giver = EMob::FractionLegat;
            quest->Rewards.emplace();
            quest->Tasks = {{.Type = subject, .Count = count}};
            quest->InitBaseLoot(holding);
            holding.Dayliks->Dayliks = {quest};
        }

        // An easy one, by an element on each free place.
        void SolvePuzzle(ScriptedPlayer& player)
        {
            player.Await("the puzzle",
                         []
                         {
                             return CraftController::I && !Interface::IsLocked() &&
                                    CraftController::I->CurrentGameStatus == GameStatus::InProgress;
                         });
            player.Look("Puzzle", 2);
            auto& board = *CraftController::I;
            for (const auto at : Client::Board::AllPlaces())
                if (board.CanPlace(at))
                {
                    player.Hold(board.WorldOf(at), 0.1F);
                    player.Await("the element", [&] { return board.ElementAt(at) != nullptr; });
                    player.Wait(1);
                }
            player.Await("#Leave");
            player.Look("Solved", 2);
            player.Tap("#Leave");
        }
    }

    TEST_P(QuestWaysRoadTest, GhostsShowWhereToBuild)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                for (const auto drones : PlayerDrons::DronTypes)
                    profile.Player->AddMoney(drones, 200, ECurrencySource::None);
                GiveQuest(profile, ETask::Building, ToNumber(EBuilding::DTurret), 2);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                player.Tap("#Path");
                player.Await("a place to build", [] { return DaylikTaskInformer::ActiveTaskTarget != nullptr; });
                PutHero(player, DaylikTaskInformer::ActiveTaskTarget->Position() + Vector3{0, 0, -4});
                player.Look("Ghosts", 3);
                const auto quest = [] { return PlayerModel::I->TerraPlayer->Dayliks->Dayliks.front(); };
                for (int built = 1; built <= 2; ++built)
                {
                    for (auto* button : Scenes::FindComponents<FloatButtonController>())
                        if (button->IsActive() && button->Text->Content == "1")
                        {
                            player.Press(button->GetTransform().Position().XY());
                            break;
                        }
                    player.AwaitServer([&] { return quest()->FirstTask().Current == built; });
                    player.Wait(2);
                }
                player.Look("Built", 3);
                EXPECT_EQ(quest()->State, EDaylikState::Completed);
            }));
    }

    TEST_P(QuestWaysRoadTest, SeldomWindowsPay)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                Calm(profile);
                auto& map = profile.Map->Edit();
                const auto boss = map.SetBoss(EMob::BossPirat, MapPos(Field(map).X, Field(map).Y + 1));
                boss->Knowing = EBossKnowing::Know;
                boss->Target = EMainTargetGroup::Explore;
                boss->TargetExplore = 13;
                boss->TimeToAction = 300;
                boss->CurTimeToAction = 200;
                boss->SetPodkupCollection();
                profile.Player->Collections.AddCollection(boss->Podkup, 20, true);
                profile.Player->GetCurrentCharacter()->Level = 5;
                profile.Ledger->Offers = {"BossPirat-Explore-Attack-1"};
                auto& holding = profile.Map->EditHolding();
                holding.Counters.Citizens = holding.Counters.Loyalists = holding.Counters.Officers = 9;
                holding.Records = MakeRef<ReportStats>();
                holding.Records->Stats = {90, 2, 7, 0, 5, 2, 9, 1, 4};
                auto& place = holding.ProgressTree->Tree[1];
                place.State = EProgressState::Complete4;
                place.SpecNode = EBonus::SelectCollection;
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                auto& play = *UIPlayController::I;
                ServerController::Game->SendDialogAnswer("BossPirat-Explore-Attack-1", true, EMob::BossPirat,
                                                         std::nullopt);
                player.Await("the champion", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
                player.Look("Champion", 3);
                play.CloseCurrentUI();
                player.Wait(1);

                const int gold = PlayerModel::I->GetMoney(ECurrency::Gold);
                DayReport report(nullptr, *PlayerModel::I->TerraPlayer, *PlayerModel::I->Terra);
                report.Stats.Stats = {120, 3, 7, 0, 5, 2, 9, 1, 4};
                play.ShowReport(report);
                player.Look("Records", 3);
                player.Tap("#Gold");
                player.AwaitServer([&] { return PlayerModel::I->GetMoney(ECurrency::Gold) >= gold + 200; });
                play.CloseCurrentUI();
                player.Wait(1);

                play.OpenTaskMap(MapStatus::Achiver);
                player.Wait(2);
                player.Tap(AchiverController::I->TargetTitle->Title->Content);
                player.Wait(1);
                const auto& portraits = AchiverController::I->Targets->Portrets.Instances;
                ASSERT_GE(portraits.size(), 2U);
                player.Press(portraits.back()->GetTransform().Position().XY());
                player.Look("Bribe", 2);
                player.Tap("#Do");
                player.AwaitServer([] { return PlayerModel::I->Terra->GetBoss(EMob::BossPirat)->TargetExplore < 13; });
                player.Look("Bribed", 2);
                play.CloseCurrentUI();
                player.Wait(1);

                play.ShowShopWithCategory(ESubScreen::ShopScienceTree);
                player.Wait(2);
                player.Tap("#Take");
                player.Await("the choice", [] { return ProgressTreeBonusOpenController::I != nullptr; });
                player.Look("Choice", 4);
                player.Tap("#First");
                player.AwaitServer(
                    [] { return PlayerModel::I->TerraPlayer->ProgressTree->SelectedCollections.size() == 1; });
            }));
    }

    TEST_P(QuestWaysRoadTest, LocksAskForAPuzzle)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                Calm(profile);
                profile.Ledger->NextQuest = Times::After(3600);
                auto& map = profile.Map->Edit();
                map.Map.GetTerra(Field(map))->SetId("2L-0-13L-4P_Bunker");
                for (const auto& column : map.Map.Maps)
                    for (const auto& cell : column)
                        if (cell)
                            cell->TV = 0;
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                PutHero(player, FieldCentre());
                const Link door = Scenes::FindComponent<SimpleBunkerDoorController>(false);
                ASSERT_TRUE(door);
                PutHero(player, door->GetTransform().Position() - Vector3::Forward * 3);
                player.Look("Door", 2);
                door->OnClick(); // as a tap does
                player.Look("Lock", 3);
                std::erase_if(Base::I->PuzzleList, [](const auto& puzzle) { return puzzle->Name != "Puzzle_007"; });
                player.Tap("#First");
                SolvePuzzle(player);
                player.Await("the open door", [&] { return door && door->Open; });
                player.Look("Open", 4);
            }));
    }

    WALK(QuestWaysRoadTest, Twice)
}
