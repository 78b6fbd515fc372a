// The story that a newcomer is led through. He does what the game asks him for.

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/chests/BoxController.h"
#include "client/base/grid/GridCell.h"
#include "client/base/windows/BuildButtonsController.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/map/KillAll.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/rewards/LootBoxController.h"
#include "client/lobby/rewards/LootBoxesUIController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/ChapterController.h"
#include "client/tutorial/chapters/T3DefenceController.h"
#include "client/tutorial/help/CameraHelperController.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/tutorial/skip/TutorialSkipController.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/player/Player.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/Location.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/interface/Interface.h"
#include "platform/navigation/Navigation.h"
#include "platform/scenes/Scenes.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"
#include "server/maps/Maps.h"

namespace Trelvane::Roads
{
    using namespace Client;
    using T = ETutorialStep;

    namespace
    {
        ETutorialStep Step()
        {
            return PlayerModel::TutorialStep();
        }

        template <class T>
        T* Shown()
        {
            for (auto* component : Scenes::FindComponents<T>())
                if (component->IsActive())
                    return component;
            return nullptr;
        }

        Vector2 PixelOf(const Component& widget)
        {
            const auto* area = widget.GetObject().GetComponent<Rectangle>();
            if (!area)
                return widget.GetTransform().Position().XY();
            const auto corners = area->Corners();
            return (corners[0] + corners[2]) / 2;
        }

        // One tap, wheel or drag, where a hint asks for it.
        bool FollowHint(ScriptedPlayer& player)
        {
            constexpr float reading = 0.7F;

            const auto middle = Interface::Current().Size() / 2;
            if (const auto* ring = Shown<CircleHelperController>())
                player.Press(PixelOf(*ring->Circle));
            else if (const auto* bubble = Shown<CommonHelperController>())
                player.Press(PixelOf(*bubble->FonButton));
            else if (Shown<CameraHelperController>())
            {
                player.TurnWheel(2);
                player.Drag(middle, {200, 0});
            }
            else if (TaskMapQuestControllerSingle::IsDialogShown())
            {
                const auto& panel = *TaskMapQuestControllerSingle::I;
                const auto& answer =
                    panel.LeftDialogButton->IsActive() ? panel.LeftDialogButton : panel.NextDialogButton;
                if (!answer->IsActive())
                    return false;
                player.Press(PixelOf(*answer));
            }
            else if (const auto* box = Shown<LootboxUIController>())
                player.Press(PixelOf(*box->CloseButton));
            else if (auto* boxes = Shown<LootBoxesUIController>())
            {
                const auto& tiles = boxes->Pool.Instances;
                if (tiles.empty() || !tiles[0]->IsActive())
                    boxes->Hide();
                else
                    player.Press(PixelOf(*tiles[0]->OpenButton));
            }
            else if (const auto* place = Shown<BuildButtonsController>())
            {
                player.Press(PixelOf(*place->OkBtn));
                player.Wait(2);
                if (place->IsActive()) // it can't stand there
                    player.Press(PixelOf(*place->CancelBtn));
            }
            else if (const auto* map = Shown<TaskMapControllerBig>())
                player.Press(map->CloseButton->GetTransform().Position().XY());
            else
                return false;
            player.Wait(reading);
            return true;
        }

        // Between the hints he does as he thinks.
        void PlayUntil(ScriptedPlayer& player, const std::string& goal, const std::function<bool()>& isReached,
                       const std::function<void()>& act = nullptr)
        {
            constexpr int patience = 300;

            for (int turn = 0; !isReached(); ++turn)
            {
                if (turn == patience)
                {
                    player.Look("Stuck", 0);
                    throw std::runtime_error(fmt::format("no {0}; the step is {1}", goal, NameOf(Step())));
                }
                if (FollowHint(player))
                    continue;
                if (act)
                    act();
                player.Wait(0.5F);
            }
        }

        bool HasQuest(ETask id)
        {
            return PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(id) != nullptr;
        }

        // Other roads are about the battle for a land and its flag.
        void TakeTerra(ScriptedPlayer& player, const MapPos& cell)
        {
            ServerController::Game->SendCaptureTerra(PlayerModel::Id(), cell);
            PlayUntil(player, "land", [&] { return ServerComponentsExt::GetTerra(cell)->Data->ITC; });
        }

