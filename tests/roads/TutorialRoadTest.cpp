// The story that a newcomer is led through. He does what the game asks him for.

#include <fstream>

#include "ErrorWatch.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/chests/BoxController.h"
#include "client/base/citizens/SimulyantProfile.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/base/grid/GridCell.h"
#include "client/base/info/InfoImagesControllerUniversal.h"
#include "client/battle/allies/NewHeroesController.h"
#include "client/battle/allies/NpcSpawnPointController.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/map/KillAll.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/LoadingSystem.h"
#include "client/craft/session/CraftController.h"
#include "client/lobby/rewards/LootBoxesUIController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/dialog/DialogRightPanelController.h"
#include "client/quests/tree/ProgressTreeNodeController.h"
#include "client/quests/tree/ProgressTreeUIController.h"
#include "client/socialmap/ImageInformerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/RaycastExt.h"
#include "client/tutorial/DialogLogicExt.h"
#include "client/tutorial/chapters/T1LandingController.h"
#include "client/tutorial/chapters/T3DefenceController.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/skip/TutorialSkipController.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/hud/MultyProgressInformerController.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/map/MicroMapController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/craft/CraftResult.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Player.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/interface/Interface.h"
#include "platform/navigation/Navigation.h"
#include "platform/physics/Physics.h"
#include "platform/scenes/Scenes.h"
#include "roads/BattleRoad.h"
#include "roads/GameClock.h"
#include "roads/Newcomer.h"
#include "roads/WorldTaps.h"
#include "server/Profile.h"
#include "server/maps/Maps.h"

namespace Trelvane::Roads
{
    using namespace Client;
    using T = ETutorialStep;

    namespace
    {
        // Read anew at each call, so the conditions below can hold it in a lambda. They mostly
        // compare with >=, which also ends a wait when the story has run past the step between two
        // looks; this rests on the steps rising in the order of the story.
        ETutorialStep Step()
        {
            return PlayerModel::TutorialStep();
        }

        // A hint leads to it once. Who has found no room for it looks for another place.
        void LandCapsule(Newcomer& player, EBuilding kind)
        {
            // On nineteen of twenty turns he does nothing on his own land, so that the hint has
            // time to lead him. Only the twentieth goes by the menu. A turn counts even when there
            // is no peace, so a twentieth that is disturbed is lost and he tries again at the
            // fortieth.
            constexpr int patience = 20;

            // The count lives as long as the process and is shared by all kinds of building. The
            // wait for an outpost therefore goes on from where the harvester's has stopped, and
            // its first try may come sooner than after twenty turns.
            static int turns = 0;
            const auto* land = ServerComponentsExt::GetTerra(PlayerLinks::PlayerMapPos());
            if (!land || !land->Data->ITC) // it stands on his own land only
                return player.HasPeace() ? player.GoTo(Home()) : void();
            if (++turns % patience != 0 || !player.HasPeace())
                return;
            // A new spot is drawn for each try, apart for x and z, so that a place without room is
            // not tried again and again. Draws of 4 and -7 put him 4 and -7 from the middle of the
            // land.
            const auto draw = [] { return static_cast<float>(Chance::Source().Next(-9, 10)); };
            player.GoTo(land->GetTransform().Position() + Vector3{draw(), 0, draw()});
            player.Wait(2);
            player.OpenPage("#Buildings");
            player.TryTap("#Restore"); // where the menu of buildings is
            player.Wait(1);
            // The button bears the name of the enum value, so TacticPlant is looked for as
            // #TacticPlant. TryTap is used because the menu may not be open; the loop in PlayUntil
            // then simply comes here again later.
            player.TryTap("#" + NameOf(kind));
            player.Wait(1);
        }

        // This is one turn and not the whole repair. Each call takes a single step, to go nearer,
        // to press the price or to make room for it, and returns; PlayUntil calls it again until
        // the story's step says that the radar is mended.
        void MendRadar(Newcomer& player)
        {
            const auto& radar = T3DefenceController::I->Radar;
            if (!player.HasPeace())
                return;
            if (!PlayerLinks::IsNear(radar->GetTransform().Position(), 8))
                return player.GoTo(radar->GetTransform().Position());
            // The sign or its price can be missing, and the press can fail because something lies
            // over it. All three cases fall through to the lines below, which try to clear the
            // view.
            const auto* signs = UIImages::I->GetFloatImage(*radar);
            const auto* price = signs ? signs->GetObject().FindBelow("Repair") : nullptr;
            if (price && player.PressOpenly(price->GetTransform()))
                return player.Look("Radar", 3); // what he has paid flies up out of sight
            static int turns = 0;
            const auto draw = [] { return static_cast<float>(Chance::Source().Next(-6, 7)); };
            // The count rises only when the price could not be pressed. The first and second
            // failure fold the menu, the third moves him. A draw of 6 and 6 lands him about 8.5
            // away, beyond the 8 asked for above, and the next turn then brings him back.
            if (++turns % 3 == 0) // something may stand before it, or a panel lie over its price
                player.GoTo(radar->GetTransform().Position() + Vector3{draw(), 0, draw()});
            else
                player.FoldMenu();
        }

        // Whoever is loyal brings one more. Without any he helps whoever asks him.
        void GatherAllies(Newcomer& player)
        {
            if (!player.HasPeace())
                return;
            // A first loyalist has to be won before the tree is of use. One thing is done in a
            // turn: a window is closed, or else an errand handed in, and only when there was
            // neither does he ask the way and walk.
            if (PlayerModel::I->Counters().Loyalists < 1)
            {
                if (player.CloseWindow() || player.HandInErrands())
                    return;
                player.AskTheWay();
                return player.FollowGuide();
            }
            // A node is worth a press only if it is shown, gives an ally and its button would take
            // the press. Without the last test the search could stop at a gift that he cannot have
            // yet and never reach a later one.
            const auto isGift = [](const ProgressTreeNodeController* view)
            { return view->IsActive() && view->Node.IsAlly() && view->GetButton->CanPress(); };
            // The page stays open from one turn to the next and is opened only when it is not
            // there. The four seconds at the end pass even if no gift was found, which leaves time
            // for the answer before the tree is read again.
            if (!Shown<ProgressTreeUIController>())
                player.OpenPage("#Science");
            const auto places = Scenes::FindComponents<ProgressTreeNodeController>();
            const auto gift = std::ranges::find_if(places, isGift);
            if (gift != places.end())
                player.PressOpenly(*(*gift)->GetButton);
            player.Wait(4);
        }

        // It comes some seconds after the last word, which may still have to be said.
        void AwaitMap(Newcomer& player, ELocation next)
        {
            // It ends as soon as the model names the next location. The new world is not entered
            // here: whoever plays on has to call EnterWorld, as the walk through the whole story
            // does before each chapter.
            player.PlayUntil("next map", [next] { return PlayerModel::Location().Id == next; });
        }

