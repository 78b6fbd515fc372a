// The hints behind the story: each comes at its occasion, and who follows it gets to its end.

#include "client/base/landing/CapsuleManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/NotificationPersonController.h"
#include "client/toolkit/GameEvents.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EquipmentFactory.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/scenes/Scenes.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;
    using Tutor = ETutorialExpress;

    namespace
    {
        struct Lesson
        {
            std::string Name;
            Tutor Hint;
            std::function<void(Trelvane::Server::Profile&)> Arrange;
            std::function<void(ScriptedPlayer&)> Meet; // its occasion
            std::function<bool()> IsLearnt;            // else once nothing more is shown for a while
            bool IsRepeated = false;                   // until it has been followed, and the next thing is found
        };

        template <class T>
        T* Shown()
        {
            return Scenes::FindComponent<T>();
        }

        bool HasHad(Tutor hint)
        {
            return HasAll(PlayerModel::I->Player->Tutorial.Addition, hint);
        }

        // Taps what the rings show and what the bubbles explain, and keeps a picture of each.
        void Follow(ScriptedPlayer& player, const Lesson& lesson)
        {
            constexpr float opening = 0.6F, quiet = 8;

            float lastShown = Times::TimeFromStartup;
            const auto isLearnt = [&]
            {
                if (TutorialHelper::InProcessOrWait())
                    lastShown = Times::TimeFromStartup;
                return lesson.IsLearnt ? lesson.IsLearnt()
                                       : HasHad(lesson.Hint) && Times::TimeFromStartup > lastShown + quiet;
            };
            const auto ring = []() -> const Transform*
            {
                const auto* circle = Shown<CircleHelperController>();
                return circle && circle->Circle->IsActive() ? circle->Circle.Get() : nullptr;
            };
            for (int step = 1;; ++step)
            {
                player.Await(fmt::format("step {0} of {1}", step, lesson.Name),
                             [&] { return isLearnt() || ring() || Shown<CommonHelperController>(); });
                if (isLearnt())
                    return;
                player.Look(fmt::format("{0}{1}", lesson.Name, step), opening);
                if (const auto* place = ring())
                    player.Press(place->Position().XY());
                else if (const auto* bubble = Shown<CommonHelperController>())
                    player.Press(UIImages::PixelOf(*bubble->FonButton));
                player.Wait(opening);
            }
        }

        void Command(EServerCommand command)
        {
            ServerController::Game->SendAddBonus(command);
        }

        const CharacterEquipment& Worn()
        {
            return *PlayerModel::I->Character->Equipment;
        }

        void Add(Trelvane::Server::Profile& profile, const Ref<BaseEquipment>& item)
        {
            item->NewId();
            profile.Inventory->TryAddToInventory(item, true);
        }

        // Somebody with empty hands, who has found something.
        void FindWeapon(ScriptedPlayer& player)
        {
            const auto weapon = Worn().RightWeapon;
            ServerController::Game->SendUnWearEquipment(weapon->_id, EEquipmentPlace::RightHand);
            player.Await("the bare hand", [] { return Worn().RightWeapon->IsKulak(); });
            GameEvents::OnUpdateEquipment({EItemCommand::Add, weapon});
        }
    }

    class ExpressRoadTest : public WorldRoad
    {
    protected:
        // A developer's commands stand for what takes others days.
        void MakePupil()
        {
            MakeHero(&Calm);
            MakeDeveloper();
        }

        void Learn(const Lesson& lesson)
        {
            SCOPED_TRACE(lesson.Name);
            Arrange(
                [&](Trelvane::Server::Profile& profile)
                {
                    auto& had = profile.Player->Tutorial.Addition;
                    for (const auto hint : ValuesOf<Tutor>())
                        had = static_cast<Tutor>(ToNumber(had) | ToNumber(hint));
                    had = static_cast<Tutor>(ToNumber(had) & ~ToNumber(lesson.Hint));
                    if (lesson.Arrange)
                        lesson.Arrange(profile);
                });
            EXPECT_TRUE(PlayInWorld(
                [&](ScriptedPlayer& player)
                {
                    for (const auto* words : {"able TransportShip", "Destroy TransportShip"}) // the ghost's log
                        player.ExpectError(words);
                    if (lesson.Meet)
                        lesson.Meet(player);
                    Follow(player, lesson);
                    player.Look(lesson.Name + "Learnt");
                }));
            Arrange([&](const auto& profile)
                    { EXPECT_EQ(HasAll(profile.Player.Read().Tutorial.Addition, lesson.Hint), !lesson.IsRepeated); });
        }
    };

    TEST_P(ExpressRoadTest, HisGear)
    {
        MakePupil();
        Learn({.Name = "Weapon", .Hint = Tutor::TakeWeapon, .Meet = &FindWeapon, .IsLearnt = [] {
                   return HasHad(Tutor::TakeWeapon) && !Worn().RightWeapon->IsKulak();
               }});
        Learn({.Name = "Armour",
               .Hint = Tutor::Armor,
               .Arrange =
                   [](auto& profile)
               {
                   Add(profile,
                       EquipmentFactory::GetArmorTypeByLuck(ERarety::Rare, ERarety::Rare, 50, EHeroRace::Admar));
                   profile.Player->GetCurrentCharacter()->Equipment->Armor = EquipmentFactory::CreateTutorArmor();
               },
               .Meet =
                   [](auto&) {
                       GameEvents::OnUpdateEquipment({EItemCommand::Add, Worn().Armor});
                   },
               .IsLearnt = [] { return !Worn().Armor->IsPrisoner(); },
               .IsRepeated = true});
    }

    TEST_P(ExpressRoadTest, ABetterWeapon)
    {
        MakePupil();
        Learn({.Name = "Upgrade",
               .Hint = Tutor::UpgradeWeapon,
               .Arrange =
                   [](auto& profile)
               {
                   for (int i = 0; i < 3; ++i)
                       Add(profile,
                           Serialization::DeepClone(profile.Player->GetCurrentCharacter()->Equipment->RightWeapon));
               },
               .Meet = [](auto&) { ServerController::Game->SendGetInventory(); },
               .IsLearnt =
                   []
               {
                   const auto& attack = Worn().RightWeapon->SpecialAttack;
                   return HasHad(Tutor::UpgradeWeapon) && attack && !attack->IsBlocked();
               }});
    }

    TEST_P(ExpressRoadTest, HisLand)
    {
        MakePupil();
        Learn({.Name = "Loot",
               .Hint = Tutor::Loot,
               .Arrange =
                   [](auto& profile)
               {
                   const auto box = Serialization::DeepClone(Lootbox::GetOpros());
                   box->NewId();
                   box->Task = ETask::T4Mobs;
                   profile.Boxes->List = {box};
               },
               .Meet = [](auto&) { Command(EServerCommand::AddBigPrize); }});
        Learn({.Name = "Delivery",
               .Hint = Tutor::DronOrder,
               .Arrange =
                   [](auto& profile)
               {
                   for (const auto drones : PlayerDrons::DronTypes)
                       profile.Player->TryBuy(drones, profile.Player->Currencies.GetMoney(drones));
                   profile.Player->AddGold(5000, ECurrencySource::None);
               },
               .Meet = [](auto&) { Command(EServerCommand::TestAddLikes); },
               .IsLearnt = [] { return PlayerModel::I->TerraPlayer->Slots.GetOrderedCount(EOrderType::Dron) > 0; }});
        Learn({.Name = "Tree",
               .Hint = Tutor::ProgressTree,
               .Arrange =
                   [](auto& profile)
               {
                   auto& people = profile.Map->EditHolding().Counters;
                   people.Citizens = 20;
                   people.Loyalists = 7;
               },
               .Meet = [](auto&) { Command(EServerCommand::Loyalists); }});
    }

    TEST_P(ExpressRoadTest, HisPages)
    {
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
        Learn({.Name = "Planet",
               .Hint = Tutor::UiMap,
               .Meet =
                   [](auto& player)
               {
                   UIController::I->SwitchScreen(EScreen::InnerUI, false, ESubScreen::InnerOutfit, true);
                   player.Await("#MapSection");
                   player.Wait(2);
                   player.Tap("#MapSection");
               },
               .IsLearnt = hear(Tutor::UiMap)});
    }

    TEST_P(ExpressRoadTest, ACargoShip)
    {
        MakePupil();
        Learn({.Name = "Titan",
               .Hint = Tutor::TitanStart,
               .Arrange =
                   [](auto& profile)
               {
                   auto task = MakeRef<Daylik>(ETask::Titan, EDuration::Main);
                   task->Giver = EMob::FractionRefugee;
                   task->Tasks.resize(1);
                   task->Tasks.front().Count = 1;
                   profile.Map->EditHolding().Dayliks->Dayliks = {task};
                   auto& had = profile.Player->Tutorial.Addition;
                   had = static_cast<Tutor>(ToNumber(had) & ~ToNumber(Tutor::Titan));
               },
               .IsLearnt = [] { return CapsuleManager::I->Dummy() && CapsuleManager::I->Dummy()->IsActive(); }});
    }

    TEST_P(ExpressRoadTest, ANewDay)
    {
        constexpr int longAgo = 100'000;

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
    }

    WALK(ExpressRoadTest, Once)
}
