// Where quests lead to, windows that open seldom, and locks that a puzzle opens.

#include "client/base/citizens/SimulyantProfile.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/Base.h"
#include "client/craft/session/CraftController.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/ProgressTreeBonusOpenController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/achievements/AchiverController.h"
#include "client/quests/achievements/AchiverTargetsController.h"
#include "client/quests/map/TaskTarget.h"
#include "client/quests/tree/ProgressTreeUIController.h"
#include "client/terrain/props/SimpleBunkerDoorController.h"
#include "client/terrain/triggers/TerraStorage.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/InfoImagesControllerGold.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/craft/BaseReciept.h"
#include "common/craft/Position.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/reports/DayReport.h"
#include "common/quests/tasks/Task.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraTrigger.h"
#include "common/texts/TextResource.h"
#include "platform/device/Screen.h"
#include "platform/interface/Interface.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "platform/scenes/Scenes.h"
#include "platform/world/Camera.h"
#include "platform/world/MeshRenderer.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // It only gives these tests a suite of their own; what they share stands in the functions
        // below.
        class QuestWaysRoadTest : public WorldRoad
        {
        };

        // Leaves the player with this one quest and puts off the next by an hour, so the front of
        // the list is always the one meant. Earlier quests are dropped, so changes to the quest
        // have to follow this call. With Rewards in place the quest is followed and counted
        // without being accepted; a test that wants it accepted takes them away again.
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

        void LookFromElsewhere(ScriptedPlayer& player)
        {
            constexpr float turn = 45;

            // Turns on from the present angle, so calls add up: 0, 45, 90 and so on. The second of
            // waiting lets the view come to rest before anything is judged by it.
            CameraSystem::I->RotateImmidiate(CameraSystem::I->CamRoot->Angles().Y + turn);
            player.Wait(1);
        }

        // Other things may lie over it, or it is out of sight.
        void TapFloating(ScriptedPlayer& player, const std::string& name)
        {
            // Eight turns of 45 degrees make a full circle. A widget that can be tapped at once
            // costs no turn, and after a full circle the tap is tried all the same, so that a
            // widget out of reach shows itself there.
            for (int turn = 0; turn < 8 && !player.CanTap(name); ++turn)
                LookFromElsewhere(player);
            player.Tap(name);
        }

        void TapFloating(ScriptedPlayer& player, Component& widget)
        {
            // The widget is given a name so that the search by name above serves for it, too. It
            // keeps that name afterwards.
            widget.GetObject().Name = "Floating";
            TapFloating(player, "#Floating");
        }

        bool IsForging()
        {
            // The order matters: the controller does not exist before the forge is loaded, so it
            // is tested first. A locked interface takes no touches, so the forge counts as ready
            // only when the lock is gone and the game is in progress.
            return CraftController::I && !Interface::IsLocked() &&
                   CraftController::I->CurrentGameStatus == GameStatus::InProgress;
        }

        // An easy one, by an element on each free place.
        void SolvePuzzle(ScriptedPlayer& player)
        {
            // Works only for a puzzle that is solved by filling each free place, in whatever
            // order. Callers see to that by cutting the list of puzzles down to one before they
            // come here.
            player.Await("the puzzle", &IsForging);
            player.Look("Puzzle", 2);
            auto& board = *CraftController::I;
            for (const auto at : Client::Board::AllPlaces())
                if (board.CanPlace(at))
                {
                    player.Hold(board.WorldOf(at), 0.1F);
                    // The element has to lie on the board before the next place is tried.
                    // Otherwise the answer of CanPlace would be about an older board.
                    player.Await("the element", [&] { return board.ElementAt(at) != nullptr; });
                    player.Wait(1);
                }
            // The button to leave comes with the solution, so waiting for it is also the check
            // that the puzzle is solved.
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
                AddDrones(profile);
                GiveQuest(profile, ETask::Building, ToNumber(EBuilding::DTurret), 2);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                player.Tap("#Path");
                player.Await("a place to build", [] { return DaylikTaskInformer::ActiveTaskTarget != nullptr; });
                // Four units short of the place, so that he does not stand where the building is
                // to go.
                PutHero(player, DaylikTaskInformer::ActiveTaskTarget->Position() + Vector3{0, 0, -4});
                player.Look("Ghosts", 3);
                // The front quest is read anew at every call, so the count below is the one from
                // the latest update.
                const auto quest = [] { return PlayerModel::I->TerraPlayer->Dayliks->Dayliks.front(); };
                // Each round waits until the server has counted its building: Current is 1 after
                // the first tap and 2 after the second. Only then is the next ghost tapped, so no
                // tap is spent on a place already used.
                for (int built = 1; built <= 2; ++built)
                {
                    TapFloating(player, "#FloatButton(Clone)");
                    player.AwaitServer([&] { return quest()->FirstTask().Current == built; });
                    player.Wait(2);
                }
                player.Look("Built", 3);
                // Completed is not yet paid: the quest stays in the list until he hands it in, and
                // only then does the list become empty.
                EXPECT_EQ(quest()->State, EDaylikState::Completed);
                UIPlayController::I->ShowDialog(quest(), false);
                player.Look("Done", 3);
                player.Tap(std::string(TextResource::Выполнить));
                player.AwaitServer([] { return PlayerModel::I->TerraPlayer->Dayliks->Dayliks.empty(); });
                player.Look("Thanks", 1);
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
                // The bribe's collection has to be chosen before the next step reads it from
                // Podkup, as the player is given twenty of just that collection.
                boss->SetPodkupCollection();
                profile.Player->Collections.AddCollection(boss->Podkup, 20, true);
                profile.Player->GetCurrentCharacter()->Level = 5;
                // The same name is sent as a dialog later; here it is put among the offers
                // beforehand.
                profile.Ledger->Offers = {"BossPirat-Explore-Attack-1"};
                GiveQuest(profile, ETask::KillMobs, 300, 1);
                auto& holding = profile.Map->EditHolding();
                auto& quest = *holding.Dayliks->Dayliks.front();
                // The quest is turned into a main one that is already done: Current equals the
                // Count of 1, and the state agrees. The play can therefore send Complete at once.
                quest.Duration = EDuration::Main;
                quest.Giver = EMob::GeneralArgus;
                quest.FirstTask().Current = 1;
                quest.State = EDaylikState::Completed;
                holding.Counters.Citizens = holding.Counters.Loyalists = holding.Counters.Officers = 9;
                holding.Records = MakeRef<ReportStats>();
                // The report shown later has 120 against 90 and 3 against 2 in the first two
                // places and equals these numbers in all the others. So two records are beaten,
                // and at least 200 gold is awaited for them.
                holding.Records->Stats = {90, 2, 7, 0, 5, 2, 9, 1, 4};
                auto& place = holding.ProgressTree->Tree[1];
                // With the node at this stage and a SelectCollection bonus on it, the tap on Take
                // leads to the window with the choice.
                place.State = EProgressState::Complete4;
                place.SpecNode = EBonus::SelectCollection;
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                auto& play = *UIPlayController::I;
                const auto& quests = PlayerModel::I->TerraPlayer->Dayliks;
                ServerController::Game->SendDaylikComand(quests->Dayliks.front(), EDaylikAction::Complete);
                // Dialogs share one window, so each has to be gone before the next is awaited, or
                // the old one would be taken for the new.
                player.Await("the commander's thanks", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
                player.Look("Thanks", 3);
                player.Tap(std::string(TextResource::Закрыть));
                player.Await("the end", [] { return !TaskMapQuestControllerSingle::IsDialogShown(); });
                player.Wait(1);

                ServerController::Game->SendDialogAnswer("BossPirat-Explore-Attack-1", true, EMob::BossPirat,
                                                         std::nullopt);
                player.Await("the champion", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
                player.Look("Champion", 3);
                play.CloseCurrentUI();
                player.Wait(1);

                // Noted before the report is opened, so that the comparison covers all that its
                // button pays.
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
                // The last portrait is pressed as that of the champion. The check stops the
                // scenario when there is no second one beside the first.
                ASSERT_GE(portraits.size(), 2U);
                player.Press(portraits.back()->GetTransform().Position().XY());
                player.Look("Bribe", 2);
                player.Tap("#Do");
                // The bribe must lower the 13 that the profile set. By how much does not matter
                // here.
                player.AwaitServer([] { return PlayerModel::I->Terra->GetBoss(EMob::BossPirat)->TargetExplore < 13; });
                player.Look("Bribed", 2);
                play.CloseCurrentUI();
                player.Wait(1);

                play.ShowShopWithCategory(ESubScreen::ShopScienceTree);
                player.Wait(2);
                player.Tap("#Loyalists");
                player.Look("Help", 2);
                // The help lies over the tree and has to be closed before Take can be reached.
                TutorialHelper::CommonHelper()->Close();
                player.Wait(1);
                player.Tap("#Take");
                player.Await("the choice", [] { return ProgressTreeBonusOpenController::I != nullptr; });
                player.Wait(4);
                player.Press(ProgressTreeBonusOpenController::I->GetTransform().Position().XY()); // closed unanswered
                player.Await("its end", [] { return !ProgressTreeBonusOpenController::I; });
                // The tree is closed and opened again because a choice left unanswered must not be
                // lost: it has to come back by itself, without another tap on Take.
                UIObjects::ProgressTree()->Hide();
                player.Wait(1);
                play.ShowShopWithCategory(ESubScreen::ShopScienceTree);
                player.Await("the choice again", [] { return ProgressTreeBonusOpenController::I != nullptr; });
                player.Look("Choice", 4);
                player.Tap("#First");
                // One collection, exactly: the closed window must not have counted as a choice,
                // nor the answer twice.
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
                const auto terra = map.Map.GetTerra(Field(map));
                terra->SetId("2L-0-13L-4P_Bunker");
                terra->SetOwner(&*profile.Player); // else a beast may roam there, and stand in the door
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
                PutHero(player, FieldCentre() + Vector3{0, -5, -6}); // below the porch
                player.Look("Door", 2);
                // The middle of the collider's box and not the object's position, because the ray
                // and the tap have to meet the door's body, and the position may lie at its edge
                // or on the ground.
                const auto middle = door->GetComponent<Collider>()->Box().Center;
                // Tells whether a tap would reach the door: a ray goes from the camera through the
                // point where the door's middle appears, and the first thing left in its way must
                // be the door itself. Things whose renderer is switched off are taken out first;
                // one without any renderer stays and still blocks the view.
                const auto isSeen = [&]
                {
                    std::vector<Hit> hits;
                    Physics::CastAll(CameraSystem::MainCamera->RayThrough(Aim(player, middle)), hits, {});
                    std::erase_if(hits,
                                  [](const auto& hit) // roofs that have made room
                                  {
                                      const auto* look = hit.GetObject().template GetComponent<MeshRenderer>();
                                      return look && !look->IsEnabled();
                                  });
                    return !hits.empty() && &hits.front().GetObject() == &door->GetObject();
                };
                // A full circle at most, as with the floating buttons. The tap follows in any
                // case.
                for (int turn = 0; turn < 8 && !isSeen(); ++turn)
                    LookFromElsewhere(player);
                TapWorld(player, middle);
                player.Await("the door's question", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
                player.Look("Lock", 3);
                // Done before the answer that starts the puzzle, so that this is the only one that
                // can be drawn. SolvePuzzle counts on getting an easy one.
                std::erase_if(Base::I->PuzzleList, [](const auto& puzzle) { return puzzle->Name != "Puzzle_007"; });
                player.Tap("#First");
                SolvePuzzle(player);
                // The link is tested first, as the door is looked at again after the forge has
                // been shown in between.
                player.Await("the open door", [&] { return door && door->Open; });
                player.Look("Open", 4);
            }));
    }

    TEST_P(QuestWaysRoadTest, AStorageIsOpenedByItsPuzzle)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                Calm(profile);
                GiveQuest(profile, ETask::BonusFind, ToNumber(ETerraTrigger::Storage), 1);
                auto& map = profile.Map->Edit();
                // The same spot that the guide's test uses for its Storage: nine units along X and
                // six along Z from the player's start.
                const auto place = map.Players.at(0)->StartPosition + TerraPos(9, 0, 6);
                const auto storage = map.Map.GetTerra(place)->CreateTrigger(ETerraTrigger::Storage, place);
                storage->Stage = ETriggerStage::Danger;
                storage->RT = 0;
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const Link storage = Scenes::FindComponent<TerraStorage>(false);
                ASSERT_TRUE(storage);
                PutHero(player, storage->Position + Vector3{-3, 0, 0});
                player.Look("Storage", 2);
                // Finds the image that belongs to this storage among all the golden ones. Images
                // may be gone, so each is tested before its Trigger is compared, and null is the
                // answer while there is none. That makes it fit both for the wait and for fetching
                // the button.
                const auto badge = [&]
                {
                    const auto& all = UIImages::I->GoldImages;
                    const auto own =
                        std::ranges::find_if(all, [&](const auto& one) { return one && one->Trigger == storage; });
                    return own == all.end() ? nullptr : own->Get();
                };
                player.Await("its badge", badge);
                TapFloating(player, *badge()->Button);
                player.Await("the storage's question", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
                player.Look("StorageLock", 3);
                std::erase_if(Base::I->PuzzleList, [](const auto& puzzle) { return puzzle->Name != "Puzzle_007"; });
                player.Tap("#First");
                SolvePuzzle(player);
                // The profile set the stage to Danger. Off is what the solved puzzle must turn it
                // into.
                player.Await("the open storage", [&] { return storage->Trigger->Stage == ETriggerStage::Off; });
                player.Look("StorageOpen", 2);
                // The quest asked for one storage, so this one completes it. The news comes from
                // the server, apart from the open storage itself.
                player.AwaitServer(
                    []
                    {
                        return PlayerModel::I->TerraPlayer->Dayliks->Dayliks.front()->State == EDaylikState::Completed;
                    });
            }));
    }

    // A tap on a task tells about it, and its button leads back to the land or to the forge.
    TEST_P(QuestWaysRoadTest, TheStoryLeadsToItsTasks)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                Calm(profile);
                profile.Ledger->NextQuest = Times::After(3600);
                auto& story = *profile.Player->GetCurrentCharacter()->QuestProfile;
                story.AddTask(ETask::T4Mobs, ETaskStatus::End, EMob::Capitan, "");
                story.AddTask(ETask::Game, ETaskStatus::Start, EMob::Capitan, "");
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Opens the story's map, presses the wanted task and follows its button. The icon
                // is known by its object's name, which equals the name of the task; if no icon has
                // it, nothing is pressed and the tap on Begin has no task behind it.
                const auto open = [&player](ETask wanted)
                {
                    UIPlayController::I->OpenTaskMap(MapStatus::FullMap);
                    player.Wait(3);
                    for (const auto& task : UIObjects::TaskMap()->TaskIconsList)
                        if (task->Icon->GetObject().Name == NameOf(wanted))
                            player.Press(task->GetTransform().Position().XY());
                    player.Look(NameOf(wanted), 3);
                    player.Tap("#Begin");
                };
                open(ETask::Game);
                EXPECT_GT(UIObjects::TaskMap()->TaskList.front()->X, 0) << "the story begins beyond the map's edge";
                player.Look("OnTheLand", 2);
                EXPECT_TRUE(UIController::IsInGame());
                // The map has to be gone altogether: he is back in the game and no window is left
                // over it.
                EXPECT_FALSE(TaskMapQuestControllerSingle::IsDialogShown());
                open(ETask::Craft); // which is there behind the story
                player.Await("the forge", &IsForging);
                EXPECT_EQ(UIController::I->SubScreen(), ESubScreen::None) << "the land would wake behind a message";
                player.Look("AtTheForge", 2);
            }));
    }

    // Where there is no world's screen that would open and close its windows.
    TEST_P(QuestWaysRoadTest, AQuestIsTakenInTheHeroMenu)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                Calm(profile);
                GiveQuest(profile, ETask::Dron, ToNumber(ECurrency::DronYellow), 900);
                // GiveQuest puts the rewards in place, and such a quest needs no accepting.
                // Without them it is only an offer, as this test wants it.
                profile.Map->EditHolding().Dayliks->Dayliks.front()->Rewards.reset();
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const auto quest = [] { return PlayerModel::I->TerraPlayer->Dayliks->Dayliks.front(); };
                UIPlayController::I->ShowInnerUI();
                // The menu takes the place of the world's screen, and everything up to the end
                // happens in it.
                player.Await("the hero's menu", [] { return InnerUIController::I != nullptr; });
                player.Wait(3);
                player.Tap("#Tasks");
                player.Look("Story", 3);
                player.Tap("#Tasks"); // of the story: the menu behind it takes no touches
                player.Look("Achievements", 3);
                player.Tap("#Talk");
                player.Look("Offer", 3);
                player.Tap(std::string(TextResource::Принять));
                player.AwaitServer([&] { return quest()->IsTaked(); });
                player.Look("Taken", 3);
                ASSERT_TRUE(DaylikTaskInformer::ActiveDaylik) << "he is led to it when he is back";
                // Compared by IsEqual and not by address, since the informer and the player's list
                // may hold different objects for the same quest.
                EXPECT_TRUE(DaylikTaskInformer::ActiveDaylik->IsEqual(*quest()));
                player.Tap("#Close");
                player.Await("the end", [] { return !UIObjects::IsActive<TaskMapControllerBig>(); });
                player.Look("Menu", 2);
                // While the story was open the menu took no touches. Once it is closed, the same
                // button has to answer again.
                EXPECT_TRUE(player.CanTap("#Tasks"));

                player.Tap("#Tasks");
                player.Wait(3);
                const auto size = Screen::Size();
                // The screen is turned to the other orientation, whichever it has: 1280 by 720
                // becomes 800 by 1024, and an upright one becomes 1280 by 720. This must close the
                // story by itself.
                Screen::SetSize(size.Width > size.Height ? ScreenSize{800, 1024} : ScreenSize{1280, 720});
                player.Await("the menu again", // the story's way out would stand beyond the edge
                             [] { return !UIObjects::IsActive<TaskMapControllerBig>(); });
                // The old size is put back, so that what follows runs on the screen it expects.
                Screen::SetSize(size);
            }));
    }

    // Meanwhile he reads its offer: there is nothing to accept any more.
    TEST_P(QuestWaysRoadTest, AQuestRunsOut)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                Calm(profile);
                GiveQuest(profile, ETask::Dron, ToNumber(ECurrency::DronYellow), 900);
            });
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                // The profile is changed while the server is down, so that the server reads the
                // new end when it starts again and the client learns of it by logging in.
                Server.Stop();
                player.Await(LocalText::Get("NoConnection"));
                // The 25 seconds run from this moment. Starting the server, logging in and opening
                // the window all have to fit into them, which the ASSERT below checks.
                Arrange([](Trelvane::Server::Profile& profile)
                        { profile.Map->EditHolding().Dayliks->Dayliks.front()->End = Times::After(25); });
                Server.Start();
                // Shared and captured by value, so the flag lives as long as the handler that
                // writes to it, even if the scenario has ended by then.
                const auto isBack = std::make_shared<bool>(false);
                // Subscribed before the button is tapped, or a quick login could pass unnoticed.
                ServerController::Game->OnLogged.Add(ServerController::I.Get(), [isBack] { *isBack = true; });
                player.Tap(LocalText::Get("ConnectAgain"));
                player.AwaitServer([&] { return *isBack; });
                player.Wait(2);
                ASSERT_FALSE(PlayerModel::I->TerraPlayer->Dayliks->Dayliks.empty()) << "it ran out before he was back";
                // This reference keeps the quest readable after the player's list has dropped it.
                // The wait below still needs its N, and the window still shows it.
                const auto quest = PlayerModel::I->TerraPlayer->Dayliks->Dayliks.front();
                UIPlayController::I->ShowDialog(quest, false); // and he asks the server for nothing
                player.Look("BeforeItsEnd", 2);
                player.AwaitServer([&] { return !PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(quest->N); });
                player.Look("RunOut", 2);
                // With the quest gone the window has to offer a way to close it, and that is all
                // he does with it.
                player.Tap(std::string(TextResource::Закрыть));
                player.Look("AfterItsEnd", 2);
            }));
    }

    // A citizen runs to the hero with them.
    TEST_P(QuestWaysRoadTest, AChampionSendsWord)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                Calm(profile);
                profile.Ledger->NextQuest = Times::After(3600);
                auto& map = profile.Map->Edit();
                // The champion holds the cell next to the field, one step along Y, so there is
                // somebody to bring word of.
                map.SetBoss(EMob::BossCyborg, MapPos(Field(map).X, Field(map).Y + 1))->Target = EMainTargetGroup::Main;
            });
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                Link<SimulyantProfile> citizen;
                // The counter lives in the lambda itself, hence mutable. News is asked for on
                // every twentieth poll only, at 20, 40, 60 and so on, while the citizens are
                // looked through on each. Messages of other kinds are ignored, and asking goes on
                // until one begins with "Boss".
                player.Await("word of the champion",
                             [&, frame = 0]() mutable
                             {
                                 constexpr int pause = 20; // most news is about the camp
                                 if (++frame % pause == 0)
                                     ServerController::Game->SendAddBonus(EServerCommand::SendEventMessages);
                                 for (const auto& one : SimulyantsSystem::I->Simulyants)
                                     if (one && one->EventDialog.starts_with("Boss"))
                                         citizen = one;
                                 return static_cast<bool>(citizen);
                             });
                player.Look("Messenger", 4);
                // The badge is found by the citizen it floats over. He may stand behind something,
                // so the camera is turned until it can be tapped.
                TapFloating(player, *UIImages::I->GetImage(citizen->GetTransform()));
                player.Await("his words", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
                player.Look("Words", 3);
                player.Tap("#First");
                player.Look("Reply", 3);
            }));
    }

    WALK(QuestWaysRoadTest, Twice)
}