        void OpenChest(Newcomer& player)
        {
            // The chest is tapped only from this near. From further off the guide leads him on,
            // and the same happens while the task has no target at all.
            constexpr float near = 1.9F;

            static int turns = 0;
            const auto* chest = DaylikTaskInformer::ActiveTaskTarget.Get();
            // The count rises only while there is a target, because the pointer is tested first.
            // This case stands before the tap on purpose: a hero who is near but whose taps do not
            // reach the chest would otherwise stay on the same spot for good.
            if (chest && ++turns % 8 == 0) // rocks may hide it, or stand in his way: he comes from another side
            {
                const auto draw = [] { return static_cast<float>(Chance::Source().Next(-5, 6)); };
                player.GoTo(chest->Position() + Vector3{draw(), 0, draw()});
            }
            else if (chest && PlayerLinks::IsNear(chest->Position(), near))
                TryTapWorld(player, chest->GetObject());
            else
                player.FollowGuide();
        }

        // ---- the chapters ----

        void DeclineToSkip(Newcomer& player)
        {
            // The landing's scripts do this before they walk, since the offer lies over the world.
            // WhoSkipsItAll expects a press on Skip to do nothing in the first moments after it
            // has come; here the picture is taken first and the press follows.
            player.Await("the offer to skip", [] { return Shown<TutorialSkipController>(); });
            player.Look("Offer", 1.5F);
            player.Press(MiddleOf(*Shown<TutorialSkipController>()->Close->Button));
            player.Wait(6);
        }

        // Measures the walkable path from the hero to the middle of the first land. The goal is
        // the nearest point of the mesh within 5 of it. Without such a point, or with a path that
        // does not reach it, the answer is infinity, so a blocked way counts as longer than any
        // limit.
        float WayToFirstLand()
        {
            const auto land = ServerComponentsExt::GetTerra(MapPos(0, 1))->GetTransform().Position();
            const auto goal = Navigation::Nearest(land, 5);
            const auto way = goal ? Navigation::FindPath(PlayerLinks::PlayerPosition, *goal) : NavPath();
            return way.IsComplete ? way.Length() : std::numeric_limits<float>::infinity();
        }

        void PlayLanding(Newcomer& player)
        {
            // One limit serves both checks. While the boulder lies there, the way must be longer,
            // be it a detour or infinity; once it is gone, it must be shorter, which infinity can
            // never be.
            constexpr float aroundTheRidge = 40; // metres

            const auto follow = [&] { player.FollowGuide(); };
            DeclineToSkip(player);
            player.Look("Landed");
            player.PlayUntil("lesson", [] { return Step() >= T::T03CameraEnd; }, follow);
            player.Look("Captain", 2);
            // The cell is asked for at each turn, not once, so the search moves along with him
            // when he crosses a border during the fight.
            const auto seek = [&] { player.SeekEnemies(PlayerLinks::PlayerMapPos()); };
            player.PlayUntil("end of the bugs", [] { return Step() >= T::T05Chests; }, seek);
            player.Look("Chests", 2);
            player.PlayUntil("craft", [] { return Step() >= T::T06CraftSwordBegin; }, [&] { OpenChest(player); });
            player.Look("Craft", 2);
            player.PlayUntil("sword", [] { return Step() >= T::T07OpenWay; });
            // The puzzles are won only after the step has reached T07OpenWay. The walk to the
            // boulder comes after them.
            player.WinFirstPuzzles();
            // The walk has to end before the boulder and not beyond it, as the path is measured
            // from where he stands. The measuring must also come before the wait for the open way,
            // or there would be nothing left to go around.
            player.PlayUntil(
                "the boulder before it",
                [] { return PlayerLinks::IsNear(T1LandingController::I->Quest07Block->Position(), 6); }, follow);
            player.Look("Boulder", 1);
            EXPECT_GT(WayToFirstLand(), aroundTheRidge);
            player.PlayUntil("the open way", [] { return Step() >= T::T07CaptureTerraBegin; }, follow);
            player.Wait(2);
            player.Look("Way");
            EXPECT_LT(WayToFirstLand(), aroundTheRidge);
            player.TakeTerra(MapPos(0, 1));
            player.PlayUntil("end of the mission's hint", [] { return Step() >= T::T07CaptureTerraFinal; });
            player.Wait(10); // the camera shows him
            player.Look("Boss", 0.5F);
            player.PlayUntil("end of the boss", [] { return Step() >= T::T07CaptureTerraEnd; }, seek);
            AwaitMap(player, ELocation::T2Allies);
        }

        void PlayAllies(Newcomer& player)
        {
            const auto follow = [&] { player.FollowGuide(); };
            player.PlayUntil("way to the camp", [] { return TaskMapQuestControllerSingle::IsDialogShown(); }, follow);
            player.Look("Chief", 2);
            // No action is given here, nor in other waits of this kind: what PlayUntil does by
            // itself is enough to bring him through a talk. An action is passed only where he has
            // to walk, fight or build.
            player.PlayUntil("end of the talk", [] { return !TaskMapQuestControllerSingle::IsDialogShown(); });
            player.Look("Harvest", 2);
            player.TakeTerra(MapPos(2, 1));
            // The wait looks for the next quest and not for the building. That quest is the sign
            // that the harvester has also been counted, whichever way he has landed it.
            player.PlayUntil(
                "harvester", [] { return HasQuest(ETask::T10Loyalists); },
                [&] { LandCapsule(player, EBuilding::TacticHarvester); });
            player.Look("Loyalists", 2);
            player.PlayUntil(
                "loyalists", [] { return !HasQuest(ETask::T10Loyalists); },
                [&]
                {
                    // Finished errands are handed in first, and only a turn without any is spent
                    // on the enemies. Otherwise he could go on fighting while the loyalist he
                    // needs is waiting for him.
                    if (!player.HandInErrands())
                        player.SeekEnemies(MapPos(1, 2));
                });
            // The captain greets who has fallen on the way.
            const auto isMeeting = []
            {
                // A dialog that is shown is not proof enough, since the captain's greeting is one
                // as well. The name decides, and the talk is tested before its name is read
                // because there may be none yet.
                const auto& talk = DialogLogicExt::I().DialogLogic;
                return TaskMapQuestControllerSingle::IsDialogShown() && talk &&
                       talk->Current.GetDialog() == "T10-3-EventBrutos";
            };
            player.PlayUntil("last meeting", isMeeting, follow);
            player.Look("Meeting", 2);
            AwaitMap(player, ELocation::T3Defence);
        }