        // To where the guide points, by one tap.
        void FollowGuide()
        {
            constexpr float reach = 7;

            if (const auto* target = DaylikTaskInformer::ActiveTaskTarget.Get())
                if (const auto place = Navigation::Nearest(target->Position(), reach))
                    PlayerLinks::PlayerOriginal->SetMovementTarget(*place, EMoveState::ToClick);
        }

        // It comes by the server's clock, some seconds after the last word.
        void AwaitMap(ScriptedPlayer& player, ELocation next)
        {
            PlayUntil(player, "end of the talk", [] { return !TaskMapQuestControllerSingle::IsDialogShown(); });
            player.AwaitServer([next] { return PlayerModel::Location().Id == next; });
        }

        void OpenChest()
        {
            constexpr float near = 1.9F;

            const auto* chest = DaylikTaskInformer::ActiveTaskTarget.Get();
            if (chest && PlayerLinks::IsNear(chest->Position(), near))
                chest->GetComponent<BoxController>()->OnClick();
            else
                FollowGuide();
        }

        class TutorialRoadTest : public WorldRoad
        {
        protected:
            void BeginIn(ELocation chapter)
            {
                MakeHero(
                    [chapter](Trelvane::Server::Profile& profile)
                    {
                        auto& player = *profile.Player;
                        player.CurrentTerra.clear();
                        ASSERT_FALSE(MakeMap(profile, chapter, ETask::None));
                        player.Tutorial.TutorialStep = LocationTypeData::Type(chapter)->TutorialStep;
                    });
            }
        };
    }

