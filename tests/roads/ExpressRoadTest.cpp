// The hints behind the story: each comes at its occasion, and who follows it gets to its end.

#include "ErrorWatch.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/windows/BuildButtonsController.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/map/KillAll.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/chat/ChatController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/cards/DaylikController.h"
#include "client/terrain/props/TransportShip.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CameraHelperController.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/FloatSelectionController.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EquipmentFactory.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/progress/EHelp.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/quests/tasks/ETask.h"
#include "common/social/PlayerSocialism.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Scenes.h"
#include "roads/BattleRoad.h"
#include "roads/SocialRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;
    using Tutor = ETutorialExpress;

    namespace
    {
        // A hint that comes again.
        void Forget(Player& player, Tutor hint)
        {
            // A reference, so the change lands in the player who was passed: the profile's while a
            // lesson is arranged, the client's own during play. Only the bits of this hint are
            // cleared.
            auto& had = player.Tutorial.Addition;
            had = static_cast<Tutor>(ToNumber(had) & ~ToNumber(hint));
        }

        // One hint to be tested, as Learn and Follow take it. Arrange and Meet may be left empty
        // and are then skipped; without IsLearnt, Follow uses its own rule. A Hint that is left
        // out becomes zero and so names no flag. Designated initialisers have to keep the order of
        // these fields.
        struct Lesson
        {
            std::string Name;
            Tutor Hint;
            std::function<void(Trelvane::Server::Profile&)> Arrange;
            std::function<void(Newcomer&)> Meet; // its occasion
            std::function<bool()> IsLearnt;      // else once nothing more is shown for a while
        };

        // Asks the client's copy of the player, which is at hand during play. Learn looks into the
        // profile itself afterwards.
        bool HasHad(Tutor hint)
        {
            return HasAll(PlayerModel::I->Player->Tutorial.Addition, hint);
        }

        // Taps what the rings show and what the bubbles explain, and keeps a picture of each. Answers how many there
        // were.
        int Follow(Newcomer& player, const Lesson& lesson)
        {
            // In seconds: how long a hint may take to open before its picture and to go after the
            // tap, and how long nothing must be shown before a lesson without IsLearnt is over.
            constexpr float opening = 0.6F, quiet = 8;

            // Starts at the present moment, so a lesson without its own IsLearnt lasts more than 8
            // seconds even if no hint ever comes.
            float lastShown = Times::TimeFromStartup;
            // Asking has an effect: while a hint is shown or waits its turn, lastShown moves on.
            // With the last hint seen at second 20, the default rule is met after second 28,
            // provided that the flag is set too. Ask it at every poll, or the quiet time would be
            // counted from too early.
            const auto isLearnt = [&]
            {
                if (TutorialHelper::InProcessOrWait())
                    lastShown = Times::TimeFromStartup;
                return lesson.IsLearnt ? lesson.IsLearnt()
                                       : HasHad(lesson.Hint) && Times::TimeFromStartup > lastShown + quiet;
            };
            // The controller may be shown while its circle is inactive, so both are checked. The
            // other lambdas only ask whether the result is null.
            const auto ring = []() -> const Transform*
            {
                const auto* circle = Shown<CircleHelperController>();
                return circle && circle->Circle->IsActive() ? circle->Circle.Get() : nullptr;
            };
            // A dialog matters only while a hint is running or waiting behind it; any other dialog
            // does not end the wait for the next step.
            const auto isPutOff = [] // by somebody whom a gesture has met, or who lies over the ring
            { return TaskMapQuestControllerSingle::IsDialogShown() && TutorialHelper::InProcessOrWait(); };
            // A hint has one of three forms: a ring, a bubble of words, or a lesson in moving the
            // camera.
            const auto isShown = [&]
            { return ring() || Shown<CommonHelperController>() || Shown<CameraHelperController>(); };
            int shown = 0;
            for (int step = 1;; ++step)
            {
                // isLearnt stands first, so it is evaluated at each poll and keeps lastShown up to
                // date even when one of the others is true.
                player.Await(fmt::format("step {0} of {1}", step, lesson.Name),
                             [&] { return isLearnt() || isShown() || isPutOff(); });
                // The wait does not tell which condition ended it, so this one is asked again. It
                // wins over a hint that is still on the screen.
                if (isLearnt())
                    return shown;
                // Adds 1 for a hint and 0 for a dialog that merely puts one off. A topic that
                // brings only dialogs thus still counts as showing nothing.
                shown += isShown();
                player.Look(fmt::format("{0}{1}", lesson.Name, step), opening);
                player.FollowHint();
                // Time for the tapped hint to go, or the next step might find the same one and
                // count it twice.
                player.Wait(opening);
            }
        }

        // A topic by itself, without an occasion that could tell whether he has had it.
        void FollowTopic(Newcomer& player, const std::string& name)
        {
            // Only the name is given, so there is no flag to wait for and the default rule ends it
            // after the quiet time. It therefore costs more than 8 seconds each time, and returns
            // only when the topic is over.
            EXPECT_GT(Follow(player, {.Name = name}), 0) << name << " shows nothing";
        }

        // Only sends the command. What it brings about comes later, so callers wait for a hint or
        // a state and do not read a result here.
        void Command(EServerCommand command)
        {
            ServerController::Game->SendAddBonus(command);
        }

        // Looks the equipment up anew at each call. Conditions that are polled should call it
        // again and not keep the reference, as the character may have changed his things in
        // between.
        const CharacterEquipment& Worn()
        {
            return *PlayerModel::I->Character->Equipment;
        }

        void Add(Trelvane::Server::Profile& profile, const Ref<BaseEquipment>& item)
        {
            // Many of these items are deep clones of a worn weapon and would otherwise carry its
            // id into the inventory.
            item->NewId();
            profile.Inventory->TryAddToInventory(item, true);
        }

        // Replaces the whole list, so this task is the only one he has afterwards. The count is
        // how much the task asks for.
        void AddTitanTask(Trelvane::Server::Profile& profile, int count)
        {
            auto task = MakeRef<Daylik>(ETask::Titan, EDuration::Main);
            task->Giver = EMob::GeneralArgus;
            task->Tasks.resize(1);
            task->Tasks.front().Count = count;
            profile.Map->EditHolding().Dayliks->Dayliks = {task};
        }

        // Ordered long ago: it lands in so many seconds.
        void AddShip(Trelvane::Server::Profile& profile, int seconds)
        {
            // The ship begins as a copy of his first building and so takes over its owner, place
            // and other values; only the id, the place and the time are then changed. The land
            // must have at least one building, as front() of an empty list is undefined.
            const auto& home = *profile.Map->EditBuildings().Buildings.front();
            auto ship = MakeRef<Building>(home);
            ship->Id = EBuilding::TransportShip;
            // Beside the building it was copied from, not upon it.
            ship->X += 9;
            // T is the start of the flight, counted back from the landing: with 12 seconds, T plus
            // FlightSeconds is 12 seconds from now.
            ship->T = Times::After(seconds) - TransportShip::FlightSeconds;
            profile.Map->EditBuildings().Buildings.push_back(ship);
        }

        // The map of the planet, in the menu of his hero.
        void OpenPlanet(Newcomer& player)
        {
            UIController::I->SwitchScreen(EScreen::InnerUI, false, ESubScreen::InnerOutfit, true);
            player.Await("#MapSection");
            player.Wait(2);
            player.Tap("#MapSection");
        }

        // Its end is explained as long as it can be hurried.
        void WinAFight(Newcomer& player)
        {
            Summon(EMob::BugWarrior, 4);
            // Each wait is for the state that the next line builds on: there must be a fight
            // before its enemies are killed, and the timer must run before its hint is asked for.
            player.Await("the fight", [] { return PlayerLinks::IsBattle; });
            KillAll(false);
            player.Await("its end", [] { return SpawnSystem::I->IsCooldownTimerStarted; });
            TutorialHelper::ShowHelp(EHelp::BattleClose, false);
        }

        // Somebody with empty hands, who has found something.
        void FindWeapon(Newcomer& player)
        {
            // Held here because the id is needed for the request, and the hand holds something
            // else after it.
            const auto weapon = Worn().RightWeapon;
            ServerController::Game->SendUnWearEquipment(weapon->_id, EEquipmentPlace::RightHand);
            // An empty hand still has a weapon object, for which IsKulak is true, so RightWeapon
            // can be dereferenced without a check.
            player.Await("the bare hand", [] { return Worn().RightWeapon->IsKulak(); });
        }
    }

    // The fixture for one hint at a time. A test calls MakePupil once and then Learn for each
    // lesson; the lessons share that pupil, so what one leaves in his profile is there for the
    // next unless its Arrange replaces it.
    class ExpressRoadTest : public WorldRoad
    {
    protected:
        // A developer's commands stand for what takes others days.
        void MakePupil()
        {
            MakeHero(&Calm);
            MakeDeveloper();
        }

        // Marks every hint as had except the one in question, plays until it is learnt, and then
        // checks that the profile has kept it. Other hints thus cannot get in the way, unless the
        // lesson forgets them too.
        void Learn(const Lesson& lesson)
        {
            SCOPED_TRACE(lesson.Name);
            Arrange(
                [&](Trelvane::Server::Profile& profile)
                {
                    auto& had = profile.Player->Tutorial.Addition;
                    // Sets every flag, whatever he had before; then the one to be tested is taken
                    // out. With flags 1, 2 and 4 and the hint 2, the value becomes 7 and then 5.
                    for (const auto hint : ValuesOf<Tutor>())
                        had = static_cast<Tutor>(ToNumber(had) | ToNumber(hint));
                    had = static_cast<Tutor>(ToNumber(had) & ~ToNumber(lesson.Hint));
                    // After the flags, so that a lesson can call Forget for a second hint. Were it
                    // earlier, the loop would set that flag again.
                    if (lesson.Arrange)
                        lesson.Arrange(profile);
                });
            EXPECT_TRUE(PlayInWorld(
                [&](Newcomer& player)
                {
                    for (const auto* words : {"able TransportShip", "Destroy TransportShip", // the ghost's log
                                              "BuildingTurretFinish"}) // nothing is shown at the end of its lesson
                        AllowError(words);
                    // The occasion comes before Follow, which only waits for hints and does not
                    // cause them.
                    if (lesson.Meet)
                        lesson.Meet(player);
                    // The count is not checked here, since a lesson is judged by its flag and some
                    // end by what he has done.
                    Follow(player, lesson);
                    player.Look(lesson.Name + "Learnt", 1.5F); // a page may still be on its way
                }));
            // Reads the profile after the play is over. HasHad would only show that the client
            // knows of the hint, not that it was stored.
            Arrange([&](const auto& profile)
                    { EXPECT_TRUE(HasAll(profile.Player.Read().Tutorial.Addition, lesson.Hint)); });
        }
    };

    // What every newcomer meets soon.
    class FirstHintsRoadTest : public ExpressRoadTest
    {
    };

    TEST_P(FirstHintsRoadTest, HisGear)
    {
        MakePupil();
        // Ends when the flag is set and a weapon is back in his hand. The flag alone could come
        // before he has taken the weapon, and the rest of the way would go untested.
        Learn({.Name = "Weapon",
               .Hint = Tutor::TakeWeapon,
               .Meet =
                   [](Newcomer& player)
               {
                   FindWeapon(player);
                   player.Await("the words", [] { return Shown<CommonHelperController>() != nullptr; });
                   player.Look("Portrait", 1);
                   // The first step is made by hand: he presses his own portrait, and Follow takes
                   // over from there.
                   player.Press(MiddleOf(*UIPlayController::I->PlayerBar->ArmorButton)); // as they say
               },
               .IsLearnt = [] { return HasHad(Tutor::TakeWeapon) && !Worn().RightWeapon->IsKulak(); }});
        // Has no Meet, as entering the world with better armour in the bag is occasion enough. It
        // ends once he wears something else than a prisoner's armour, and Learn checks the flag
        // afterwards.
        Learn({.Name = "Armour",
               .Hint = Tutor::Armor,
               .Arrange =
                   [](auto& profile)
               {
                   Add(profile,
                       EquipmentFactory::GetArmorTypeByLuck(ERarety::Rare, ERarety::Rare, 50, EHeroRace::Admar));
                   // Has to count as a prisoner's armour, or IsLearnt would be true at the first
                   // poll and no hint would be followed.
                   profile.Player->GetCurrentCharacter()->Equipment->Armor = EquipmentFactory::CreateTutorArmor();
               },
               .IsLearnt = [] { return !Worn().Armor->IsPrisoner(); }});
    }

    TEST_P(ExpressRoadTest, ABetterWeapon)
    {
        MakePupil();
        Learn({.Name = "Upgrade",
               .Hint = Tutor::UpgradeWeapon,
               .Arrange =
                   [](auto& profile)
               {
                   // Three equal copies besides the one in his hand. Each is cloned on its own, so
                   // each Add gives a new id to a separate object.
                   for (int i = 0; i < 3; ++i)
                       Add(profile,
                           Serialization::DeepClone(profile.Player->GetCurrentCharacter()->Equipment->RightWeapon));
               },
               .Meet = [](auto&) { ServerController::Game->SendGetInventory(); },
               .IsLearnt =
                   []
               {
                   // A weapon may have no special attack, hence the check for null before
                   // IsBlocked. It is read through Worn() at each poll, because an upgrade may put
                   // another weapon into his hand.
                   const auto& attack = Worn().RightWeapon->SpecialAttack;
                   return HasHad(Tutor::UpgradeWeapon) && attack && !attack->IsBlocked();
               }});
    }

    TEST_P(FirstHintsRoadTest, HisLand)
    {
        MakePupil();
        // Without IsLearnt, so it ends when the flag is set and nothing has been shown for 8
        // seconds.
        Learn({.Name = "Loot",
               .Hint = Tutor::Loot,
               .Arrange =
                   [](auto& profile)
               {
                   // Cloned, so that the new id and task do not change the box that GetOpros
                   // returns.
                   const auto box = Serialization::DeepClone(Lootbox::GetOpros());
                   box->NewId();
                   box->Task = ETask::T4Mobs;
                   // The only box he has, whatever was in the list before.
                   profile.Boxes->List = {box};
               },
               .Meet = [](auto&) { Command(EServerCommand::AddBigPrize); }});
        // Ends as soon as a drone is on order. Gold is given beforehand so that he can pay for
        // what the hint leads him to.
        Learn({.Name = "Delivery",
               .Hint = Tutor::DronOrder,
               .Arrange =
                   [](auto& profile)
               {
                   TakeDrones(profile);
                   profile.Player->AddGold(5000, ECurrencySource::None);
               },
               .Meet = [](auto&) { Command(EServerCommand::TestAddLikes); },
               .IsLearnt = [] { return PlayerModel::I->TerraPlayer->Slots.GetOrderedCount(EOrderType::Dron) > 0; }});
        Learn({.Name = "Tree",
               .Hint = Tutor::ProgressTree,
               .Arrange =
                   [](auto& profile)
               {
                   // A reference: the numbers are written into the holding itself, and a copy
                   // would leave the profile as it was.
                   auto& people = profile.Map->EditHolding().Counters;
                   people.Citizens = 20;
                   people.Loyalists = 7;
               },
               .Meet = [](auto&) { Command(EServerCommand::Loyalists); }});
    }

    TEST_P(ExpressRoadTest, HisPages)
    {
        // Makes a condition for IsLearnt: the flag is set and somebody is speaking. The inner
        // lambda takes the hint by value, since it is called long after hear has returned. As the
        // speech itself is the end, no quiet time is waited for.
        const auto hear = [](Tutor hint)
        { return [hint] { return HasHad(hint) && Shown<NotificationPersonController>(); }; };
        MakePupil();
        Learn({.Name = "Operations",
               .Hint = Tutor::UiOperation,
               .Meet = [](auto&) { UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopOperations); },
               .IsLearnt = hear(Tutor::UiOperation)});
        Learn({.Name = "Codex",
               .Hint = Tutor::UiCodex,
               .Meet = [](auto&) { UIPlayController::I->ShowCodex(); },
               .IsLearnt = hear(Tutor::UiCodex)});
        Learn({.Name = "Planet", .Hint = Tutor::UiMap, .Meet = &OpenPlanet, .IsLearnt = hear(Tutor::UiMap)});
        // Goes one step further than the lesson before: from the planet to one location and on to
        // its challenge. Its name has to be on the screen before the plate is tapped.
        Learn({.Name = "Location",
               .Hint = Tutor::UiMapKovcheg,
               .Meet =
                   [](auto& player)
               {
                   OpenPlanet(player);
                   player.Await(TextLocalExt::Name(ELocation::L5Kovcheg));
                   player.Wait(2);
                   player.Tap("#L5Kovcheg/Plate");
                   player.Wait(2);
                   player.Tap("#Challenge");
               },
               .IsLearnt = hear(Tutor::UiMapKovcheg)});
    }

    TEST_P(ExpressRoadTest, ACargoShip)
    {
        MakePupil();
        // Two hints are open here, TitanStart and Titan, so that one can lead on to the other. It
        // ends when the dummy of the capsule stands there; only TitanStart is checked in the
        // profile.
        Learn({.Name = "Titan",
               .Hint = Tutor::TitanStart,
               .Arrange =
                   [](auto& profile)
               {
                   AddTitanTask(profile, 1);
                   Forget(*profile.Player, Tutor::Titan);
               },
               .IsLearnt = [] { return CapsuleManager::I->Dummy() && CapsuleManager::I->Dummy()->IsActive(); }});
    }

    // It has been ordered, and lands soon. He sends off its load, and the captain goes.
    TEST_P(ExpressRoadTest, TheFirstLoad)
    {
        // A constant, so the lambda below can use it without a capture.
        constexpr int untilLanding = 12;

        MakePupil();
        Learn({.Name = "Captain",
               .Hint = Tutor::CapitanGoOut,
               .Arrange =
                   [](auto& profile)
               {
                   // Asks for 20, which is also the load put into the ship below, so sending it
                   // off once completes the quest.
                   AddTitanTask(profile, 20);
                   AddShip(profile, untilLanding);
                   profile.Player->AddMoney(ECurrency::DronYellow, 40, ECurrencySource::None);
               },
               .Meet =
                   [](Newcomer& player)
               {
                   // Relies on AddShip having placed one, as front() needs an element. The same
                   // object is kept through the whole lesson: its landing is awaited, then its
                   // load is set.
                   const auto ship = PlayerModel::I->GetBuildings(EBuilding::TransportShip).front();
                   player.Wait(3);
                   UIPlayController::I->CloseCurrentUI(); // the new quest's list has opened by itself
                   player.Look("CaptainHere", 2);
                   // The load can be sent only from a ship that has landed. With untilLanding at
                   // 12, several seconds of this wait are left after the pauses above.
                   player.Await("its landing", [&] { return ship->IsSpecOn(); });
                   player.Wait(25);
                   ship->Melt = 20;                               // citizens carry it there
                   Forget(*PlayerModel::I->Player, Tutor::Titan); // who knows their map is not led to it from a window
                   player.Tap(TextResource::Отправить);
                   // The tap only asks for the dispatch. Going on before the quest is completed
                   // would show the map and the cards in their old state.
                   player.Await("the quest",
                                []
                                {
                                    const auto quest = PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(ETask::Titan);
                                    return quest->State == EDaylikState::Completed;
                                });
                   player.Look("CaptainSent", 4);
                   UIPlayController::I->OpenTaskMap(MapStatus::Achiver); // the land rests behind it
                   player.Wait(20);
                   UIPlayController::I->CloseCurrentUI();
                   player.Await("the neighbours", [] { return IsMapShown(); }); // where the camera follows the ship
                   player.Wait(3);
                   player.Tap("#Location/Close");
                   player.Await("#Map");
                   player.Wait(3);
                   player.Tap("#Map");
                   player.Wait(2);
                   player.Look("CaptainQuest");
                   // Looks for the card of this quest among all that exist. Some may be inactive
                   // or without a quest, so both are checked before the id is read. The return
                   // leaves the loop with the first match; without one, nothing is pressed and
                   // Follow starts from the list.
                   for (const auto* card : Scenes::FindComponents<DaylikController>())
                       if (card->IsActive() && card->Daylik && card->Daylik->Id == ETask::Titan)
                           return player.Press(MiddleOf(*card->ChangeButton)); // which changes the cards
               }});
    }

    TEST_P(ExpressRoadTest, HisPartOfTheTitan)
    {
        MakePupil();
        Learn({.Name = "TitanPart",
               .Hint = Tutor::Titan,
               .Arrange =
                   [](auto& profile)
               {
                   AddTitanTask(profile, 1); // or the ship would fly off
                   // More than 80 minutes away, so it does not land while the lesson lasts.
                   AddShip(profile, 5000);
                   Forget(*profile.Player, Tutor::UiTitan);
               },
               .Meet =
                   [](Newcomer& player)
               {
                   player.Wait(4);
                   // Follows the first hint to its end, quiet time included, before the map is
                   // opened for the one that the lesson is about. The two would otherwise mix.
                   FollowTopic(player, "TitanInfo");
                   UIPlayController::I->CloseCurrentUI(); // the tap may have reached what the ring is around
                   player.Wait(1);
                   OpenMap(player);
               },
               .IsLearnt = [] { return PlayerModel::I->TerraPlayer->Social->TitanPart != nullptr; }});
        // Begins where the lesson before has left its task, so the list is emptied first. With
        // NextQuest at 1 the general has a quest to offer, and taking it is the occasion.
        Learn({.Name = "Greenhouse",
               .Hint = Tutor::Teplica,
               .Arrange =
                   [](auto& profile)
               {
                   auto& quests = *profile.Map->EditHolding().Dayliks;
                   quests.Dayliks.clear();
                   quests.GetQuestPerson(EMob::GeneralArgus)->NextQuest = 1;
               },
               .Meet =
                   [](Newcomer& player)
               {
                   // He accepts the general's offer. The list of the new quest then opens by
                   // itself and is closed, as it would cover what the hint points at.
                   player.Look("Commander", 3);
                   player.Tap("#Yes");
                   player.Await("the new quest's list", [] { return Shown<TaskMapControllerBig>() != nullptr; });
                   player.Wait(1);
                   UIPlayController::I->CloseCurrentUI();
               }});
    }

    TEST_P(ExpressRoadTest, HisMission)
    {
        MakePupil();
        Learn({.Name = "Mission",
               .Hint = Tutor::Mission,
               .Arrange =
                   [](auto& profile)
               {
                   auto& targets = *profile.Map->EditHolding().Targets;
                   // All three are one short of full, so a single win fills whichever of them it
                   // counts for: were the most 10, it would go from 9 to 10.
                   targets.TargetMain = targets.TargetSave = targets.TargetExplore = PlayerTargets::MaxProgress - 1;
               },
               .Meet = [](auto&) { Command(EServerCommand::Win); }});
        Learn({.Name = "AutoRun",
               .Hint = Tutor::AutoRun,
               .Arrange = [](auto& profile) { profile.Map->EditHolding().Reverse.Total = 5; },
               .Meet = [](auto&) { ReverseAttackSystem::I->SetTimeToAll(50); }});
    }

    // What no occasion behind the story shows, but chapters, dialogs and the console do.
    TEST_P(ExpressRoadTest, EveryOtherTopic)
    {
        MakePupil();
        // No hint is taken out of the flags, so none comes by itself. Each topic is asked for
        // directly in Meet, and the check of the profile has no flag to look for.
        Learn({.Name = "Topics",
               .Hint = Tutor::None,
               .Arrange =
                   [](auto& profile)
               {
                   profile.Map->EditHolding().Counters.AdditionCapsulesPoints = 3;
                   profile.Player->GetCurrentCharacter()->Levelup.LevelPoints = 1; // which his portrait tells of
                   profile.Player->AddGold(5000, ECurrencySource::None);
               },
               .Meet =
                   [](Newcomer& player)
               {
                   using enum EHelp;
                   AllowError("Param "); // a new hero has abilities that are still 0
                   // Each round starts in the open world, asks for one topic, follows it until it
                   // is quiet and clears the screen for the next. A topic that shows nothing fails
                   // under its own name, and the loop goes on.
                   for (const auto help :
                        {Camera, Map, EHelp::Shop, Avatar, TerraProgress, EHelp::Gold, EHelp::Flag, Citizens, UsePanel,
                         BuildingTurret, BuildingHarvester, Outpost, MoveLanding, TaskInfoCircle, BattleClose})
                   {
                       // The topic before may have led him into a menu or the shop, and closing
                       // that takes time.
                       player.Await("the world",
                                    [] { return UIController::I->SubScreen() == ESubScreen::OuterNormal; });
                       if (help == BuildingTurret) // ends where this one begins
                           TutorialHelper::ShowHelpDelay(BuildingRotateTurret);
                       // WinAFight asks for this topic itself once the fight is over, hence the
                       // else: it must not be asked for here as well.
                       if (help == BattleClose)
                           WinAFight(player);
                       else
                           TutorialHelper::ShowHelpDelay(help);
                       player.Wait(2);
                       FollowTopic(player, NameOf(help));
                       UIPlayController::I->CloseCurrentUI();
                       // Null when no chat is open, which is so for most topics.
                       if (auto* chat = Shown<ChatController>()) // his card is a page of it
                           chat->CloseButton->Click();
                       player.Wait(1);
                   }
               }});
    }

    // The same for the hero's menu.
    TEST_P(FirstHintsRoadTest, TopicsOfHisMenu)
    {
        MakePupil();
        // Two topics in a row: the first leads to a weapon in the menu, the second out of it
        // again. The cloned weapon gives him one in the bag to choose.
        Learn(
            {.Name = "Pages",
             .Hint = Tutor::None,
             .Arrange = [](auto& profile)
             { Add(profile, Serialization::DeepClone(profile.Player->GetCurrentCharacter()->Equipment->RightWeapon)); },
             .Meet =
                 [](Newcomer& player)
             {
                 player.Wait(3);
                 TutorialHelper::ShowHelp(EHelp::InnerWeapon, false);
                 player.Tap("#Advisor/Desk"); // who has his say first
                 // FollowTopic would take the advisor for a step that puts the hint off. With the
                 // ring awaited first, it starts at the hint itself.
                 player.Await("the ring over his hand", [] { return Shown<CircleHelperController>() != nullptr; });
                 FollowTopic(player, "InnerWeapon");
                 TutorialHelper::ShowHelp(EHelp::InnerClose, false);
                 FollowTopic(player, "InnerClose");
                 // Following InnerClose must really have closed the menu, not just made the ring
                 // go away.
                 EXPECT_TRUE(UIController::IsInGame());
                 player.Wait(2);
                 // Either the game lies on its side, or the button for turning it can be reached.
                 EXPECT_TRUE(UIPlayController::IsHorisontal || player.CanTap("#Turn"))
                     << "the new screen is upright too";
             }});
    }

    TEST_P(ExpressRoadTest, ANewDay)
    {
        // In seconds: 27 hours, 46 minutes and 40 seconds, so more than a whole day has passed
        // since he left.
        constexpr int longAgo = 100'000;

        // Three lessons share this arrangement and differ only in the flag that Learn takes out,
        // which decides who has something to say. Each ends as soon as somebody speaks, and Learn
        // then checks that it was about the right hint.
        const auto say = [this](const std::string& name, Tutor hint)
        {
            Learn({.Name = name,
                   .Hint = hint,
                   .Arrange =
                       [](auto& profile)
                   {
                       profile.Player->Account.LastExitGame = Times::Now - longAgo;
                       profile.Player->Account.DaysInGame = 3;
                       profile.Player->Rating.Days.Value = 0;
                   },
                   .IsLearnt = [] { return Shown<NotificationPersonController>() != nullptr; }});
        };
        MakePupil();
        say("Market", Tutor::Market);
        say("Cargo", Tutor::TitanEnd);
        say("NewLand", Tutor::NewLand);
        // The return after a long absence again, but with a ship that lands 12 seconds later. Asks
        // for the flag as well as for somebody speaking, since a person alone could be there for
        // the new quest.
        Learn({.Name = "ShipBack",
               .Hint = Tutor::Sessoin2,
               .Arrange =
                   [](auto& profile)
               {
                   profile.Player->Account.LastExitGame = Times::Now - longAgo;
                   AddTitanTask(profile, 20); // without it no ship lands
                   AddShip(profile, 12);
               },
               .Meet =
                   [](Newcomer& player)
               {
                   player.Wait(3);
                   UIPlayController::I->CloseCurrentUI(); // the new quest's list has opened by itself
               },
               .IsLearnt = [] { return HasHad(Tutor::Sessoin2) && Shown<NotificationPersonController>(); }});
    }

    // Who comes out of the story is led through his first tasks to the first wave.
    TEST_P(FirstHintsRoadTest, TheFirstQuarterOfAnHour)
    {
        // Does without MakePupil and Learn: no developer's commands, and no hint marked as had, so
        // all of them may come in the order of the story.
        MakeHero(
            [](auto& profile)
            {
                profile.Player->Tutorial.Addition = Tutor::None;
                auto& attacks = profile.Map->EditHolding().Reverse;
                attacks.Attacks.clear();
                attacks.Total = 0; // as a new land has them
                // The old attacks and their total are cleared before this, and the times are set
                // after it, since the loop can only change attacks that exist.
                attacks.GenerateReverseAttacks(profile.Map->Edit(), *profile.Player, false);
                for (const auto& attack : attacks.Attacks)
                    attack->Time = Times::Now - 60; // he has read for long before he entered
            });
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                for (const auto* words : {"able TransportShip", "Destroy TransportShip", // the ghost's log
                                          "nothing grows there", "has its report"})      // his days are short
                    AllowError(words);
                const auto isUnderAttack = [] { return !ReverseAttackSystem::I->ActiveAttacks.empty(); };
                // The attacks are a minute overdue when he enters. That none is active after these
                // 12 seconds shows that they wait for him and not for the clock.
                player.Look("Greeting", 12);
                EXPECT_FALSE(isUnderAttack()) << "nobody has asked him";
                player.KeepsPictures = true;
                // Plays on until the first attack is active. Whatever asks for an answer goes
                // first, and the guide is followed only when there is nothing to answer.
                player.PlayUntil("wave", isUnderAttack,
                                 [&]
                                 {
                                     if (!player.Answer())
                                         player.FollowGuide();
                                 });
                // The wave must not come before he has been led to his tasks.
                EXPECT_TRUE(HasHad(Tutor::Daylik));
                player.Look("Wave", 4);
            }));
    }

    // What is known of the land that he has left says nothing about the next one.
    TEST_P(FirstHintsRoadTest, TheFirstTasksAwaitHimOnHisNextLandToo)
    {
        // All hints are open again, as in the test above, but the attacks stay as MakeHero has
        // made them.
        MakeHero([](auto& profile) { profile.Player->Tutorial.Addition = Tutor::None; });
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                player.Wait(8); // the captain still speaks
                // Copied before he leaves, since the model shows another land afterwards.
                const auto left = PlayerModel::I->Terra->_id;
                UIController::I->GoToLobby(ESubScreen::LobbyLobby, 0);
                player.Await(LocalText::Get("Продолжить"));
                player.Wait(3);
                // The same location once more, so only the id tells the new land from the old one.
                UIController::I->GoToNewLocation(PlayerModel::I->Terra->Location, ETask::None);
                EnterWorld(player);
                // If this fails, it leaves only the lambda: the checks below would say nothing
                // about a next land.
                ASSERT_NE(PlayerModel::I->Terra->_id, left);
                const auto& quests = *PlayerModel::I->TerraPlayer->Dayliks;
                EXPECT_TRUE(quests.GetDaylik(ETask::Building));
                // Time for a flag to be set wrongly or an attack to begin, as neither would be
                // seen at the moment of entering.
                player.Wait(8);
                EXPECT_FALSE(HasHad(Tutor::Daylik)) << "he is not led to them any more";
                EXPECT_TRUE(ReverseAttackSystem::I->ActiveAttacks.empty());
                player.Look("NextLand");
            }));
    }

    // GoogleTest runs a TEST_P only with the parameters its suite is given, so another suite here
    // needs a line of this kind as well.
    WALK(FirstHintsRoadTest, Twice)
    WALK(ExpressRoadTest, Once)
}