        void PlayDefence(Newcomer& player)
        {
            player.PlayUntil("harvester",
                             [] { return !PlayerModel::I->GetBuildings(EBuilding::TacticHarvester).empty(); });
            player.Look("Harvester", 2);
            // Taking the first one is allowed only because the wait above has seen that the list
            // is not empty.
            const auto harvester = PlayerModel::I->GetBuildings(EBuilding::TacticHarvester).front();
            // The position is worked out once and kept in the lambda. Tents are compared on the
            // ground alone, without their height, and one within 4 of the harvester would count as
            // standing in it.
            const auto isInIt = [at = ServerComponentsExt::GetPosition(*harvester)](const auto& tent)
            { return ClientPositionExt::IsEqualXZ(tent->GetTransform().Position(), at, 4); };
            EXPECT_TRUE(std::ranges::none_of(SimulyantsSystem::I->Palatkins, isInIt));
            // The builder's page has to be gone before he sets out for the next land, since it
            // would lie between him and the world that he taps.
            player.Await("the builder's page is gone",
                         [] { return UIController::I->PageBelowHints() != ESubScreen::OuterRestore; });
            player.TakeTerra(MapPos(1, 0));
            player.Look("Radar", 3);
            player.PlayUntil("talk", [] { return Step() >= T::T11RadarCaptured; });
            player.PlayUntil("repaired radar", [] { return Step() >= T::T11RadarEnd; }, [&] { MendRadar(player); });
            player.Look("Repaired", 2);
            for (const auto mission : {ETask::T12Defence, ETask::T13Energy})
            {
                // The quest must first be seen to come. Without this wait the one below, which
                // asks that it is no longer there, would be over at once, and he would go on
                // without having built anything.
                player.PlayUntil(NameOf(mission), [&] { return HasQuest(mission); });
                player.Look(NameOf(mission), 4);
                player.PlayUntil(
                    "buildings", [&] { return !HasQuest(mission); },
                    [&] { player.Build(mission == ETask::T13Energy); }); // or by the ruins themselves
            }
            player.PlayUntil("last attack", [] { return Step() >= T::T13EnergyFinal; });
            player.Look("Mage");
            player.PlayUntil(
                "end of the mage", [] { return Step() >= T::T13EnergyFinalDialog; },
                [&] { player.SeekEnemies(MapPos(1, 0), true); });
            player.PlayUntil("last scene", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
            player.Look("Scene", 2);
            AwaitMap(player, ELocation::T4Boss);
        }

        void PlayBoss(Newcomer& player)
        {
            const auto follow = [&] { player.FollowGuide(); };
            // Whom he has met and beaten on the way counts as soon as he is asked for.
            const auto isBossAskedFor = [] { return HasQuest(ETask::T16Boss) || Step() >= T::T16BossEnd; };
            // The chapter begins with the walk to the refugees. From here on isBossAskedFor can
            // cut the preparations short: once it is true, neither the outpost nor the allies are
            // waited for any longer.
            player.PlayUntil("refugees", [] { return HasQuest(ETask::T15Outpost); }, follow);
            player.Look("Refugees", 3);
            player.PlayUntil(
                "outpost", // who has allies already needs none
                [&] { return isBossAskedFor() || !PlayerModel::I->GetBuildings(EBuilding::TacticOutpost).empty(); },
                [&] { LandCapsule(player, EBuilding::TacticOutpost); });
            player.Look("Outpost", 2);
            player.PlayUntil("allies", isBossAskedFor, [&] { GatherAllies(player); });
            player.Look("Gate", 3);
            player.PlayUntil(
                "end of the boss", [] { return Step() >= T::T16BossEnd; },
                [&]
                {
                    // The informer belongs to the land and is away while that is built again. The
                    // test has to stand first, because the active task is read through this
                    // pointer further down.
                    if (!DaylikTaskInformer::I)
                        return player.Wait(1); // his land comes anew
                    const bool isOpen = Step() >= T::T16BossStoneDestroyed;
                    if (isOpen)
                        player.AskTheWay();
                    // Whatever the detector has as its target counts as seen. A boss who is merely
                    // somewhere on the map counts only after the stone is destroyed; until then
                    // the guide still has to lead the hero there.
                    const bool isSeen =
                        PlayerLinks::Detector->MainTarget() || (isOpen && !PersonList::I().Boss().empty());
                    const auto& guided = DaylikTaskInformer::I->ActiveDaylik;
                    // Once the way is open the guide may point to some other task. Following it
                    // would lead him away from the fight, so in that case he looks for the enemies
                    // on the boss's land himself.
                    const bool isErrand = isOpen && guided && guided->Id != ETask::T16Boss;
                    // He follows the guide only if it has a target, no enemy is seen and the task
                    // is not another errand. With the stone still whole and nobody in sight he
                    // walks; with the boss on the map and the stone gone he fights.
                    if (DaylikTaskInformer::ActiveTaskTarget && !isSeen && !isErrand)
                        player.FollowGuide();
                    else
                        player.SeekEnemies(MapPos(2, 2), true);
                });
            player.Look("Beaten", 1);
            player.PlayUntil("the captain's farewell", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
            player.Look("Farewell", 2);
            player.PlayUntil("the planet", [] { return !PlayerModel::IsTutorial(); });
        }

        void LearnAboutLand(Newcomer& player)
        {
            using enum ETutorialExpress;
            // The flags are read at the moment of the call, so the same lambda tells what he has
            // been shown up to then. HasAll asks for the hint's whole bit pattern.
            const auto had = [](ETutorialExpress hint)
            { return HasAll(PlayerModel::I->Player->Tutorial.Addition, hint); };
            player.Await("the captain's greeting", [] { return Shown<NotificationPersonController>(); });
            player.Look("Greeting", 2);
            // The land is chosen from what the map really holds around him, not by a fixed cell as
            // in the chapters. At least one has to be there: at(0) throws if the list is empty.
            const auto lands = GlobalMapGenerator2::Model->Map.GetEnemyTerrasNearPlayer(PlayerModel::Id());
            player.TakeTerra(lands.at(0)->GetPosition()); // a map can lack any of those around him
            EXPECT_TRUE(had(Flag) && had(Capsule));
            player.PlayUntil("what the land is for", [] { return Shown<CircleHelperController>() != nullptr; });
            player.Look("Plant", 1);
            // A ring is counted only when both it and its circle are active. Rings that exist but
            // are hidden do not disturb the check for a single lesson.
            const auto isSeen = [](const auto* ring) { return ring->IsActive() && ring->Circle->IsActive(); };
            EXPECT_LE(std::ranges::count_if(Scenes::FindComponents<CircleHelperController>(), isSeen), 1); // one lesson
            player.PlayUntil(
                "plant", [] { return !PlayerModel::I->GetBuildings(EBuilding::TacticPlant).empty(); },
                [&] { LandCapsule(player, EBuilding::TacticPlant); });
            player.Look("Built", 2);
        }

        // Drones and allies for gold, and everything anew when the capsule falls.
        void PlayTraining(Newcomer& player)
        {
            const auto& bar = *UIPlayController::I->PlayerBar->MicroMap;
            // One purchase, used for drones and for allies alike. The caller gives the bar with
            // the button and a way to count the goods; both the goods and the gold are noted
            // before the press, so that one must have risen and the other fallen afterwards.
            const auto buy = [&player](const MultyProgressInformerController& goods, const std::function<int()>& count)
            {
                const int before = count(), gold = PlayerModel::I->GetMoney(ECurrency::Gold);
                player.PlayUntil("its button", [&] { return goods.AddButton->CanPress(); });
                EXPECT_TRUE(player.PressOpenly(*goods.AddButton));
                // Any rise is enough, as one purchase may bring more than a single piece. The
                // price is not fixed here either: the check below only asks that there is less
                // gold than before.
                player.Await("what he has bought", [&] { return count() > before; });
                EXPECT_LT(PlayerModel::I->GetMoney(ECurrency::Gold), gold);
            };
            buy(*bar.DronProgress, [] { return PlayerModel::I->GetMoney(ECurrency::DronYellow); });
            buy(*bar.AllyProgress, [] { return PlayerModel::I->TerraPlayer->Allies.CountAll(); });
            player.Look("Bought");
            PutHero(player, {36, 0, -3});
            player.Look("Burrow"); // with a sign over it
            PutHero(player, {34, 0, -26});
            // The wait is also needed for the blow further down, which is dealt in the name of the
            // first enemy and so must find the list filled.
            player.PlayUntil("attack", [] { return !PersonList::I().Enemies().empty(); });
            player.Look("Attack");
            EXPECT_TRUE(ServerComponentsExt::GetTerra(MapPos(2, 1))->Data->ITC); // with the stores

            // A Link is kept instead of a plain reference, because the capsule is destroyed while
            // the script still asks for it. The wait for the new beginning ends when this link has
            // become empty.
            const Link<Person> capsule = BuildingExt::GetView(*PlayerModel::I->Landing())->Person;
            // The damage is far beyond what a fight would deal, so that the capsule falls at one
            // blow. An enemy is named as the one who struck it.
            CombatLogic2::DirectDamage(*capsule, PersonList::I().Enemies().front(), 1'000'000);
            player.Look("Fallen");
            player.Await("a new beginning", [&] { return !capsule; });
            EnterWorld(player);
            player.Look("Anew", 2);
            // The fall must not carry him into the next chapter: after the world has been entered
            // again he is still in the same training.
            EXPECT_EQ(PlayerModel::Location().Id, ELocation::T0Start);
        }

        // What a second gift, quest or ruin would change.
        std::string Holdings()
        {
            auto& model = *PlayerModel::I;
            // The land's own stores, which break on the way, stand there again with the land.
            const auto ruins = std::ranges::count_if(BuildingList::I().Model->OldBuildings, [](const auto& old)
                                                     { return old->GetGroupType() != EBuildingGroup::Terras; });
            // Everything goes into one line of text, so two states can be compared as a whole and
            // a failed check shows what differs. It may read: 250 gold, 7 things, 3 ruins, step
            // T09CaptureTerraBegin; TacticHarvester T9Harvest. Names stand in the order of their
            // lists, so another order counts as a difference too.
            std::string all = fmt::format("{0} gold, {1} things, {2} ruins, step {3};", model.GetMoney(ECurrency::Gold),
                                          model.Inventory->GetItems().size(), ruins, NameOf(Step()));
            for (const auto& building : model.GetBuildings()->BuildingsList)
                all += " " + NameOf(building->Id);
            // Only the missions take part. Other tasks with another duration are left out of the
            // comparison, whether they have come or gone.
            for (const auto& quest : model.TerraPlayer->Dayliks->Dayliks)
                if (quest->Duration == EDuration::Mission)
                    all += " " + NameOf(quest->Id);
            return all;
        }

        // The tests choose among three ways in. PlayChapter starts a chapter from its first step
        // and plays it, MakeHeroAt only prepares a hero at a later step, and QuitAndComeBack runs
        // a chapter twice on the same hero. All three prepare the profile by BeginChapter.
        class TutorialRoadTest : public WorldRoad
        {
        protected:
            // Everybody meets these: the first is told by a tool, the others by the hero; the road's time runs ahead of
            // the server's; a new hero has abilities that are still 0; and whom the guide led to may have fallen.
            static void AllowWords()
            {
                for (const auto* words :
                     {"not enough", "force enable Armor", "no such building stood here", "his time has not come",
                      "Param ", "Remove missing target", "called sooner", "this day has its report",
                      "Try open Mission dialog",         // the captain has nothing to say while a quest ends
                      "No simulyant for remove daylik"}) // who gave it has fallen
                    AllowError(words);
            }

            static void BeginChapter(Trelvane::Server::Profile& profile, ELocation chapter)
            {
                auto& player = *profile.Player;
                // The old lands are cleared before the new map is made. The step is set after it,
                // to the one that the chapter's own data name as its beginning.
                player.CurrentTerra.clear();
                ASSERT_FALSE(MakeMap(profile, chapter, ETask::None));
                player.Tutorial.TutorialStep = LocationTypeData::Type(chapter)->TutorialStep;
                player.TryBuy(ECurrency::DronYellow, 5); // there is room for others
            }

            // A hero who has come as far as this step.
            void MakeHeroAt(ELocation chapter, ETutorialStep step, std::initializer_list<ETask> done)
            {
                MakeHero(
                    [&](Trelvane::Server::Profile& profile)
                    {
                        // The order matters: BeginChapter puts the step at the chapter's
                        // beginning, and the line below then moves it on. The other way round the
                        // wanted step would be lost.
                        BeginChapter(profile, chapter);
                        profile.Player->Tutorial.TutorialStep = step;
                        // The earlier quests are entered as done, since the step alone does not
                        // say so. A hero at T07OpenWay, for example, is given T3HealBox, T4Mobs
                        // and T5Craft.
                        for (const auto quest : done)
                            profile.Map->EditHolding().Dayliks->Stata.push_back({.Id = quest});
                    });
            }

            void PlayChapter(ELocation chapter, const Script& play)
            {
                MakeHero([chapter](Trelvane::Server::Profile& profile) { BeginChapter(profile, chapter); });
                // The chapter is played through Play and not through PlayInWorld, because the
                // allowed words have to be set before the world is entered.
                ASSERT_TRUE(Roads::RoadTest::Play(
                    [&play, chapter](Newcomer& player)
                    {
                        AllowWords(); // some come while he still leaves his capsule
                        EnterWorld(player);
                        player.Look("Start", 4);
                        play(player);
                        player.TellFalls(NameOf(chapter));
                    }));
            }

            void QuitAndComeBack(ELocation chapter, const std::function<bool()>& isHalfway)
            {
                const TemporaryFolder notes; // each run is a process of its own
                PlayChapter(chapter,
                            [&](Newcomer& player)
                            {
                                // Among the chapters that come through here, only the landing
                                // makes the offer to skip, so waiting for it elsewhere would never
                                // end well.
                                if (chapter == ELocation::T1Landing)
                                    DeclineToSkip(player);
                                // He walks towards the task while there is one. Otherwise HasPeace
                                // is called for what it does, and its answer is not used.
                                player.PlayUntil("half of it", isHalfway,
                                                 [&]
                                                 {
                                                     if (DaylikTaskInformer::ActiveTaskTarget)
                                                         player.FollowGuide(); // past whoever is in the way
                                                     else
                                                         player.HasPeace();
                                                 });
                                // The notes are taken only when no page or talk is open. An open
                                // one is closed, but not before there is peace; the three seconds
                                // after that let the last changes arrive.
                                player.PlayUntil(
                                    "quiet moment", [] { return UIController::I->IsNormalGame(); },
                                    [&]
                                    {
                                        if (player.HasPeace())
                                            UIPlayController::I->CloseCurrentUI();
                                    });
                                player.Wait(3);
                                // The stream lives only for this statement, so the file is written
                                // and closed at its end and not when the run is torn down.
                                std::ofstream(notes.Path("holdings")) << Holdings();
                            });
                ASSERT_TRUE(Roads::RoadTest::Play(
                    [&](Newcomer& player)
                    {
                        AllowWords();
                        EnterWorld(player);
                        player.Wait(8); // in which the chapter begins anew
                        std::string before;
                        // One line is enough, as Holdings puts no line break into its text.
                        std::getline(std::ifstream(notes.Path("holdings")), before);
                        // The first of two comparisons with the same notes: coming back must
                        // neither give nor take anything. The second follows below, after he has
                        // fallen and been woken, and would show a gift that is handed out again at
                        // that moment.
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

        // It has the same helpers as its base and adds none. The class stands apart so that WALK
        // at the end can give these tests Once where the base has Twice.
        class LongTutorialRoadTest : public TutorialRoadTest
        {
        };

        // Stations of the story, which FromTheFirstStartToTheHintsBehindTheStory walks on a wide screen, in Russian.
        class UprightTutorialRoadTest : public TutorialRoadTest
        {
        };
    }

    TEST_P(TutorialRoadTest, TheTrainingDefence)
    {
        PlayChapter(ELocation::T0Start, &PlayTraining);
    }

    TEST_P(UprightTutorialRoadTest, TheFirstLanding)
    {
        PlayChapter(ELocation::T1Landing, &PlayLanding);
    }

    TEST_P(UprightTutorialRoadTest, TheAllies)
    {
        PlayChapter(ELocation::T2Allies, &PlayAllies);
    }

    TEST_P(UprightTutorialRoadTest, TheDefence)
    {
        PlayChapter(ELocation::T3Defence, &PlayDefence);
    }

    TEST_P(UprightTutorialRoadTest, TheBoss)
    {
        PlayChapter(ELocation::T4Boss, &PlayBoss);
    }

    TEST_P(LongTutorialRoadTest, WhoQuitsOrFallsInTheLandingGoesOn)
    {
        QuitAndComeBack(ELocation::T1Landing, [] { return Step() >= T::T03CameraEnd; });
    }

    TEST_P(LongTutorialRoadTest, TheLastSceneWaitsForWhoWakesWhenTheGiantDies)
    {
        // The step lies behind the capture, and T7CaptureTerra is already among the quests done,
        // so only the fight with the boss is left of the chapter.
        MakeHeroAt(ELocation::T1Landing, T::T07CaptureTerraHelped,
                   {ETask::T3HealBox, ETask::T4Mobs, ETask::T5Craft, ETask::T7CaptureTerra});
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                AllowWords();
                // He is looked for anew at each call and no pointer is kept, as he comes late and
                // dies during the script. Null means that he is not there, which is what the first
                // wait asks about; entries that are null are passed over.
                const auto giant = []() -> Person*
                {
                    const auto enemies = PersonList::I().Enemies();
                    const auto isIt = [](const Person* enemy) { return enemy && enemy->Id == EMob::BugBossJagger; };
                    const auto found = std::ranges::find_if(enemies, isIt);
                    return found == enemies.end() ? nullptr : *found;
                };
                const auto isLastScene = []
                {
                    const auto& talk = DialogLogicExt::I().DialogLogic;
                    return TaskMapQuestControllerSingle::IsDialogShown() && talk &&
                           talk->Current.GetDialog() == "T07End";
                };
                player.PlayUntil("the giant", [&] { return giant() != nullptr; });
                player.Wait(6); // the camera shows him
                HeroUnit().Death(giant(), false);
                // The giant must die within the waking, so the script first sees it begin, then
                // lets some seconds pass and kills him before it is over.
                player.Await("his waking", [] { return NewHeroesController::IsWaking(); });
                player.Look("Black", 2);
                player.Wait(5);
                giant()->Death(nullptr, false);
                player.Await("his freedom", [] { return !NewHeroesController::IsWaking(); });
                // Right after the waking the scene must still be to come. It is known by the name
                // of its dialog, so the captain's greeting is not taken for it by the wait that
                // follows.
                EXPECT_FALSE(isLastScene()) << "the captain's greeting would take its place";
                player.PlayUntil("the last scene", isLastScene);
                player.Look("Scene", 2);
                AwaitMap(player, ELocation::T2Allies);
            }));
    }

    // A drone works for minutes on it.
    TEST_P(LongTutorialRoadTest, TheFirstBoulderStaysAwayAfterARestart)
    {
        // This is the step at which the way counts as open in PlayLanding. A hero who enters the
        // world with it must not find the boulder again.
        MakeHeroAt(ELocation::T1Landing, T::T07CaptureTerraBegin, {ETask::T3HealBox, ETask::T4Mobs, ETask::T5Craft});
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                AllowWords();
                player.Await("the quest of the first land", [] { return HasQuest(ETask::T7CaptureTerra); });
                player.Wait(2);
                player.Look("Way");
                EXPECT_FALSE(T1LandingController::I->Quest07Block);
            }));
    }