    TEST_P(TutorialRoadTest, TheFirstLanding)
    {
        BeginIn(ELocation::T1Landing);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                player.ExpectError("force enable Armor");
                HeroUnit().IsImmortal = true;
                player.Await("the offer to skip", [] { return Shown<TutorialSkipController>(); });
                player.Look("Offer", 1.5F);
                player.Press(PixelOf(*Shown<TutorialSkipController>()->Close->Button));
                player.Wait(6);
                player.Look("Landed");
                PlayUntil(
                    player, "help for the captain", [] { return Step() >= T::T03CameraEnd; }, &FollowGuide);
                player.Look("Captain", 2);
                SetAutopilot(true);
                PlayUntil(player, "end of the bugs", [] { return Step() >= T::T05Chests; });
                SetAutopilot(false);
                player.Look("Chests", 2);
                PlayUntil(
                    player, "craft", [] { return Step() >= T::T06CraftSwordBegin; }, &OpenChest);
                player.Look("Craft", 2);
                PlayUntil(player, "sword", [] { return Step() >= T::T07CaptureTerraBegin; });
                player.Look("Sword", 4);
                player.Wait(10);
                player.Look("Board");
                UIController::I->SwitchScreen(EScreen::OuterUI, true, ESubScreen::None,
                                              true); // other roads are about it
                player.Await("the world", [] { return UIController::IsInGame(); });
                TakeTerra(player, MapPos(0, 1));
                PlayUntil(player, "end of the mission's hint", [] { return Step() >= T::T07CaptureTerraFinal; });
                player.Wait(10);
                player.Look("Boss");
                SetAutopilot(true);
                PlayUntil(player, "end of the boss", [] { return Step() >= T::T07CaptureTerraEnd; });
                AwaitMap(player, ELocation::T2Allies);
            }));
    }

    TEST_P(TutorialRoadTest, TheAllies)
    {
        BeginIn(ELocation::T2Allies);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                player.ExpectError("not enough");
                player.ExpectError("force enable Armor");
                HeroUnit().IsImmortal = true;
                player.Look("Landed", 4);
                PlayUntil(
                    player, "way to the camp", [] { return TaskMapQuestControllerSingle::IsDialogShown(); },
                    &FollowGuide);
                player.Look("Chief", 2);
                PlayUntil(player, "end of the talk", [] { return !TaskMapQuestControllerSingle::IsDialogShown(); });
                player.Look("Harvest", 2);
                TakeTerra(player, MapPos(2, 1));
                PlayUntil(player, "harvester", [] { return HasQuest(ETask::T10Loyalists); });
                player.Look("Loyalists", 2);
                while (HasQuest(ETask::T10Loyalists))
                {
                    ChapterController::CompleteTarget(ETask::T10Loyalists); // as each errand's end does
                    player.Wait(0.5F);
                }
                PlayUntil(
                    player, "last meeting", [] { return TaskMapQuestControllerSingle::IsDialogShown(); }, &FollowGuide);
                player.Look("Meeting", 2);
                AwaitMap(player, ELocation::T3Defence);
            }));
    }

    TEST_P(TutorialRoadTest, TheDefence)
    {
        BeginIn(ELocation::T3Defence);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                player.ExpectError("not enough");
                player.ExpectError("force enable Armor");
                HeroUnit().IsImmortal = true;
                player.Look("Landed", 4);
                PlayUntil(player, "harvester",
                          [] { return !PlayerModel::I->GetBuildings(EBuilding::TacticHarvester).empty(); });
                player.Look("Harvester", 2);
                TakeTerra(player, MapPos(1, 0));
                player.Look("Radar", 3);
                PlayUntil(player, "talk", [] { return Step() >= T::T11RadarCaptured; });
                T3DefenceController::I->Radar->RepairByGold(*PlayerModel::I->Player);
                PlayUntil(player, "repaired radar", [] { return Step() >= T::T11RadarEnd; });
                player.Look("Repaired", 2);
                for (const auto mission : {ETask::T12Defence, ETask::T13Energy})
                {
                    PlayUntil(player, NameOf(mission), [&] { return HasQuest(mission); });
                    player.Look(NameOf(mission), 4);
                    for (int i = 0; i < 10; ++i)
                        ChapterController::CompleteTarget(mission); // as each building does
                }
                PlayUntil(player, "last attack", [] { return Step() >= T::T13EnergyFinal; });
                player.Look("Mage", 3);
                KillAll(false);
                PlayUntil(player, "last scene", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
                AwaitMap(player, ELocation::T4Boss);
            }));
    }

    TEST_P(TutorialRoadTest, TheBoss)
    {
        BeginIn(ELocation::T4Boss);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                player.ExpectError("not enough");
                player.ExpectError("force enable Armor");
                HeroUnit().IsImmortal = true;
                player.Look("Landed", 4);
                PutHero(player, {60, 0, -120});
                player.Look("Refugees", 3);
                PlayUntil(player, "refugees", [] { return HasQuest(ETask::T15Outpost); });
                player.Look("Outpost", 3);
                for (int i = 0; i < 5; ++i)
                {
                    ChapterController::CompleteTarget(ETask::T15Outpost); // as each ally does
                    player.Wait(0.5F);
                }
                PlayUntil(player, "way to the boss", [] { return HasQuest(ETask::T16Boss); });
                PutHero(player, {60, 0, -79});
                player.Look("Gate", 3);
                auto& castle = *ServerComponentsExt::GetTerra(MapPos(2, 2));
                auto* boss =
                    castle.SpawnPoint()->InstantiateMob(castle.GetTransform().Position(), EMob::BossCyborg, -1);
                boss->Person->Death(&HeroUnit(), false);
                player.AwaitServer([] { return !PlayerModel::IsTutorial(); });
            }));
    }

    // From his first hero on.
    TEST_P(TutorialRoadTest, WhoSkipsItAll)
    {
        Server.Newcomers = "story";
        ASSERT_TRUE(Roads::RoadTest::Play(
            [](ScriptedPlayer& player)
            {
                player.ExpectError("force enable Armor");
                player.Await("the profile", [] { return PlayerModel::IsPlayer; });
                PlayerModel::I->CreateCharacter("Veledra", HeroTypeData::Heroes().front().Hero, EHeroClass::Warrior,
                                                {});
                player.AwaitServer([] { return !PlayerModel::I->Player->Characters.empty(); });
            }));
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                player.ExpectError("force enable Armor");
                EXPECT_TRUE(GlobalMapGenerator2::Model->IsChapter());
                player.Await("the offer to skip", [] { return Shown<TutorialSkipController>(); });
                player.Tap("#Leave/Go");
                player.Look("Sure");
                player.Tap("#Sure/Yes");
                player.Await("#StartButton");
                player.Look("Lobby", 3);
                EXPECT_FALSE(PlayerModel::IsTutorial());
                player.Tap("#StartButton");
                EnterWorld(player);
                player.Look("Land", 2);
                EXPECT_FALSE(GlobalMapGenerator2::Model->IsChapter());
            }));
    }

    WALK(TutorialRoadTest, Once)
}
