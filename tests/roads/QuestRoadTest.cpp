// What people say, ask and pay.

#include "client/battle/hits/RTSTarget.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/NotificationController.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/ReportUIController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/achievements/AchiverController.h"
#include "client/quests/map/TaskMapController.h"
#include "client/quests/tree/ProgressTreeUIController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/DaylikType.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/reports/DayReport.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/InfoTexts.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // It adds nothing to WorldRoad, but a class of its own gives these tests a suite of their
        // own, which WALK names at the end.
        class QuestRoadTest : public WorldRoad
        {
        };

        // Reads through PlayerModel on every call, so callers see the quests as they are after the
        // latest update. It needs a loaded player, and is therefore used only inside PlayInWorld.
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
                // Asked anew each time, because the trust changes while the dialog runs and a
                // value taken once would go stale.
                const auto trust = []
                { return PlayerModel::I->QuestProfile()->GetAddQuestPerson(EMob::Maseru)->TrustToPlayer; };
                // Sending an answer by the dialog's name is what begins the dialog. The window
                // comes later, so it has to be awaited.
                ServerController::Game->SendDialogAnswer("MaseruHello", true, EMob::Maseru, std::nullopt);
                player.Await("the dialog", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
                player.Look("Question", 2);
                const int before = trust();
                // A name with # is that of an object in the interface; a string without it, such
                // as those from LocalText further down, is a text on the screen.
                player.Tap("#First");
                player.Look("Answer", 2);
                const int after = trust(); // for what was said, and for the way it shows
                // The lower bound leaves room for both gains: from a trust of 10 the answer must
                // lead to at least 15. From here on the value may not move at all, so closing the
                // dialog must leave the same 15.
                EXPECT_GE(after, before + 5);
                player.Tap("#Next");
                player.Await("the end", [] { return !TaskMapQuestControllerSingle::IsDialogShown(); });
                EXPECT_EQ(trust(), after);
            }));
    }

    // Those that the console starts: one opens the codex, one is a drill that nobody leaves unanswered.
    TEST_P(QuestRoadTest, DialogsForTrialsPlay)
    {
        MakeHero([](Trelvane::Server::Profile& profile) { Calm(profile); });
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                using EView = TaskMapQuestControllerSingle::EViewState;
                TaskMapQuestControllerSingle::CodexTitles() = {ECodex::Codex}; // only a new page opens
                // Starts a dialog by its name and gives its first answer. What follows that answer
                // differs, so each caller checks it for itself.
                const auto begin = [&player](const std::string& name)
                {
                    ServerController::Game->SendDialogAnswer(name, true, EMob::No, std::nullopt);
                    player.Await(name, [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
                    player.Look(name, 2);
                    player.Tap("#First");
                };
                for (const auto* name : {"TestCodex", "TutorArmor"})
                {
                    begin(name);
                    // Dialog and codex page share one window, and IsDialogShown is true for
                    // either. Only the check of State below proves that the page has come.
                    player.Await("a page of the codex", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
                    player.Look("Page", 3);
                    EXPECT_EQ(TaskMapQuestControllerSingle::I->State, EView::Codex) << name;
                    UIPlayController::I->CloseCurrentUI();
                    // The window needs time to go. Otherwise the next dialog's wait could be met
                    // by the page that is still closing.
                    player.Wait(1);
                }
                begin("TestEvent");
                player.Look("Drill", 2);
                // The drill offers no way out but its answers: without a close button, the only
                // step left after the first answer is Next.
                EXPECT_FALSE(player.Sees("#Close"));
                player.Tap("#Next");
                player.Await("its end", [] { return !TaskMapQuestControllerSingle::IsDialogShown(); });
            }));
    }

    // A refugee wants three drones: made harder, taken, paid for and rewarded.
    TEST_P(QuestRoadTest, ADailyQuestIsDone)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                // Thirty drones pay for the quest of three, even when it is made harder, but not
                // for its twin, which asks for 99.
                profile.Player->AddMoney(ECurrency::DronYellow, 30, ECurrencySource::None);
                profile.Player->Bonuses.Add(EBonus::UskorTask, 1);
                profile.Ledger->NextQuest = Times::After(3600); // others would stand above it in the list
                auto& holding = profile.Map->EditHolding();
                const auto quest = MakeRef<Daylik>(ETask::Dron, EDuration::Long);
                quest->Giver = EMob::FractionRefugee;
                quest->Bonus = EBonus::UThermalBattery;
                quest->Tasks = {{.Type = ToNumber(ECurrency::DronYellow), .Count = 3}};
                quest->InitBaseLoot(holding);
                // Copied once the first quest is complete, so the twin shares its giver, bonus and
                // loot and differs only in what is changed below.
                const auto dear = MakeRef<Daylik>(*quest);
                // Quests are looked up by N, so the copy needs a number of its own. With the same
                // one, GetDaylik could not tell the two apart.
                dear->N = quest->N + 1;
                dear->Tasks.front().Count = 99;
                // The assignment replaces whatever quests there were. The cheap one has to stand
                // first, because the play takes its number from the front of the list.
                holding.Dayliks->Dayliks = {quest, dear};
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const int number = Quests().Dayliks.front()->N;
                // The number is kept and the quest looked up each time, so the checks follow every
                // update. Once the quest is done the lookup gives null, and that marks its end.
                const auto quest = [number] { return Quests().GetDaylik(number); };
                player.Look("Guide", 3);
                player.Tap("#Signs");
                player.Look("Lists", 3);
                player.Tap("#Map");
                player.Look("Achievements", 3);
                const auto replace = LocalText::Get("QuestReplace");
                EXPECT_TRUE(player.CanTap(replace));
                ServerController::Game->OnUpdateDayliks(); // the rows may move while his finger is on its way
                // The wait has to stay short: the check is about the moment just after the update
                // and not about a list that has come to rest.
                player.Wait(0.3F);
                EXPECT_FALSE(player.CanTap(replace)) << "it would take his bonus";
                UIPlayController::I->ShowDialog(quest(), true);
                player.Look("Offer", 3);
                player.Tap("#Second");
                // The quest starts without rewards of this kind, so a count above zero shows that
                // the harder version has arrived.
                player.Await("a harder quest", [&] { return quest()->RewardsCount() > 0; });
                player.Look("Harder");
                player.Tap("#Next");
                player.Await("a taken quest", [&] { return quest()->IsTaked(); });
                player.Look("Taken", 3);
                // Counted before he pays, since the box comes with the end of the quest. One more
                // is expected, exactly, so a reward given twice fails too.
                const int boxes = PlayerModel::I->Player->Lootboxes;
                player.Tap(LocalText::Get("QuestPerform"));
                player.Await("its end", [&] { return !quest(); });
                player.Look("Done", 2);
                EXPECT_EQ(PlayerModel::I->Player->Lootboxes, boxes + 1);
            }));
    }

    // A quest is followed, whatever it asks for.
    TEST_P(QuestRoadTest, TheGuideLeadsToTheTarget)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                auto& map = profile.Map->Edit();
                // The two triggers lie on opposite sides of the start, nine units along X and both
                // six along Z: Radiacia at -9 and Storage at +9. The Storage is what the BonusFind
                // quest is led to later.
                for (const auto& [kind, east] : {std::pair(ETerraTrigger::Radiacia, -9), {ETerraTrigger::Storage, 9}})
                {
                    const auto place = map.Players.at(0)->StartPosition + TerraPos(east, 0, 6);
                    const auto trigger = map.Map.GetTerra(place)->CreateTrigger(kind, place);
                    trigger->Stage = ETriggerStage::Danger;
                    trigger->RT = 0;
                }
                AddBuilding(profile, EBuilding::DTurret, 6, 0).HP = 0.5F;
                auto& holding = profile.Map->EditHolding();
                const auto quest = MakeRef<Daylik>(ETask::CaptureTerra, EDuration::Long);
                quest->Giver = EMob::FractionLegat;
                quest->Bonus = EBonus::UThermalBattery;
                // No Type is given, as capturing any one land will do.
                quest->Tasks = {{.Count = 1}};
                quest->InitBaseLoot(holding);
                holding.Dayliks->Dayliks = {quest};
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // The quest is taken by a command and not through its window, because this test is
                // about the way to the target. The Path button is tapped only after the quest
                // counts as taken.
                ServerController::Game->SendDaylikComand(Quests().Dayliks.front(), EDaylikAction::Take);
                player.Await("a taken quest", [] { return Quests().Dayliks.front()->IsTaked(); });
                player.Tap("#Path");
                player.Await("its target", [] { return DaylikTaskInformer::ActiveTaskTarget != nullptr; });
                // The target is a point in the world, so it is turned into a map cell before it is
                // compared. Several lands may border on his own, hence the check accepts any
                // neighbour that can be captured.
                const auto wanted = ClientPositionExt::GetMapPos(DaylikTaskInformer::ActiveTaskTarget->Position());
                const auto neighbours = PlayerModel::I->Terra->Map.GetEnemyTerrasNearPlayer(PlayerModel::Id());
                EXPECT_TRUE(std::ranges::any_of(neighbours, [&](const auto& land)
                                                { return land->GetPosition() == wanted && land->IsCanCapture(); }))
                    << "a land beside his own";
                player.Look("Target", 3);

                using enum ETask;
                // These four kinds need a subject that is named here; the others get theirs from
                // GetTaskType below. For KillMobs it is the kind of the first enemy standing on
                // the field, so there is surely one to be led to.
                const std::map<ETask, int> subjects{{KillMobs, ToNumber(Field().Enemies().front()->Id)},
                                                    {KillBoss, ToNumber(EMob::BugBossRocketman)},
                                                    {Collection, ToNumber(ECollection::T1Ether)},
                                                    {BonusFind, ToNumber(ETerraTrigger::Storage)}};
                // The order matters at its end: Restore comes last, and the steps after the loop
                // walk the hero to the target that it leaves behind.
                for (const auto kind : {Skill, Destroy, Building, BuildingEffect, DefendTerra, DisassembleLand, Hunting,
                                        PowerUp, DestroyTriggers, KillMobs, KillBoss, Collection, BonusFind, Restore})
                {
                    const auto quest = MakeRef<Daylik>(kind, EDuration::Long);
                    const auto subject = subjects.find(kind);
                    quest->Giver = EMob::FractionLegat;
                    quest->Tasks = {{.Type = subject != subjects.end()
                                                 ? subject->second
                                                 : quest->Type().GetTaskType(*quest, PlayerModel::Params),
                                     .Count = 999}};
                    // Cleared before each kind, or the target of the one before would let a kind
                    // pass that finds nothing.
                    DaylikTaskInformer::ActiveTaskTarget = nullptr;
                    // The quest is handed straight to the informer and never enters the player's
                    // list, so no server has a say in it. The path is asked for directly, and the
                    // target must be there as soon as the call returns.
                    DaylikTaskInformer::I->ActiveDaylik = quest;
                    DaylikTaskInformer::I->ShowPathActiveTask();
                    EXPECT_TRUE(DaylikTaskInformer::ActiveTaskTarget) << NameOf(kind);
                }
                // Three units short of the target, near enough for the ring to appear without the
                // hero standing on the thing itself.
                PutHero(player, DaylikTaskInformer::ActiveTaskTarget->Position() + Vector3{0, 0, -3});
                player.Await("the ring around it", [] { return RTSTarget::I->TargetRing->IsActive(); });
                player.Look("Ringed", 1);
                // Towards negative X, the side on which the Radiacia trigger was placed.
                PutHero(player, Home() + Vector3{-7, 0, 3});
                player.Look("Radiation", 2);
                // This turns the running off again, and the path's image has to go grey with it.
                player.Tap("#AutoRunning");
                EXPECT_EQ(DaylikTaskInformer::I->TaskPathImage->Color, Colors::InactiveGray) << "it is off now";
            }));
    }

    TEST_P(QuestRoadTest, WindowsOfProgressAreRead)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                auto& holding = profile.Map->EditHolding();
                holding.Counters.Citizens = holding.Counters.Loyalists = holding.Counters.Officers = 9;
                // A sum of a million carries the first goal past its mark. The play later takes
                // the reward of this same front goal, which it could not do with an unfinished
                // one.
                holding.Goals->Complete(holding.Goals->Goals.front()->Id, 1'000'000);
                profile.Player->CurrenciesNds.DayBonuses = {EBonus::D1ObstacleDestroyer};
                auto errand = MakeRef<Daylik>(ETask::KillMobs, EDuration::Main);
                errand->Giver = EMob::GeneralArgus;
                errand->N = 77;
                errand->Tasks = {{.Type = ToNumber(EMob::BugWarrior), .Count = 40}};
                errand->Bonus = EBonus::UThermalBattery;
                errand->Bonuses = {{EBonus::DaylikXpAlly, 1}, {EBonus::DaylikXpDron, 1}, {EBonus::DaylikXpBuilding, 1}};
                // Appended and not assigned, so the errand joins the quests that the player
                // already has.
                holding.Dayliks->Dayliks.push_back(errand);
                holding.Dayliks->QuestPersons.push_back({.Id = EMob::Maseru, .NextQuest = Times::After(14'000)});
                auto& map = profile.Map->Edit();
                // The rival is set on the first foreign land beside the player's own, so the map
                // has to have at least one such land.
                const auto beside = map.Map.GetEnemyTerrasNearPlayer(profile.Player->_id).front();
                const auto rival = map.SetBoss(EMob::BossPirat, MapPos(beside->X, beside->Y));
                rival->TargetMain = 60;
                rival->TargetSave = 15;
                auto& hero = *profile.Player->GetCurrentCharacter();
                hero.Level = 5;
                // Three tasks are finished and the last is only begun, so the story's map has both
                // states to show.
                for (const auto task : {ETask::T3HealBox, ETask::T4Mobs, ETask::T5Craft, ETask::T7CaptureTerra})
                    hero.QuestProfile->AddTask(
                        task, task == ETask::T7CaptureTerra ? ETaskStatus::Start : ETaskStatus::End, EMob::Capitan, "");
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                auto& play = *UIPlayController::I;
                const auto& holding = *PlayerModel::I->TerraPlayer;
                // The pages are put into the codex before one of them is opened, and there are two
                // of them, so Next has somewhere to go.
                TaskMapQuestControllerSingle::TryAddToCodexInner({ECodex::TutorCraft, ECodex::TutorBoss});
                play.ShowDialog(ECodex::TutorCraft);
                player.Look("Codex", 2);
                player.Tap("#Next");
                player.Look("CodexPage", 2);
                play.CloseCurrentUI();

                play.OpenTaskMap(MapStatus::FullMap);
                player.Look("TaskMap", 3);
                player.Tap("#Tasks");
                player.Look("Achievements", 3);
                // The title's text is read from the widget itself, so the tap works in whatever
                // language is shown. A second tap on the same title closes its section before the
                // next is opened; only the goals stay open until the window is closed.
                player.Tap(AchiverController::I->MissionTitle->Title->Content);
                player.Look("Mission", 2);
                // The slash leads from the reward to the icon inside it.
                player.Tap("#Reward(Clone)/Icon");
                // The profile was given one bonus for the day, so an empty list means that it has
                // been handed out.
                player.Await("the gift of the day",
                             [] { return PlayerModel::I->Player->CurrenciesNds.DayBonuses.empty(); });
                player.Tap(AchiverController::I->MissionTitle->Title->Content);
                player.Tap(AchiverController::I->TargetTitle->Title->Content);
                player.Look("Targets", 2);
                player.Tap(AchiverController::I->TargetTitle->Title->Content);
                player.Tap(AchiverController::I->GoalsTitle->Title->Content);
                player.Look("Goals", 2);
                const auto goal = holding.Goals->Goals.front();
                ServerController::Game->SendTakeGoal(*goal);
                // The goal is found again by its Id, so the state is read from the current list
                // and not from the object that was sent.
                player.Await("the reward", [&] { return holding.Goals->Get(goal->Id)->State == EDaylikState::Taked; });
                play.CloseCurrentUI();

                play.ShowShopWithCategory(ESubScreen::ShopScienceTree);
                player.Look("Tree", 2);
                player.Tap("#Take");
                // The test does not choose which step the button takes. Either of the two nodes
                // reaching Complete1 is enough.
                player.Await("a step",
                             [&]
                             {
                                 return holding.ProgressTree->Tree[1].State == EProgressState::Complete1 ||
                                        holding.ProgressTree->Tree[3].State == EProgressState::Complete1;
                             });
                player.Look("TreeStep", 2);
                UIObjects::ProgressTree()->Hide();
                player.Wait(1);

                DayReport report(nullptr, *PlayerModel::I->TerraPlayer, *PlayerModel::I->Terra);
                report.Stats.Stats = {120, 3, 7, 0, 5, 2, 9, 1, 4};
                report.DayliksStata = {{.Id = ETask::KillMobs, .Sum = 9, .Max = 3, .Day = 5}};
                // Both rounds open this stored report and not the local one, so what the first
                // opening changes is still known at the second.
                ReportUIController::Last = report;
                for (const bool isRecord : {true, false}) // it is paid once, however often he opens the report
                {
                    const auto* window = play.ShowReport(*ReportUIController::Last);
                    player.Look(isRecord ? "Report" : "ReportAgain", 3);
                    // On the first opening the button must be there, on the second it must be
                    // gone. The window is read before it is closed.
                    EXPECT_EQ(window->Dayliks.Instances.at(0)->BonusButton->IsActive(), isRecord);
                    play.CloseCurrentUI();
                    player.Wait(1);
                }

                play.ShowInnerUI();
                // The menu exists only once it has been loaded, which is why its instance is
                // awaited before it is used. The two seconds after that let it settle.
                player.Await("the hero's menu", [] { return InnerUIController::I != nullptr; });
                player.Wait(2);
                InnerUIController::I->OnI();
                player.Look("MenuMap", 3);
                player.Tap("#Tap");
                player.Look("MenuTask", 3);
            }));
    }

    TEST_P(QuestRoadTest, NewsAreTold)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                auto& banner = *UIPlayController::I->Notification;
                player.Wait(8); // what the game itself has to tell
                InfoMessage message;
                message.From = EMob::GeneralArgus;
                message.Message = TextLocalExt::LoadInfo(ECodex::TutorBoss).Description;
                banner.Show(message);
                player.Look("Message", 3);
                banner.Show(ECodex::TutorBoss);
                player.Look("Codex", 3);
                // The banner's background is pressed by its place on the screen and not by a name.
                // The press must lead to the page that the banner announced.
                player.Press(MiddleOf(*banner.FonButton));
                player.Look("CodexPage", 3);
                EXPECT_TRUE(TaskMapQuestControllerSingle::IsDialogShown());
                UIPlayController::I->CloseCurrentUI();
                player.Wait(1);
                UIObjects::NotificationPerson()->ShowNotification(ETutorialExpress::Capsule, false, EMob::Capitan);
                player.Look("Person", 3);
                const auto& captain = UIObjects::NotificationPerson();
                ASSERT_TRUE(captain->IsActive());
                UIPlayController::I->ShowInnerUI();
                // Both conditions are needed: an instance alone does not mean that the menu is
                // showing.
                player.Await("the hero's menu",
                             [] { return InnerUIController::I && InnerUIController::I->IsActive(); });
                player.Look("BehindTheMenu", 3);
                // The captain is hidden behind the menu but not dismissed. Going back to the
                // world's screen must bring him up again without another call to show him.
                EXPECT_FALSE(captain->IsActive());
                UIController::I->SwitchScreen(EScreen::OuterUI, true, ESubScreen::None, true);
                player.Await("his words again", [&] { return captain->IsActive(); });
            }));
    }

    WALK(QuestRoadTest, Twice)
}