    TEST_P(LongTutorialRoadTest, TheFirstBoulderSaysHoldWhereAPressCounts)
    {
        // One step earlier than in the test above: the boulder still lies there, and he has
        // everything else behind him.
        MakeHeroAt(ELocation::T1Landing, T::T07OpenWay, {ETask::T3HealBox, ETask::T4Mobs, ETask::T5Craft});
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                constexpr float step = 0.4F, untilSaid = 3;
                constexpr float raster = 8; // pixels

                AllowWords();
                player.Await("the quest of the first land", [] { return HasQuest(ETask::T7CaptureTerra); });
                DeclineToSkip(player);
                player.Await("the captain", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
                UIPlayController::I->CloseCurrentUI();
                player.Wait(2);
                const auto& block = *T1LandingController::I->Quest07Block;
                // He starts just outside his sight and comes nearer by 0.4 at a time, resting
                // three seconds at each place for the hint to appear. With a sight of 8 he stands
                // at 8.4, then 8, then 7.6. The place where the loop ends is the furthest one
                // tried at which the hint is shown.
                for (float way = PlayerLinks::Vision + step; !player.Sees(LocalText::Get("TutorHold")); way -= step)
                {
                    // Ends the approach when the hint does not come at all. Without it the loop
                    // would carry him into the boulder and beyond.
                    ASSERT_GT(way, 2);
                    PutHero(player, block.Position() + Vector3::Forward * way);
                    player.Wait(untilSaid);
                }
                player.Look("Hold");

                // The screen is sampled by rays on a raster of 8 pixels. On 1280 by 720 that makes
                // 160 by 90, or 14400 rays, close enough to judge how much of the boulder can be
                // pressed.
                int seen = 0, inSight = 0;
                std::vector<Hit> hits;
                for (Vector2 pixel; pixel.X < Interface::Current().Size().X; pixel.X += raster)
                    for (pixel.Y = 0; pixel.Y < Interface::Current().Size().Y; pixel.Y += raster)
                    {
                        Physics::CastAll(RaycastExt::RaycastGetRay(pixel), hits, {.Length = 50});
                        // Only a ray whose first hit is the boulder itself counts. Where the sky
                        // is hit, or something stands before it, a press would not reach it
                        // either.
                        if (hits.empty() || &hits.front().GetObject() != &block.GetObject())
                            continue;
                        ++seen;
                        inSight += PlayerLinks::IsInVision(hits.front().Point);
                    }
                // More than nine in ten of the boulder's visible points must lie within his sight;
                // of 200 that is 181 or more. If none was visible the check fails too, as 0 is not
                // greater than 0.
                EXPECT_GT(inSight, 0.9 * seen);

                // A weaker hero's sight ends before the far side, which is seen once the boulder lies before him.
                HeroUnit().CombatProfile->Common.Vision.SetValue(4);
                PutHero(player, block.Position() + Vector3::Forward * 3);
                auto& camera = *CameraSystem::I;
                // The camera is turned half round from where it looks now, whatever that angle is,
                // so that the boulder goes out of the picture and the hint to turn has a reason to
                // come.
                camera.RotateImmidiate(camera.CamRoot->Angles().Y + 180);
                player.Await(LocalText::Get("TutorTurn"));
                player.Look("Turn");
            }));
    }

    // The crate offers it once in his life; here he has left the game right after that talk.
    TEST_P(LongTutorialRoadTest, TheForgeOpensForWhoHasOnlyOpenedTheCrate)
    {
        MakeHeroAt(ELocation::T1Landing, T::T05Chests, {ETask::T3HealBox, ETask::T4Mobs});
        // The hero made above is changed once more before the run, as MakeHeroAt sets only the
        // chapter, the step and the quests.
        Arrange(
            [](Trelvane::Server::Profile& profile) // he has nothing to fight with yet
            {
                profile.Player->GetCurrentCharacter()->Equipment->RightWeapon =
                    BaseWeaponTypes::NoWeapon().ToWeapon(ERarety::Regular, 0);
            });
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                AllowWords();
                player.Await("the quest of the forge", [] { return HasQuest(ETask::T5Craft); });
                player.Wait(3);
                UIPlayController::I->CloseCurrentUI(); // the offer to skip it all
                // Closing the offer must leave the step alone. That shows that the forge, when it
                // opens below, is opened by the crate and not by a step that has moved on.
                EXPECT_EQ(Step(), T::T05Chests);
                T1LandingController::I->Quest05Chests[0]->GetComponent<BoxController>()->OpenWithoutEffect();
                player.Await("the forge", [] { return CraftController::I != nullptr; });
                player.Look("Forge", 3);
            }));
    }

    // With the weapon that he has landed with, his quest there is over. The captain still greets who has fallen on the
    // way, when the world's screen is about to go.
    TEST_P(UprightTutorialRoadTest, WhoHasLeftTheFirstPuzzlesIsLedBackToThem)
    {
        MakeHeroAt(ELocation::T1Landing, T::T07OpenWay, {ETask::T3HealBox, ETask::T4Mobs, ETask::T5Craft});
        // Forge is set to 1 in the stored quest profile, on top of the step T07OpenWay. The two
        // tests below arrange the same state before they begin.
        Arrange([](Trelvane::Server::Profile& profile)
                { profile.Player->GetCurrentCharacter()->QuestProfile->SetVar("Forge", 1); });
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                AllowWords();
                DeclineToSkip(player);
                // The moment matters: the world's screen is just going. The greeting is asked for
                // from the server here, so that its talk arrives while the forge is still opening.
                player.PlayUntil("the way into the forge", [] { return !UIController::IsInGame(); });
                ServerController::Game->SendDialogAnswer("NewRecruit01", true, EMob::Capitan, std::nullopt);
                player.AwaitServer(&TaskMapQuestControllerSingle::IsDialogShown);
                player.Await("the board", [] { return CraftController::I && CraftController::I->Initiated; });
                player.Look("Greeting", 2);
                // The board has been set up by now, and the talk must have outlived that change
                // and still lie over it.
                EXPECT_TRUE(TaskMapQuestControllerSingle::IsDialogShown());
                // While the interface is locked a press is lost. Only after the lock has gone can
                // the close button be pressed and the lesson below come free.
                player.Await("the good hero, until whom no tap counts", [] { return !Interface::IsLocked(); });
                player.Press(MiddleOf(*TaskMapQuestControllerSingle::I->RightPanel->CloseButton));
                player.Await("the lesson below it", [] { return !TaskMapQuestControllerSingle::IsDialogShown(); });
                player.Look("Lesson", 3);
            }));
    }

    // Any page hides the world, as the forge does.
    TEST_P(LongTutorialRoadTest, WhatHeOpensOnTheWayToTheForgeLeavesItsFirstLessonFree)
    {
        MakeHeroAt(ELocation::T1Landing, T::T07OpenWay, {ETask::T3HealBox, ETask::T4Mobs, ETask::T5Craft});
        Arrange([](Trelvane::Server::Profile& profile)
                { profile.Player->GetCurrentCharacter()->QuestProfile->SetVar("Forge", 1); });
        // Both runs use the hero that was arranged above, and he is not made again between them.
        // In the first he opens a page and closes it; in the second he presses the map's button
        // and closes nothing.
        for (const bool hasClosed : {true, false})
            ASSERT_TRUE(PlayInWorld(
                [hasClosed](Newcomer& player)
                {
                    AllowWords();
                    DeclineToSkip(player);
                    player.PlayUntil("his printer", [] { return static_cast<bool>(UIPlayController::I->PrinterInst); });
                    hasClosed ? UIObjects::Lootboxes()->SetActive(true)
                              : player.Press(MiddleOf(*Shown<DaylikTaskInformer>()->MapButton)); // nothing may open
                    player.Wait(0.5F);
                    if (hasClosed)
                        UIPlayController::I->CloseCurrentUI();
                    player.Await("the board", [] { return CraftController::I && CraftController::I->Initiated; });
                    player.Look(hasClosed ? "Closed" : "Open", 3);
                    // Neither a talk nor the big map may lie over the board when it is ready. Both
                    // are asked for after each run, as either would cover the lesson.
                    EXPECT_FALSE(TaskMapQuestControllerSingle::IsDialogShown());
                    EXPECT_FALSE(UIObjects::IsActive<TaskMapControllerBig>());
                }));
    }

    // He has forged his sword already, and each crate wants a key now.
    TEST_P(LongTutorialRoadTest, WhoBeginsTheFirstChapterAnewComesPastTheForge)
    {
        MakeHeroAt(ELocation::T1Landing, T::T07OpenWay, {ETask::T3HealBox, ETask::T4Mobs, ETask::T5Craft});
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                profile.Player->GetCurrentCharacter()->QuestProfile->SetVar("Forge", 1);
                // An entry under this recipe is enough to say that the sword is made; its result
                // is left empty.
                profile.Player->QuestReciepts["Quest0_3"] = MakeRef<CraftResult>();
            });
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                AllowWords();
                AllowError("SetTutorialStep");
                player.Await("the quest of the first land", [] { return HasQuest(ETask::T7CaptureTerra); });
                player.Wait(2);
                // He is sent to the chapter in which he already is, so it begins from the start.
                // The two checks below ask for its first quest and for an early step to prove it.
                UIController::I->GoToNewLocation(ELocation::T1Landing, ETask::None);
                EnterWorld(player);
                EXPECT_TRUE(HasQuest(ETask::T3HealBox));
                EXPECT_LE(Step(), T::T03CapHelp);
                player.Look("Anew");
                // Makes the turn for PlayUntil: it reports the quest's count to the server until
                // the next quest has come. The inner lambda must copy the quest, since this
                // parameter is gone once finish has returned; the player lives as long as the
                // script.
                const auto finish = [&](ETask quest)
                {
                    return [&player, quest]
                    {
                        ServerController::Game->SendDaylikAddCount(quest, 10);
                        player.Wait(1);
                    };
                };
                player.PlayUntil("the bugs", [] { return HasQuest(ETask::T4Mobs); }, finish(ETask::T3HealBox));
                player.PlayUntil("the crates", [] { return HasQuest(ETask::T5Craft); }, finish(ETask::T4Mobs));
                player.Look("Crates", 3);
                T1LandingController::I->Quest05Chests[0]->GetComponent<BoxController>()->OpenWithoutEffect();
                // The empty action is deliberate. He does nothing himself, so the quest can come
                // only from the opened crate, and the forge has to be passed without any play.
                player.PlayUntil("the quest of the first land", [] { return HasQuest(ETask::T7CaptureTerra); }, [] {});
                player.Look("PastTheForge", 3);
            }));
    }

    // It ends the chapter: without a weapon he would meet its boss.
    TEST_P(LongTutorialRoadTest, WhoFreesTheFirstLandTooEarlyTakesItWithItsQuest)
    {
        MakeHeroAt(ELocation::T1Landing, T::T05Chests, {ETask::T3HealBox, ETask::T4Mobs});
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                AllowWords();
                const MapPos cell(0, 1);
                // The land is asked for at each use and no pointer to it is kept, so the script
                // does not hold on to a view that has been replaced.
                const auto land = [cell] { return ServerComponentsExt::GetTerra(cell); };
                PutHero(player, land()->GetTransform().Position());
                const auto free = [&] // unless the guide leads him away
                {
                    if (PlayerLinks::PlayerMapPos() != cell)
                        return player.GoTo(land()->GetTransform().Position());
                    KillAll(false);
                };
                player.PlayUntil("a free land", [&] { return !land()->HasEnemies(); }, free);
                player.Wait(3);
                player.Look("Freed");
                // A land that is free too early must not call for its flag to be tapped. A place
                // may have no effect at all, which is as good as one that is switched off.
                for (const auto& place : land()->FlagPositions())
                    EXPECT_FALSE(place->Effect && place->Effect->IsActive());

                // The crate and the forge are passed over by completing their quest directly. The
                // quest of the land then has to come, and the land that was freed long ago must
                // still let itself be taken for it.
                ChapterController::CompleteTarget(ETask::T5Craft);
                player.PlayUntil("the quest of the first land", [] { return HasQuest(ETask::T7CaptureTerra); });
                player.TakeTerra(cell);
                player.PlayUntil("the way on", [] { return Step() >= T::T07CaptureTerraOk; });
            }));
    }

    // And reminded, if he has missed it.
    TEST_P(LongTutorialRoadTest, WhoHasFreedALandIsToldToTapItsFlag)
    {
        MakeHeroAt(ELocation::T2Allies, T::T09CaptureTerraBegin, {ETask::T8Brutos});
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                AllowWords();
                const MapPos cell(2, 1);
                const auto land = [cell] { return ServerComponentsExt::GetTerra(cell); };
                const auto words = LocalText::Get("TutorFlag");
                const auto isTold = [&] { return player.Sees(words); };
                // One turn: back to the land if he has left it, else the enemies there are killed
                // if any are left. It serves both waits, so he also stays on the land until the
                // reminder.
                const auto free = [&]
                {
                    if (PlayerLinks::PlayerMapPos() != cell)
                        return player.GoTo(land()->GetTransform().Position());
                    if (land()->HasEnemies())
                        KillAll(false);
                };
                player.PlayUntil("the way to the flag", isTold, free);
                EXPECT_FALSE(land()->HasEnemies());
                player.Look("Flag");
                // The words must first be gone. Otherwise the next wait would end at once on the
                // first hint and prove nothing about the reminder.
                player.AwaitGone(words);
                player.PlayUntil("the reminder", isTold, free); // a hint may come first
            }));
    }

    // Whose task he has taken on has nothing more to say until it is done.
    TEST_P(LongTutorialRoadTest, TheGuideLeadsToWhoStillAsks)
    {
        MakeHeroAt(ELocation::T2Allies, T::T10LoyalistsBegin, {ETask::T8Brutos, ETask::T9Harvest});
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                AllowWords();
                Link<SimulyantProfile> taken;
                player.PlayUntil(
                    "somebody with work to do", [&] { return taken.Get() != nullptr; },
                    [&]
                    {
                        player.AskTheWay();
                        // Somebody whose task is already fulfilled is passed over, because he
                        // would have something to say again when it is handed in. If several fit,
                        // the last one found is kept.
                        for (auto* who : Scenes::FindComponents<SimulyantProfile>())
                            if (who->Daylik && !ServerComponentsExt::CanComplete(*who->Daylik))
                                taken = who;
                    });
                ServerController::Game->SendDaylikComand(taken->Daylik, EDaylikAction::Take);
                player.Await("his sign is gone", [&] { return taken->Daylik->IsTaked(); });
                DaylikTaskInformer::I->ActiveDaylik = // as soon as an earlier errand is done
                    PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(ETask::T10Loyalists);
                // He is put right beside the one whose task he has taken, the nearest person the
                // guide could choose. It must nevertheless point elsewhere, which is seen by
                // comparing the addresses of the two transforms.
                PutHero(player, taken->GetTransform().Position());
                player.Wait(2);
                EXPECT_NE(DaylikTaskInformer::ActiveTaskTarget.Get(), &taken->GetTransform());
                player.Look("Another", 1);
            }));
    }

    TEST_P(LongTutorialRoadTest, WhoLeavesBeforeTheRadarIsMendedIsLedBackToIt)
    {
        MakeHeroAt(ELocation::T3Defence, T::T11RadarCaptured, {});
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                AllowWords();
                const auto& radar = T3DefenceController::I->Radar;
                // The radar may not stand yet when the world is entered, so it is tested before
                // its transform is compared with the guide's target. The distance of 8 below is
                // the one from which MendRadar begins to look for the price.
                player.Await("the way to the radar",
                             [&] { return radar && DaylikTaskInformer::ActiveTaskTarget == &radar->GetTransform(); });
                player.Look("Way", 2);
                player.PlayUntil(
                    "the radar", [&] { return PlayerLinks::IsNear(radar->GetTransform().Position(), 8); },
                    [&] { player.FollowGuide(); });
                player.Look("Radar", 2);
            }));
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
        // The refugees' quest may still be ending then.
        QuitAndComeBack(ELocation::T4Boss,
                        [] { return Step() >= T::T15OutpostBegin && !HasQuest(ETask::T14Refugees); });
    }

    // Without him a beginner has no chance against the mage.
    TEST_P(LongTutorialRoadTest, TheCaptainComesToTheLastAttack)
    {
        MakeHeroAt(ELocation::T3Defence, T::T13EnergyBoss, {ETask::T11Radar, ETask::T12Defence, ETask::T13Energy});
        ASSERT_TRUE(PlayInWorld(
            [this](Newcomer& player)
            {
                AllowWords();
                HeroUnit().IsNoDamage = true; // or he would be woken beside him
                PutHero(player, {34, 0, -8});
                player.Await("the captain",
                             []
                             {
                                 const auto* captain = NpcSpawnPointController::GetNpc(EMob::Capitan, false);
                                 return captain && PlayerLinks::IsNear(captain->GetTransform().Position(), 8);
                             });
                player.Look("Together");
                // Counts the enemies of this one kind by their Id. The number is taken before the
                // connection is cut and compared after it is back.
                const auto crocodiles = []
                {
                    return std::ranges::count(PersonList::I().Enemies(), EMob::SpecCroc,
                                              [](const auto& enemy) { return enemy->Id; });
                };
                const auto before = crocodiles();
                // The server is stopped in the middle of the attack and started again. The client
                // does not go on by itself here: he sees the message, taps to connect, and the
                // script waits until the return is complete before it looks at the step.
                Server.Stop();
                player.Await(LocalText::Get("NoConnection"));
                Server.Start();
                player.Tap(LocalText::Get("ConnectAgain"));
                player.AwaitGone(LocalText::Get("NoConnection"));
                player.AwaitServer([] { return !ServerController::I->IsComingBack(); });
                player.Wait(2);
                EXPECT_EQ(Step(), T::T13EnergyFinal);
                // Fewer are allowed, as some may have fallen in the meantime. More would mean that
                // the attack has been spawned a second time.
                EXPECT_LE(crocodiles(), before) << "it does not begin again";
                // His protection has served until the captain stood beside him and the connection
                // was back. The rest of the fight is played without it.
                HeroUnit().IsNoDamage = false;
                player.PlayUntil(
                    "end of the mage", [] { return Step() >= T::T13EnergyFinalDialog; },
                    [&] { player.SeekEnemies(MapPos(1, 0), true); });
            }));
    }

    TEST_P(UprightTutorialRoadTest, TheHintsBehindTheStory)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                auto& player = *profile.Player;
                // The assignment leaves this one hint as already had and clears the others. Flag
                // and Capsule are among those cleared, so the check in LearnAboutLand proves that
                // he was given them in this run.
                player.Tutorial.Addition = ETutorialExpress::CapitanGoOut;
                // The story's prizes. Without them he can lose his last life at the first land, and be in the lobby.
                player.Bonuses.Add(EBonus::HealBox, 10);
                player.AddMoney(ECurrency::Life, 10, ECurrencySource::None);
            });
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                AllowWords();
                LearnAboutLand(player);
            }));
    }

    // All of it by the pointer, and nothing arranged. The protection of who has just landed ends by the game's time.
    TEST_P(LongTutorialRoadTest, FromTheFirstStartToTheHintsBehindTheStory)
    {
        // The clock is declared first because both the server's program and the script hold it by
        // reference; it has to outlive them. The server is started through it, and the script
        // follows it before anything else.
        GameClock time;
        Server.Newcomers = "story";
        Server.Program = [&time](const std::string& folder, int port) { time.Serve(folder, port); };
        ASSERT_TRUE(Roads::RoadTest::Play(
            [&time](Newcomer& player)
            {
                time.Follow();
                AllowWords();
                player.MakeFirstHero();
                // The chapters are plain functions called in the order of the story. Each one up
                // to the boss ends when the next place is reached, and the world there is entered
                // at the top of the next turn.
                for (const auto& chapter : {&PlayLanding, &PlayAllies, &PlayDefence, &PlayBoss, &LearnAboutLand})
                {
                    EnterWorld(player);
                    // The name is taken before the chapter is played. By its end the model already
                    // names the next place, and his falls would be told under the wrong one.
                    const auto name = NameOf(PlayerModel::Location().Id);
                    chapter(player);
                    player.TellFalls(name);
                }
            }));
    }

    // From his first hero on.
    TEST_P(TutorialRoadTest, WhoSkipsItAll)
    {
        Server.Newcomers = "story";
        ASSERT_TRUE(Roads::RoadTest::Play(
            [](Newcomer& player)
            {
                AllowError("force enable Armor");
                player.MakeFirstHero();
                player.Await(LocalText::Get("LandClickToStart"));
                player.Press(Interface::Current().Size() / 2);
                player.Await("the offer to skip", [] { return Shown<TutorialSkipController>(); });
                // The press comes at the very moment the offer appears and must not count, so that
                // nobody skips the story by a tap meant for something else. A tenth of a second
                // later no question may be there; only after two seconds does he really choose.
                player.Press(MiddleOf(*Shown<TutorialSkipController>()->Skip->Button)); // it has just come
                player.Wait(0.1F);
                EXPECT_FALSE(player.Sees("#Sure/Yes"));
                player.Wait(2);
                player.Tap("#Leave/Go");
                // Choosing to leave is not yet leaving. The map is still the chapter's while the
                // question is open, and only the answer below changes it.
                EXPECT_TRUE(GlobalMapGenerator2::Model->IsChapter());
                player.Look("Sure");
                player.Tap("#Sure/Yes");
                player.PressPlay();
                player.Await(LocalText::Get("LandClickToStart"));
                EXPECT_FALSE(LoadingSystem::I->TutorRoot->IsActive()) << "the chapter's goals are behind him";
                player.Look("Loading");
                EnterWorld(player);
                // Both sides are asked: the player's progress says that the tutorial is over, and
                // the map he stands on is no longer a chapter's.
                EXPECT_FALSE(PlayerModel::IsTutorial());
                player.Look("Land", 2);
                EXPECT_FALSE(GlobalMapGenerator2::Model->IsChapter());
            }));
    }

    WALK(TutorialRoadTest, Twice)
    WALK(LongTutorialRoadTest, Once)
    WALK(UprightTutorialRoadTest, Upright)
}
