// The story that a newcomer is led through. He does what the game asks him for.

#include <fstream>

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/chests/BoxController.h"
#include "client/base/grid/GridCell.h"
#include "client/base/info/InfoImagesControllerUniversal.h"
#include "client/base/landing/FloatButtonController.h"
#include "client/base/windows/BuildButtonsController.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/craft/rules/Board.h"
#include "client/craft/session/CraftController.h"
#include "client/lobby/rewards/LootBoxController.h"
#include "client/lobby/rewards/LootBoxesUIController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/cards/DaylikController.h"
#include "client/quests/tree/ProgressTreeNodeController.h"
#include "client/quests/tree/ProgressTreeUIController.h"
#include "client/socialmap/ImageInformerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/tutorial/ChapterController.h"
#include "client/tutorial/chapters/T3DefenceController.h"
#include "client/tutorial/help/CameraHelperController.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/tutorial/skip/TutorialSkipController.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/hud/MultyProgressInformerController.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/hud/TerraUIConquestController.h"
#include "client/ui/map/MicroMapController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/interface/Interface.h"
#include "platform/navigation/Navigation.h"
#include "platform/scenes/Scenes.h"
#include "roads/BattleRoad.h"
#include "roads/ForgeRoad.h"
#include "roads/WorldTaps.h"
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

        // Windows come and go by themselves: he taps only what stays.
        bool TryTap(ScriptedPlayer& player, const std::string& widget)
        {
            constexpr float glance = 0.3F;

            if (!player.CanTap(widget))
                return false;
            player.Wait(glance);
            if (!player.CanTap(widget))
                return false;
            try
            {
                player.Tap(widget);
            }
            catch (const std::runtime_error&) // it has gone in this very moment
            {
                return false;
            }
            return true;
        }

        // What floats over the world may lie under a panel.
        bool PressOpenly(ScriptedPlayer& player, const Button& button)
        {
            const auto place = PixelOf(button);
            const auto* touched = Interface::Current().At(place);
            const bool isOpen = touched && touched->GetComponentAbove<Button>() == &button;
            if (isOpen)
                player.Press(place);
            return isOpen;
        }

        bool CloseWindow(ScriptedPlayer& player)
        {
            static constexpr std::array buttons{"#Close", "#CloseWindow", "#CloseGear", "#BarClose"};

            return std::ranges::any_of(buttons, [&](const char* button) { return TryTap(player, button); });
        }

        // One tap, wheel or drag, where a hint asks for it.
        bool FollowHint(ScriptedPlayer& player)
        {
            constexpr float reading = 0.7F, hurt = 0.5F;

            const auto middle = Interface::Current().Size() / 2;
            const bool isHurt = PlayerLinks::PlayerPerson && HeroUnit().GetHealthCoef() < hurt &&
                                !HeroUnit().IsDead() && PlayerModel::I->Player->Bonuses.Count(EBonus::HealBox) > 0;
            if ((isHurt && (TryTap(player, "#Rescue") || TryTap(player, "#Opener"))) ||
                TryTap(player, "#Take")) // a prize
                return true;
            if (const auto* ring = Shown<CircleHelperController>())
                player.Press(PixelOf(*ring->Circle));
            else if (const auto* bubble = Shown<CommonHelperController>();
                     bubble && PressOpenly(player, *bubble->FonButton))
                player.Wait(reading);
            else if (Shown<CameraHelperController>() && !Shown<LootBoxesUIController>() &&
                     !Shown<LootboxUIController>())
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
            else if (const auto* map = Shown<TaskMapControllerBig>(); map && map->CloseButton->IsActive())
                player.Press(map->CloseButton->GetTransform().Position().XY());
            else if (const auto* box = Shown<LootboxUIController>())
                player.Press(PixelOf(*box->CloseButton));
            else if (auto* boxes = Shown<LootBoxesUIController>())
            {
                const auto& tiles = boxes->Pool.Instances;
                if (tiles.empty() || !tiles[0]->IsActive() || !tiles[0]->OpenButton->CanPress())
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
            else
            {
                constexpr int turns = 16; // for he may want to see what he has opened

                static int idle = 0;
                return ++idle % turns == 0 && CloseWindow(player);
            }
            player.Wait(reading);
            return true;
        }

        std::string Whereabouts()
        {
            const auto at = [](const Component& thing)
            {
                const auto place = thing.GetTransform().Position();
                return fmt::format("{0} at {1:.0f}, {2:.0f}, {3:.0f}", thing.GetObject().Name, place.X, place.Y,
                                   place.Z);
            };
            std::string all = NameOf(Step()) + " on " + NameOf(UIController::I->SubScreen());
            if (PlayerLinks::PlayerPerson)
                all += fmt::format("; he is {0}, {1}", at(HeroUnit()), NameOf(PlayerLinks::PlayerOriginal->MoveState));
            all += fmt::format("; {0} keys", PlayerModel::I->Player->Currencies.Keys());
            if (const auto& target = DaylikTaskInformer::ActiveTaskTarget)
                all += "; led to " + at(*target);
            for (const auto& enemy : PersonList::I().Enemies())
                all += "; " + at(*enemy);
            return all;
        }

        // Between the hints he does as he thinks.
        void PlayUntil(ScriptedPlayer& player, const std::string& goal, const std::function<bool()>& isReached,
                       const std::function<void()>& act = nullptr)
        {
            constexpr int patience = 1200; // turns

            for (int turn = 0; !isReached(); ++turn)
            {
                if (turn == patience)
                {
                    player.Look("Stuck", 0);
                    throw std::runtime_error(fmt::format("no {0}; {1}", goal, Whereabouts()));
                }
                if (FollowHint(player))
                    continue;
                if (act)
                    act();
                player.Wait(0.5F);
            }
        }

        // ---- what he can do ----

        bool HasQuest(ETask id)
        {
            return PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(id) != nullptr;
        }

        void GoTo(ScriptedPlayer& player, Vector3 place)
        {
            StepTowards(player, place);
            player.Wait(0.5F);
        }

        // To where the guide points, tap by tap. What lies in the way there is held until a drone takes it.
        void FollowGuide(ScriptedPlayer& player)
        {
            constexpr float arm = 5, holding = 2.5F;

            const auto* target = DaylikTaskInformer::ActiveTaskTarget.Get();
            if (!target)
                return;
            if (target->GetObject().Tag != "Destroy" || !PlayerLinks::IsNear(target->Position(), arm))
                return GoTo(player, target->Position());
            player.Look("Barrier", 0);
            TryTapWorld(player, target->GetObject(), holding);
        }

        // The first tap chooses somebody, the second sends the hero after him until one of them lies.
        void Attack(ScriptedPlayer& player, const Person& enemy)
        {
            constexpr float sight = 14;
            constexpr int standoff = 12; // turns after which he looks for a way round what lies between them

            static int turns = 0;
            const bool isAtIt = PlayerLinks::PlayerOriginal->MoveState == EMoveState::ToDoubleTarget &&
                                PlayerLinks::Detector->MainTarget() == &enemy;
            if (HeroUnit().IsDead() || (isAtIt && ++turns % standoff != 0))
                return;
            const Link<const Object> body = &enemy.GetObject(); // others may be quicker
            const auto place = enemy.Position();
            if (isAtIt || !PlayerLinks::IsNear(place, sight) || !TryTapWorld(player, *body))
                GoTo(player, place);
            else if (body)
                TryTapWorld(player, *body);
        }

        const Person* FindEnemy(TerraDataBehaviour& terra, bool isForBoss)
        {
            const auto& mobs = terra.SpawnPoint()->LivingMobs();
            const auto& others = PersonList::I().Enemies();
            const auto& bosses = PersonList::I().Boss();
            if (const auto* target = PlayerLinks::Detector->MainTarget())
                return target;
            if (!mobs.empty())
                return mobs.front()->Person;
            if (isForBoss && !bosses.empty())
                return bosses.front();
            const auto other =
                std::ranges::find_if(others, [](const auto& unit) { return unit->Id != EMob::Building; });
            return other == others.end() ? nullptr : *other;
        }

        void SeekEnemies(ScriptedPlayer& player, const MapPos& cell, bool isForBoss = false)
        {
            auto& terra = *ServerComponentsExt::GetTerra(cell);
            if (const auto* enemy = FindEnemy(terra, isForBoss))
                Attack(player, *enemy);
            else
                GoTo(player, terra.GetTransform().Position());
        }

        // He fights on while somebody is there, and ends the battle by the crossed swords.
        bool HasPeace(ScriptedPlayer& player)
        {
            if (PlayerLinks::IsBattle && !PlayerLinks::Detector->MainTarget())
                player.Press(PixelOf(*UIPlayController::I->TerraConquest->SwordAnimator));
            if (PlayerLinks::IsBattle)
                SeekEnemies(player, PlayerLinks::PlayerMapPos());
            return !PlayerLinks::IsBattle;
        }

        // An entry of the menu that opens at the lower edge.
        void OpenPage(ScriptedPlayer& player, const std::string& entry)
        {
            if (CloseWindow(player)) // what is open would lie under the menu
                return;
            if (!player.CanTap(entry))
                TryTap(player, "#OpenMenu");
            player.Wait(1);
            TryTap(player, entry);
            player.Wait(1);
        }

        // Beats who holds the land, and buys a flag where one can stand.
        void TakeTerra(ScriptedPlayer& player, const MapPos& cell)
        {
            // One that changes hands is made anew, and is not there for a moment.
            const auto land = [&] { return ServerComponentsExt::GetTerra(cell); };
            const auto isTaken = [&] { return land() && land()->Data->ITC; };
            const auto ghost = [&]
            {
                const Transform* nearest = nullptr;
                if (!land())
                    return nearest;
                for (const auto& place : land()->FlagPositions())
                    if (place && place->Effect &&
                        (!nearest ||
                         PlayerLinks::GetDistance(place->Center) < PlayerLinks::GetDistance(nearest->Position())))
                        nearest = &place->Effect->GetTransform();
                return nearest;
            };
            const auto isFree = [&] { return isTaken() || (land() && !land()->HasEnemies() && ghost()); };
            while (!isTaken())
            {
                PlayUntil(player, "free land", isFree,
                          [&]
                          {
                              if (!land())
                                  return;
                              if (PlayerLinks::PlayerMapPos() == cell || PlayerLinks::Detector->MainTarget())
                                  SeekEnemies(player, cell);
                              else
                                  GoTo(player, land()->GetTransform().Position());
                          });
                if (isTaken())
                    break;
                PlayUntil(
                    player, "way to the flag", [&] { return !ghost() || PlayerLinks::IsNear(ghost()->Position(), 7); },
                    [&] { GoTo(player, ghost()->Position()); });
                if (!ghost())
                    continue; // he was too slow
                if (!player.CanTap("#FlagBuy/Buy") && !TryTapWorld(player, ghost()->GetObject()))
                {
                    if (!FollowHint(player) && ghost())
                        GoTo(player, ghost()->Position());
                    continue;
                }
                player.Look("Flag", 3);
                if (player.CanTap("#FlagBuy/Buy"))
                    player.Tap("#FlagBuy/Buy");
                player.Wait(2);
            }
            player.Look("Taken", 3);
        }

        // Short quests of the settlers: those that are done are handed in on the map of tasks.
        bool HandInErrands(ScriptedPlayer& player) // false when there are none
        {
            const auto& quests = PlayerModel::I->TerraPlayer->Dayliks->Dayliks;
            const auto isDone = [](const auto& quest)
            { return quest->Duration == EDuration::Short && ServerComponentsExt::CanComplete(*quest); };
            if (std::ranges::none_of(quests, isDone))
                return false;
            if (!HasPeace(player) || !player.CanTap("#Map"))
                return true;
            player.Tap("#Map");
            player.Wait(2);
            for (const auto* card : Scenes::FindComponents<DaylikController>())
                if (card->IsActive() && card->Daylik && isDone(card->Daylik) && card->ChangeButton->IsActive())
                {
                    constexpr float edge = 110; // below it the list is cut off
                    for (int pull = 0; pull < 6 && PixelOf(*card->ChangeButton).Y < edge; ++pull)
                    {
                        player.Drag(Interface::Current().Size() / 2, {0, 120});
                        player.Wait(0.5F);
                    }
                    player.Press(PixelOf(*card->ChangeButton));
                    break;
                }
            player.Wait(1);
            return true;
        }

        void AskTheWay(ScriptedPlayer& player)
        {
            if (!PlayerOptions::I().ShowTarget && player.CanTap("#Path"))
                player.Tap("#Path");
        }

        // The guide shows what once stood there; it stands again for the price over it.
        void Build(ScriptedPlayer& player)
        {
            if (!HasPeace(player))
                return;
            AskTheWay(player);
            const auto* ghost = DaylikTaskInformer::ActiveTaskTarget.Get();
            if (!ghost)
                return;
            const auto buttons = UIImages::I->FloatButtons;
            for (const auto& [over, button] : buttons)
                if (button && button->IsActive() && button->Target == ghost && PressOpenly(player, *button->Button))
                    return;
            GoTo(player, ghost->Position());
        }

        // A hint leads to it once. Who has found no room for it looks for another place.
        void LandCapsule(ScriptedPlayer& player, EBuilding kind)
        {
            constexpr int patience = 20;

            static int turns = 0;
            if (++turns % patience != 0 || !HasPeace(player))
                return;
            const auto draw = [] { return static_cast<float>(Chance::Source().Next(-9, 10)); };
            GoTo(player, ServerComponentsExt::GetTerra(PlayerLinks::PlayerMapPos())->GetTransform().Position() +
                             Vector3{draw(), 0, draw()});
            player.Wait(2);
            OpenPage(player, "#Buildings");
            TryTap(player, "#Restore"); // where the menu of buildings is
            player.Wait(1);
            TryTap(player, "#" + NameOf(kind));
            player.Wait(1);
        }

        void MendRadar(ScriptedPlayer& player)
        {
            const auto& radar = T3DefenceController::I->Radar;
            if (!HasPeace(player))
                return;
            if (!PlayerLinks::IsNear(radar->GetTransform().Position(), 8))
                return GoTo(player, radar->GetTransform().Position());
            const auto* signs = UIImages::I->GetFloatImage(*radar);
            if (signs && !signs->Images.empty()) // its price
                player.Press(PixelOf(*signs->Images.front()->Button));
            else
                TryTapWorld(player, radar->GetObject());
            player.Look("Radar", 3); // what he has paid flies up out of sight
        }

        // Whoever is loyal brings one more.
        void GatherAllies(ScriptedPlayer& player)
        {
            if (!HasPeace(player))
                return;
            const auto isGift = [](const ProgressTreeNodeController* view)
            { return view->IsActive() && view->Node.IsAlly() && view->GetButton->CanPress(); };
            if (!Shown<ProgressTreeUIController>())
                OpenPage(player, "#Science");
            const auto places = Scenes::FindComponents<ProgressTreeNodeController>();
            const auto gift = std::ranges::find_if(places, isGift);
            if (gift != places.end())
                player.Press(PixelOf(*(*gift)->GetButton));
            player.Wait(4);
        }

        // It comes by the server's clock, some seconds after the last word.
        void AwaitMap(ScriptedPlayer& player, ELocation next)
        {
            PlayUntil(player, "end of the talk", [] { return !TaskMapQuestControllerSingle::IsDialogShown(); });
            player.AwaitServer([next] { return PlayerModel::Location().Id == next; });
        }

        void OpenChest(ScriptedPlayer& player)
        {
            constexpr float near = 1.9F;

            static int turns = 0;
            const auto* chest = DaylikTaskInformer::ActiveTaskTarget.Get();
            if (chest && ++turns % 8 == 0) // rocks may hide it, or stand in his way: he comes from another side
            {
                const auto draw = [] { return static_cast<float>(Chance::Source().Next(-5, 6)); };
                GoTo(player, chest->Position() + Vector3{draw(), 0, draw()});
            }
            else if (chest && PlayerLinks::IsNear(chest->Position(), near))
                TryTapWorld(player, chest->GetObject());
            else
                FollowGuide(player);
        }

        // ---- the chapters ----

        void MakeFirstHero(ScriptedPlayer& player)
        {
            player.Await("#StartButton");
            player.Wait(2);
            player.Tap("#StartButton");
            player.Await("#ShowNews");
            player.Tap(LocalText::Get("CreateHero"));
            player.Write("#NameField", "Veledra");
            player.Tap(LocalText::Get("CreateDEFAULTHERO"));
            player.Tap(LocalText::Get("Продолжить"));
        }

        struct Forge : ForgeRoad // its hands
        {
            using ForgeRoad::AwaitBoard, ForgeRoad::Cell, ForgeRoad::Move, ForgeRoad::Place;
        };

        // The chain of puzzles with which the forge is taught: nobody leaves before its end.
        void WinFirstPuzzles(ScriptedPlayer& player)
        {
            const auto fill = [&]
            {
                for (const auto at : Client::Board::AllPlaces())
                    if (CraftController::I->CanPlace(at))
                        Forge::Place(player, at);
            };
            const auto goOn = [&]
            {
                PlayUntil(player, "next puzzle", [&] { return player.CanTap("#NextQuest"); });
                player.Tap("#NextQuest");
            };
            const auto hearHelper = [&] // he speaks in the middle first, then from his panel
            {
                player.Await("#GoodCharacterCommentIco");
                player.Wait(0.6F);
            };
            Forge::AwaitBoard(player, "Quest0_1");
            player.Look("Board", 4);
            TryTap(player, "#Cloud"); // it goes to the panel by itself, too
            hearHelper();
            fill();
            goOn();
            Forge::AwaitBoard(player, "Quest0_2");
            hearHelper();
            Forge::Move(player, {5, 4}, {4, 4});
            Forge::Place(player, {5, 4});
            Forge::Move(player, {5, 4}, {6, 4});
            fill();
            goOn();
            Forge::AwaitBoard(player, "Quest0_3");
            player.Wait(1);
            TryTap(player, "#Cloud"); // it goes to the panel by itself, too
            hearHelper();
            for (const auto at : {Forge::Cell{5, 5}, {5, 3}, {3, 4}, {4, 4}, {6, 4}, {7, 4}, {5, 4}})
                Forge::Place(player, at);
            player.Look("Forged", 6);
            PlayUntil(player, "way back into the world", &UIController::IsInGame, [&] { TryTap(player, "#Leave"); });
        }

        void DeclineToSkip(ScriptedPlayer& player)
        {
            player.Await("the offer to skip", [] { return Shown<TutorialSkipController>(); });
            player.Look("Offer", 1.5F);
            player.Press(PixelOf(*Shown<TutorialSkipController>()->Close->Button));
            player.Wait(6);
        }

        void PlayLanding(ScriptedPlayer& player)
        {
            const auto follow = [&] { FollowGuide(player); };
            DeclineToSkip(player);
            player.Look("Landed");
            PlayUntil(
                player, "lesson", [] { return Step() >= T::T03CameraEnd; }, follow);
            player.Look("Captain", 2);
            const auto seek = [&] { SeekEnemies(player, PlayerLinks::PlayerMapPos()); };
            PlayUntil(
                player, "end of the bugs", [] { return Step() >= T::T05Chests; }, seek);
            player.Look("Chests", 2);
            PlayUntil(
                player, "craft", [] { return Step() >= T::T06CraftSwordBegin; }, [&] { OpenChest(player); });
            player.Look("Craft", 2);
            PlayUntil(player, "sword", [] { return Step() >= T::T07CaptureTerraBegin; });
            WinFirstPuzzles(player);
            TakeTerra(player, MapPos(0, 1));
            PlayUntil(player, "end of the mission's hint", [] { return Step() >= T::T07CaptureTerraFinal; });
            player.Wait(10);
            player.Look("Boss");
            PlayUntil(
                player, "end of the boss", [] { return Step() >= T::T07CaptureTerraEnd; }, seek);
            AwaitMap(player, ELocation::T2Allies);
        }

        void PlayAllies(ScriptedPlayer& player)
        {
            const auto follow = [&] { FollowGuide(player); };
            PlayUntil(
                player, "way to the camp", [] { return TaskMapQuestControllerSingle::IsDialogShown(); }, follow);
            player.Look("Chief", 2);
            PlayUntil(player, "end of the talk", [] { return !TaskMapQuestControllerSingle::IsDialogShown(); });
            player.Look("Harvest", 2);
            TakeTerra(player, MapPos(2, 1));
            PlayUntil(
                player, "harvester", [] { return HasQuest(ETask::T10Loyalists); },
                [&] { LandCapsule(player, EBuilding::TacticHarvester); });
            player.Look("Loyalists", 2);
            PlayUntil(
                player, "loyalists", [] { return !HasQuest(ETask::T10Loyalists); },
                [&]
                {
                    if (!HandInErrands(player))
                        SeekEnemies(player, MapPos(1, 2));
                });
            PlayUntil(
                player, "last meeting", [] { return TaskMapQuestControllerSingle::IsDialogShown(); }, follow);
            player.Look("Meeting", 2);
            AwaitMap(player, ELocation::T3Defence);
        }

        void PlayDefence(ScriptedPlayer& player)
        {
            PlayUntil(player, "harvester",
                      [] { return !PlayerModel::I->GetBuildings(EBuilding::TacticHarvester).empty(); });
            player.Look("Harvester", 2);
            TakeTerra(player, MapPos(1, 0));
            player.Look("Radar", 3);
            PlayUntil(player, "talk", [] { return Step() >= T::T11RadarCaptured; });
            PlayUntil(
                player, "repaired radar", [] { return Step() >= T::T11RadarEnd; }, [&] { MendRadar(player); });
            player.Look("Repaired", 2);
            for (const auto mission : {ETask::T12Defence, ETask::T13Energy})
            {
                PlayUntil(player, NameOf(mission), [&] { return HasQuest(mission); });
                player.Look(NameOf(mission), 4);
                PlayUntil(
                    player, "buildings", [&] { return !HasQuest(mission); }, [&] { Build(player); });
            }
            PlayUntil(player, "last attack", [] { return Step() >= T::T13EnergyFinal; });
            player.Look("Mage", 3);
            PlayUntil(
                player, "end of the mage", [] { return Step() >= T::T13EnergyFinalDialog; },
                [&] { SeekEnemies(player, MapPos(1, 0), true); });
            PlayUntil(player, "last scene", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
            player.Look("Scene", 2);
            AwaitMap(player, ELocation::T4Boss);
        }

        void PlayBoss(ScriptedPlayer& player)
        {
            const auto follow = [&] { FollowGuide(player); };
            PlayUntil(
                player, "refugees", [] { return HasQuest(ETask::T15Outpost); }, follow);
            player.Look("Refugees", 3);
            PlayUntil(
                player, "outpost", [] { return !PlayerModel::I->GetBuildings(EBuilding::TacticOutpost).empty(); },
                [&] { LandCapsule(player, EBuilding::TacticOutpost); });
            player.Look("Outpost", 2);
            PlayUntil(
                player, "allies", [] { return HasQuest(ETask::T16Boss); }, [&] { GatherAllies(player); });
            player.Look("Gate", 3);
            PlayUntil(
                player, "end of the boss", [] { return Step() >= T::T16BossEnd; },
                [&]
                {
                    const bool isOpen = Step() >= T::T16BossStoneDestroyed;
                    if (isOpen)
                        AskTheWay(player);
                    const bool isSeen =
                        PlayerLinks::Detector->MainTarget() || (isOpen && !PersonList::I().Boss().empty());
                    if (DaylikTaskInformer::ActiveTaskTarget && !isSeen)
                        FollowGuide(player);
                    else
                        SeekEnemies(player, MapPos(2, 2), true);
                });
            player.Look("Beaten", 1);
            player.AwaitServer([] { return !PlayerModel::IsTutorial(); });
        }

        void LearnAboutLand(ScriptedPlayer& player)
        {
            using enum ETutorialExpress;
            const auto had = [](ETutorialExpress hint)
            { return HasAll(PlayerModel::I->Player->Tutorial.Addition, hint); };
            player.Await("the captain's greeting", [] { return Shown<NotificationPersonController>(); });
            player.Look("Greeting", 2);
            const auto& home = GlobalMapGenerator2::Model->GetCentrPos();
            TakeTerra(player, MapPos(home.X + 1, home.Y));
            EXPECT_TRUE(had(Flag) && had(Capsule));
            PlayUntil(player, "what the land is for", [] { return Shown<CircleHelperController>() != nullptr; });
            player.Look("Plant", 1);
            PlayUntil(player, "plant", [] { return !PlayerModel::I->GetBuildings(EBuilding::TacticPlant).empty(); });
            player.Look("Built", 2);
        }

        // Drones and allies for gold, and everything anew when the capsule falls.
        void PlayTraining(ScriptedPlayer& player)
        {
            const auto& bar = *UIPlayController::I->PlayerBar->MicroMap;
            const auto buy = [&player](const MultyProgressInformerController& goods, const std::function<int()>& count)
            {
                const int before = count(), gold = PlayerModel::I->GetMoney(ECurrency::Gold);
                PlayUntil(player, "its button", [&] { return goods.AddButton->CanPress(); });
                player.Press(PixelOf(*goods.AddButton));
                player.Await("what he has bought", [&] { return count() > before; });
                EXPECT_LT(PlayerModel::I->GetMoney(ECurrency::Gold), gold);
            };
            buy(*bar.DronProgress, [] { return PlayerModel::I->GetMoney(ECurrency::DronYellow); });
            buy(*bar.AllyProgress, [] { return PlayerModel::I->TerraPlayer->Allies.CountAll(); });
            player.Look("Bought");
            PutHero(player, {36, 0, -3});
            player.Look("Burrow"); // with a sign over it
            PutHero(player, {34, 0, -26});
            PlayUntil(player, "attack", [] { return !PersonList::I().Enemies().empty(); });
            player.Look("Attack");
            EXPECT_TRUE(ServerComponentsExt::GetTerra(MapPos(2, 1))->Data->ITC); // with the stores

            const Link<Person> capsule = BuildingExt::GetView(*PlayerModel::I->Landing())->Person;
            CombatLogic2::DirectDamage(*capsule, PersonList::I().Enemies().front(), 1'000'000);
            player.Look("Fallen");
            player.Await("a new beginning", [&] { return !capsule; });
            EnterWorld(player);
            player.Look("Anew", 2);
            EXPECT_EQ(PlayerModel::Location().Id, ELocation::T0Start);
        }

        // What a second gift, quest or ruin would change.
        std::string Holdings()
        {
            auto& model = *PlayerModel::I;
            std::string all = fmt::format("{0} gold, {1} things, {2} ruins, step {3};", model.GetMoney(ECurrency::Gold),
                                          model.Inventory->GetItems().size(),
                                          BuildingList::I().Model->OldBuildings.size(), NameOf(Step()));
            for (const auto& building : model.GetBuildings()->BuildingsList)
                all += " " + NameOf(building->Id);
            for (const auto& quest : model.TerraPlayer->Dayliks->Dayliks)
                if (quest->Duration == EDuration::Mission)
                    all += " " + NameOf(quest->Id);
            return all;
        }

        class TutorialRoadTest : public WorldRoad
        {
        protected:
            // Everybody meets these: the first is told by a tool, the others by the hero; the road's time runs ahead of
            // the server's; a new hero has abilities that are still 0; and whom the guide led to may have fallen.
            static void ExpectWords(ScriptedPlayer& player)
            {
                for (const auto* words : {"not enough", "force enable Armor", "no such building stood here",
                                          "his time has not come", "Param ", "Remove missing target"})
                    player.ExpectError(words);
            }

            void PlayChapter(ELocation chapter, const Script& play)
            {
                MakeHero(
                    [chapter](Trelvane::Server::Profile& profile)
                    {
                        auto& player = *profile.Player;
                        player.CurrentTerra.clear();
                        ASSERT_FALSE(MakeMap(profile, chapter, ETask::None));
                        player.Tutorial.TutorialStep = LocationTypeData::Type(chapter)->TutorialStep;
                        player.TryBuy(ECurrency::DronYellow, 5); // there is room for others
                    });
                ASSERT_TRUE(PlayInWorld(
                    [&play](ScriptedPlayer& player)
                    {
                        ExpectWords(player);
                        player.Look("Start", 4);
                        play(player);
                    }));
            }

            void QuitAndComeBack(ELocation chapter, const std::function<bool()>& isHalfway)
            {
                const TemporaryFolder notes; // each run is a process of its own
                PlayChapter(chapter,
                            [&](ScriptedPlayer& player)
                            {
                                if (chapter == ELocation::T1Landing)
                                    DeclineToSkip(player);
                                PlayUntil(player, "half of it", isHalfway, [&] { FollowGuide(player); });
                                PlayUntil(
                                    player, "quiet moment", [] { return UIController::I->IsNormalGame(); },
                                    [] { UIPlayController::I->CloseCurrentUI(); });
                                player.Wait(3);
                                std::ofstream(notes.Path("holdings")) << Holdings();
                            });
                ASSERT_TRUE(Roads::RoadTest::Play(
                    [&](ScriptedPlayer& player)
                    {
                        ExpectWords(player);
                        player.ExpectError("there is no room"); // for a building of the land that still stands
                        EnterWorld(player);
                        player.Wait(8); // in which the chapter begins anew
                        std::string before;
                        std::getline(std::ifstream(notes.Path("holdings")), before);
                        EXPECT_EQ(Holdings(), before);
                        player.Look("Back");

                        HeroUnit().Death(nullptr, false);
                        player.Look("Fallen");
                        player.Await("the captain to wake him", [] { return !HeroUnit().IsDead(); });
                        player.Wait(3);
                        EXPECT_EQ(Holdings(), before);
                    }));
            }
        };

        class LongTutorialRoadTest : public TutorialRoadTest
        {
        };
    }

    TEST_P(TutorialRoadTest, TheTrainingDefence)
    {
        PlayChapter(ELocation::T0Start, &PlayTraining);
    }

    TEST_P(TutorialRoadTest, TheFirstLanding)
    {
        PlayChapter(ELocation::T1Landing, &PlayLanding);
    }

    TEST_P(TutorialRoadTest, TheAllies)
    {
        PlayChapter(ELocation::T2Allies, &PlayAllies);
    }

    TEST_P(TutorialRoadTest, TheDefence)
    {
        PlayChapter(ELocation::T3Defence, &PlayDefence);
    }

    TEST_P(TutorialRoadTest, TheBoss)
    {
        PlayChapter(ELocation::T4Boss, &PlayBoss);
    }

    TEST_P(LongTutorialRoadTest, WhoQuitsOrFallsInTheLandingGoesOn)
    {
        QuitAndComeBack(ELocation::T1Landing, [] { return Step() >= T::T03CameraEnd; });
    }

    TEST_P(LongTutorialRoadTest, WhoQuitsOrFallsInTheAlliesGoesOn)
    {
        QuitAndComeBack(ELocation::T2Allies, [] { return HasQuest(ETask::T9Harvest); });
    }

    TEST_P(LongTutorialRoadTest, WhoQuitsOrFallsInTheDefenceGoesOn)
    {
        QuitAndComeBack(ELocation::T3Defence,
                        [] { return !PlayerModel::I->GetBuildings(EBuilding::TacticHarvester).empty(); });
    }

    TEST_P(LongTutorialRoadTest, WhoQuitsOrFallsInTheBossGoesOn)
    {
        QuitAndComeBack(ELocation::T4Boss, [] { return Step() >= T::T15OutpostBegin; });
    }

    TEST_P(TutorialRoadTest, TheHintsBehindTheStory)
    {
        MakeHero([](Trelvane::Server::Profile& profile)
                 { profile.Player->Tutorial.Addition = ETutorialExpress::CapitanGoOut; });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                ExpectWords(player);
                LearnAboutLand(player);
            }));
    }

    // All of it by the pointer, and nothing arranged. Not steady yet: it has come to its end, but another time the
    // story was over in the last chapter, between the refugees and the outpost, as if he had tapped the way out of it.
    TEST_P(LongTutorialRoadTest, DISABLED_FromTheFirstStartToTheHintsBehindTheStory)
    {
        Server.Newcomers = "story";
        ASSERT_TRUE(Roads::RoadTest::Play(
            [](ScriptedPlayer& player)
            {
                ExpectWords(player);
                MakeFirstHero(player);
                for (const auto& chapter : {&PlayLanding, &PlayAllies, &PlayDefence, &PlayBoss, &LearnAboutLand})
                {
                    EnterWorld(player);
                    chapter(player);
                }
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
                MakeFirstHero(player);
                EnterWorld(player);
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

    WALK(TutorialRoadTest, Twice)
    WALK(LongTutorialRoadTest, Once)
}
