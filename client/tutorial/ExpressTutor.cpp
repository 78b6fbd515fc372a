/*
 * Offers a player his one-time hints as he plays: on each entry to the world Init copies his
 * tutorial flags into start_, and the methods it calls subscribe handlers for steps that copy
 * lacks. A handler tests its own condition, queues a help or lets the captain speak, and sets the
 * flag through TutorOk, often unsubscribing as well. Had reads the copy and IsPending the live
 * flags, so a step finished during this visit still counts as not had until the next Init. Longer
 * guidance runs as routines on the frame loop's hub, whose links are kept where they must be
 * restarted or stopped.
 */
#include "client/tutorial/ExpressTutor.h"

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/citizens/SimulyantProfile.h"
#include "client/base/info/InfoTitanImageController.h"
#include "client/base/info/OrdersSelection.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/allies/NewHeroesController.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/buildings/ZStorageController.h"
#include "client/battle/map/BadController.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/socialmap/center/CenterRatingController.h"
#include "client/terrain/props/TransportShip.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/Walkthroughs.h"
#include "client/ui/Attention.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/social/PlayerSocialism.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        // Filled by the first call of ExpressTutor::I(). A fresh instance has an empty start_, so
        // Had gives no useful answer until Init has run.
        std::shared_ptr<ExpressTutor> tutor;

        using Tutor = ETutorialExpress;

        // This shortcut and the two below go through the statics at each call and dereference them
        // unchecked, so the player model and the game client must exist before any method here
        // uses them.
        Player& Me()
        {
            return *PlayerModel::I->Player;
        }

        TerraPlayer& Holding()
        {
            return *PlayerModel::I->TerraPlayer;
        }

        GameClient& Game()
        {
            return *ServerController::Game;
        }

        void Queue(EHelp help)
        {
            TutorialHelper::ShowHelpDelay(help);
        }

        // Wearing no armour at all gives false, just like wearing a suit of another kind.
        bool WearsPrisoner()
        {
            const auto& worn = PlayerModel::I->Character->Equipment->Armor;
            return worn && worn->IsPrisoner();
        }

        bool HasShip()
        {
            return !PlayerModel::I->GetBuildings(EBuilding::TransportShip).empty();
        }
    }

    RESETS(Player, tutor)

    ExpressTutor& ExpressTutor::I()
    {
        if (!tutor)
            tutor = std::make_shared<ExpressTutor>();
        return *tutor;
    }

    // These four routines are started from non-static members and run on the hub, not inside this
    // object, so they are stopped before the members they may use are gone.
    ExpressTutor::~ExpressTutor()
    {
        for (const auto& routine : {firstTasks_, attacks_, ship_, titan_})
            routine.Stop();
    }

    // ---- flags ----

    bool ExpressTutor::IsPending(Step step)
    {
        // Reads the live flags, which TutorOk changes at once. Handlers ask this when their event
        // can come again after the step was finished in the same visit.
        return !HasAll(Me().Tutorial.Addition, step);
    }

    // Reads the copy taken by Init, so the answer stays the same for the whole visit, whatever
    // TutorOk adds meanwhile. Tests that must not flip halfway through a visit rely on this.
    bool ExpressTutor::Had(Step step) const
    {
        return HasAll(start_, step);
    }

    void ExpressTutor::TutorOk(Step tutor)
    {
        // The server is told, then the local flags are updated, and the event comes last, so its
        // listeners already see the step as done. The flags are joined by OR: with 1 and 4 set
        // (5), adding 2 gives 7, and adding 2 again leaves 7.
        Game().SendTutorialStep(tutor);
        auto& done = Me().Tutorial.Addition;
        done = static_cast<Step>(ToNumber(done) | ToNumber(tutor));
        GameEvents::OnTutorialExpress(tutor);
    }

    // There is no test here of whether the step is already done. The callers ask Had or IsPending
    // first, and a new caller has to do the same.
    void ExpressTutor::TutorOkAddReplika(Step tutor, bool inUI)
    {
        UIObjects::NotificationPerson()->ShowNotification(tutor, inUI, EMob::Capitan);
        TutorOk(tutor);
    }

    template <class Event, class Method>
    void ExpressTutor::Hook(Step step, Event& event, Method method)
    {
        // Init can run again on the same tutor when he enters another land. Removing first keeps
        // the handler from being subscribed twice, and also drops it when the step has been
        // finished since the last entry.
        event.Remove(this, method);
        if (!Had(step))
            event.Add(this, method);
    }

    template <class Event, class Method>
    void ExpressTutor::Done(Step step, Event& event, Method method)
    {
        // Drops just the one subscription it is given. A step that listens to two events, such as
        // DronOrder, has to remove the other itself.
        event.Remove(this, method);
        TutorOk(step);
    }

    // ---- the world is entered ----

    void ExpressTutor::Init()
    {
        using enum ECodex;
        constexpr int firstDays = 2;

        // During the story's tutorial nothing is hooked and start_ is left as it was.
        if (PlayerModel::IsTutorial())
            return;
        TaskMapQuestControllerSingle::TryAddToCodexInner( // which this device may not have yet
            {Codex, TutorArmor, TutorCaptureTerra, TutorCraft, TutorTactic, TutorEconomic, TutorReverse, TutorBoss});
        PlayerOptions::I().NoSpeech = false; // a page of the codex may have left it on
        // Must come before the first Had below and before Begin or GreetNewSession set new flags.
        // Begin therefore runs while Start is missing from the copy, and the flag it sets sends
        // the next entry to GreetNewSession.
        start_ = Me().Tutorial.Addition;
        if (Had(Tutor::Start))
            GreetNewSession();
        else
            Begin();
        HookTasks();
        HookItems();
        HookLand();
        HookTitan();
        HookCaptain();
        HookPages();
        HookLevels();
        if (Me().Account.DaysInGame <= firstDays && BadController::I)
            BadController::I->SetEnabled(false);
    }

    // The branches exclude each other, so one entry brings at most one greeting, and the waiting
    // for the ship goes before the rest. Since Had reads the copy, TitanEnd spoken now cannot
    // bring NewLand in the same visit; that has to wait for a later entry.
    void ExpressTutor::GreetNewSession()
    {
        const auto& account = Me().Account;
        const bool isNew = account.IsNewSession();
        if (isNew && !Had(Tutor::Sessoin2) && HasShip())
        {
            ship_.Stop();
            ship_ = FrameLoop::Hub().Run(WaitShip());
        }
        else if (account.IsMarket() && !Had(Tutor::Market))
            TutorOkAddReplika(Tutor::Market, false);
        else if (isNew && Had(Tutor::CapitanGoOut) && !Had(Tutor::TitanEnd))
            TutorOkAddReplika(Tutor::TitanEnd, false);
        else if (isNew && Had(Tutor::TitanEnd) && !Had(Tutor::NewLand) && Me().Rating.Days.Value < 1)
            TutorOkAddReplika(Tutor::NewLand, false);
    }

    void ExpressTutor::Begin()
    {
        constexpr float slightlyDamaged = 0.9F;

        TutorOkAddReplika(Tutor::Start, false);
        if (PlayerOptions::I().ShowTarget && UIPlayController::I) // its button hides again until it is explained
            UIPlayController::I->LeaveAutoRun();
        const auto landing = PlayerModel::I->Landing();
        // The landing, its view and the person in it may each be absent; then the health is simply
        // left alone.
        if (const auto* base = landing ? BuildingExt::GetView(*landing) : nullptr; base && base->Person)
            base->Person->SetHealthCoef(slightlyDamaged);
        // BattleClose has no step of its own, so this subscription is made by hand instead of
        // through Hook. It is removed by the handler once the help has been shown.
        GameEvents::OnBattlePreFinish.Remove(this, &ExpressTutor::OnFirstBattleEnd);
        GameEvents::OnBattlePreFinish.Add(this, &ExpressTutor::OnFirstBattleEnd);
    }

    void ExpressTutor::OnFirstBattleEnd()
    {
        // In a wave, and on a land that is still held, the next ones are on their way.
        auto* land = PlayerLinks::GetTerraUnderPlayer();
        // Returning here keeps the subscription, so the end of the next battle is tested again.
        // Without any land under the player, the wave alone decides.
        if (ReverseAttackSystem::IsUnderAttack() || (land && !land->Data->ITC && land->HasEnemies()))
            return;
        GameEvents::OnBattlePreFinish.Remove(this, &ExpressTutor::OnFirstBattleEnd);
        TutorialHelper::ShowHelp(EHelp::BattleClose, false);
    }

    // ---- tasks, boxes and orders ----

    void ExpressTutor::HookTasks()
    {
        Hook(Tutor::Achiver, Game().OnUpdateDaylik, &ExpressTutor::OnMainTask);
        // Both begin anew: what they know is about the land that he has left.
        if (!Had(Tutor::Achiver) || attacks_.IsRunning())
        {
            attacks_.Stop();
            attacks_ = FrameLoop::Hub().Run(WaitAttack());
        }
        // OnLootboxes adds this handler later, not Hook, so one left from the previous visit has
        // to be removed by hand.
        GameEvents::OnLootboxShow.Remove(this, &ExpressTutor::OnLootboxShow);
        Hook(Tutor::Loot, Game().OnUpdateLootboxes, &ExpressTutor::OnLootboxes);
        if (IsPending(Tutor::Daylik))
        {
            firstTasks_.Stop();
            firstTasks_ = FrameLoop::Hub().Run(ShowStartDayliks());
        }
        // Two events can show that a delivery is due: the drones running out and a ship coming to
        // wait. Both lead to CheckDelivery, which ends the step for both.
        Hook(Tutor::DronOrder, Game().OnUpdateCurrency, &ExpressTutor::OnDronCurrency);
        Hook(Tutor::DronOrder, GameEvents::OnTitanShip, &ExpressTutor::OnDronShip);
        OrdersSelection::CanDelivery = Had(Tutor::DronOrder);
        Hook(Tutor::Mission, Game().OnAchiverTargets, &ExpressTutor::OnTargets);
        Hook(Tutor::ProgressTree, Game().OnUpdateCounters, &ExpressTutor::OnCounters);
        Hook(Tutor::Teplica, Game().OnUpdateDaylik, &ExpressTutor::OnTeplica);
    }

    void ExpressTutor::OnMainTask(const DaylikAction& action)
    {
        // Side tasks and a main task that cannot be completed yet are passed over with the handler
        // still in place, so a later update can give the hint.
        if (!action.Daylik->IsMain() || !ServerComponentsExt::CanComplete(*action.Daylik))
            return;
        Queue(EHelp::TaskInfoCircle);
        Done(Tutor::Achiver, Game().OnUpdateDaylik, &ExpressTutor::OnMainTask);
    }

    // The box of a victory is ready, too, but he has chosen from it before a hint finds a quiet moment. While all
    // others are shut, there is nothing to lead him to.
    void ExpressTutor::OnLootboxes()
    {
        if (Me().LootboxesOpen < 1)
        {
            std::erase(TutorialHelper::NextHelps, EHelp::Loot);
            return;
        }
        Queue(EHelp::Loot);
        // Boxes can be updated many times before he opens one, and removing before adding keeps a
        // single subscription. Queueing the help does not finish the step: OnLootboxShow sets the
        // flag when a box is really shown.
        GameEvents::OnLootboxShow.Remove(this, &ExpressTutor::OnLootboxShow);
        if (IsPending(Tutor::Loot))
            GameEvents::OnLootboxShow.Add(this, &ExpressTutor::OnLootboxShow);
    }

    void ExpressTutor::OnLootboxShow()
    {
        GameEvents::OnLootboxShow.Remove(this, &ExpressTutor::OnLootboxShow);
        if (Had(Tutor::Loot))
            return;
        TutorialHelper::ShowHelp(EHelp::Lootbox, false);
        TutorOkAddReplika(Tutor::Loot, false);
    }

    void ExpressTutor::OnDronCurrency()
    {
        if (PlayerModel::I->GetMoney(ECurrency::Drons) < 1)
            CheckDelivery();
    }

    void ExpressTutor::OnDronShip(TransportShip&, EShipState state)
    {
        if (state == EShipState::Wait)
            CheckDelivery();
    }

    void ExpressTutor::CheckDelivery()
    {
        if (!OrdersSelection::IsDelyverySlot())
            return;
        // Once the step is done both subscriptions should be gone, so coming here again means that
        // one of them outlived it; that is logged and no second hint is queued.
        if (!IsPending(Tutor::DronOrder))
            return Log::Error("DronOrder double", EColor::Tutorial);
        Queue(EHelp::Delivery);
        // Done below removes the currency handler, so the ship handler has to be dropped here.
        GameEvents::OnTitanShip.Remove(this, &ExpressTutor::OnDronShip);
        Done(Tutor::DronOrder, Game().OnUpdateCurrency, &ExpressTutor::OnDronCurrency);
    }

    void ExpressTutor::OnTargets()
    {
        if (!Holding().Targets->IsTargetCompleted())
            return;
        Queue(EHelp::Mission);
        Done(Tutor::Mission, Game().OnAchiverTargets, &ExpressTutor::OnTargets);
    }

    void ExpressTutor::OnCounters()
    {
        // The hint comes at 7 loyalists or more: 6 still returns, 7 goes on. The counters are
        // compared by threshold and not by equality, so a jump from 5 to 9 is not missed.
        if (Holding().Counters.Loyalists < DayliksForTree || !IsPending(Tutor::ProgressTree))
            return;
        Queue(EHelp::ProgressTree);
        Game().OnUpdateCounters.Remove(this, &ExpressTutor::OnCounters);
        TutorOkAddReplika(Tutor::ProgressTree, false);
    }

    void ExpressTutor::OnTeplica(const DaylikAction& action)
    {
        constexpr int manyParts = 20;

        const auto& task = *action.Daylik;
        // What counts is the moment when the main titan task is added, not its progress or its
        // end. A task whose first goal has a count of 20 is skipped without ending the step, so a
        // later one with another count can still bring the hint.
        if (!task.IsMain() || action.Action != EDaylikAction::Add || task.Id != ETask::Titan ||
            task.FirstTask().Count == manyParts)
            return;
        Queue(EHelp::BuildingTeplica);
        Done(Tutor::Teplica, Game().OnUpdateDaylik, &ExpressTutor::OnTeplica);
    }

    // ---- equipment ----

    void ExpressTutor::HookItems()
    {
        Hook(Tutor::TakeWeapon, PlayerModel::I->OnUpdateInventory, &ExpressTutor::OnWeapon);
        Hook(Tutor::UpgradeWeapon, PlayerModel::I->OnUpdateInventory, &ExpressTutor::OnUpgrade);
        Hook(Tutor::Armor, PlayerModel::I->OnUpdateInventory, &ExpressTutor::OnArmor);
        // The inventory event tells of changes, so a suit that he already holds on entry would go
        // unnoticed without this direct test.
        if (!Had(Tutor::Armor) && WearsPrisoner() && Walkthroughs::HasArmor()) // his own suit, since his first landing
            Queue(EHelp::EquipArmor);
    }

    void ExpressTutor::OnWeapon()
    {
        if (!Walkthroughs::HasBetterWeapon())
            return;
        Queue(EHelp::TakeWeaponForce);
        Done(Tutor::TakeWeapon, PlayerModel::I->OnUpdateInventory, &ExpressTutor::OnWeapon);
    }

    void ExpressTutor::OnUpgrade()
    {
        constexpr int forMerge = 3;

        const auto& held = PlayerModel::I->Character->Equipment->RightWeapon;
        const auto isSame = [&held](const auto& weapon) { return weapon->Name == held->Name; };
        // The test for an empty hand must stand first, because the lambda reads the name of the
        // held weapon. Weapons are matched by name: two of the same name in the inventory are too
        // few, the third queues the hint.
        if (!held || std::ranges::count_if(PlayerModel::I->Inventory->OfType<BaseWeapon>(), isSame) < forMerge)
            return;
        Queue(EHelp::UpgradeWeapon);
        Done(Tutor::UpgradeWeapon, PlayerModel::I->OnUpdateInventory, &ExpressTutor::OnUpgrade);
    }

    void ExpressTutor::OnArmor()
    {
        if (!Walkthroughs::HasArmor())
            return;
        // While he still wears the prisoner's suit, each inventory update queues the help again
        // and the step stays open. It is finished by the first update that finds him out of that
        // suit with armour at hand, so the flag stands for having changed and not for having been
        // told.
        if (WearsPrisoner())
            Queue(EHelp::EquipArmor);
        else
            Done(Tutor::Armor, PlayerModel::I->OnUpdateInventory, &ExpressTutor::OnArmor);
    }

    // ---- land ----

    void ExpressTutor::HookLand()
    {
        Hook(Tutor::Capsule, GameEvents::OnTerraCaptured, &ExpressTutor::OnCapture);
        Hook(Tutor::Flag, GameEvents::OnFlagCanLand, &ExpressTutor::OnFlag);
        Hook(Tutor::AutoRun, GameEvents::OnReverseAttack, &ExpressTutor::OnAttack);
        if (const auto& informer = DaylikTaskInformer::I)
        {
            // Both buttons stay hidden until the step was had on entry. OnAttack shows them during
            // the visit in which it finishes the step, and later entries show them from here.
            Client::Show(informer->PathButton, Had(Tutor::AutoRun));
            Client::Show(informer->TaskButton, Had(Tutor::AutoRun));
        }
    }

    // Bosses take land, too.
    void ExpressTutor::OnCapture(const Ref<TerrainDataDescription>& terra)
    {
        if (terra->Owner != PlayerModel::Id())
            return;
        Queue(EHelp::BuildingPlant);
        // Taking the land himself shows that he needs no advice about the flag: its handler goes,
        // a line of the captain about it is dropped, and the Flag step is closed together with
        // Capsule.
        GameEvents::OnFlagCanLand.Remove(this, &ExpressTutor::OnFlag);
        UIObjects::NotificationPerson()->Drop(Tutor::Flag);
        Done(Tutor::Capsule, GameEvents::OnTerraCaptured, &ExpressTutor::OnCapture);
        TutorOk(Tutor::Flag);
    }

    void ExpressTutor::OnFlag(const std::vector<Link<GridCell>>& cells)
    {
        // The handler is not removed here, so the path is shown each time the event comes during
        // this visit, while the captain's line is tied to the pending flag and spoken once.
        FrameLoop::Hub().Run(ShowPath(cells));
        if (IsPending(Tutor::Flag))
            TutorOkAddReplika(Tutor::Flag, false);
    }

    void ExpressTutor::OnAttack(const Ref<ReverseAttack>&)
    {
        constexpr int enough = 5;

        // With 4 attacks in total nothing happens yet; the first event that finds 5 or more
        // reveals the buttons and ends the step.
        if (!IsPending(Tutor::AutoRun) || Holding().Reverse.Total < enough)
            return;
        if (const auto& informer = DaylikTaskInformer::I)
        {
            Client::Show(informer->PathButton, true);
            Client::Show(informer->TaskButton, true);
        }
        Queue(EHelp::AutoRun);
        Done(Tutor::AutoRun, GameEvents::OnReverseAttack, &ExpressTutor::OnAttack);
    }

    // ---- the titan ----

    void ExpressTutor::HookTitan()
    {
        // The count covers one visit: finished tasks from before the last entry do not go towards
        // DayliksForTitan.
        dayliks_ = 0;
        if (!Had(Tutor::Titan) && !Had(Tutor::TitanStart) && CameraSystem::I) // until he is told of it
            CameraSystem::I->IsSocialMapBlock = true;
        // All four handlers hang on the Titan flag, and none of them sets it itself. They
        // therefore return on each entry until that flag is set, even after one has removed itself
        // for the rest of a visit.
        Hook(Tutor::Titan, GameEvents::OnScreenChange, &ExpressTutor::OnScreen);
        Hook(Tutor::Titan, GameEvents::OnTitanInfoShown, &ExpressTutor::OnTitanInfo);
        Hook(Tutor::Titan, GameEvents::OnShowNotificationReplika, &ExpressTutor::OnReplika);
        Hook(Tutor::Titan, Game().OnUpdateDaylik, &ExpressTutor::OnTitanTask);
    }

    void ExpressTutor::OnScreen(ESubScreen page, EScreen)
    {
        if (page == ESubScreen::SocialMap && Holding().Social->TitanBilets > 0)
        {
            // Each opening of the social map with a ticket in hand starts the routine from its
            // beginning; stopping the old one first keeps two from running side by side.
            titan_.Stop();
            titan_ = FrameLoop::Hub().Run(ShowTitan());
        }
        else if (page == ESubScreen::SocialMapTitan && IsPending(Tutor::UiTitan))
            TutorOkAddReplika(Tutor::UiTitan, true);
    }

    void ExpressTutor::OnTitanInfo(InfoTitanImageController& image)
    {
        constexpr float untilCircle = 2;

        const auto isSeen = [] { return Attention::MayCome(EGuest::Pointer); }; // a new quest's list may have opened
        // The delay belongs to the image, because the callback holds a reference to it and must
        // not run without it. After two seconds the pointer routine starts, with isSeen deciding
        // when the pointer may show.
        Dock::SetDelay(&image, untilCircle,
                       [&image, isSeen] { FrameLoop::Hub().Run(PointUntilTapped(&image.GetObject(), isSeen)); });
        // Lifts the block that HookTitan has set, now that he is being told of the titan.
        if (CameraSystem::I)
            CameraSystem::I->IsSocialMapBlock = false;
        GameEvents::OnTitanInfoShown.Remove(this, &ExpressTutor::OnTitanInfo);
        if (IsPending(Tutor::TitanStart))
            TutorOkAddReplika(Tutor::TitanStart, false);
    }

    void ExpressTutor::OnReplika(const Notif& line)
    {
        constexpr int shipsLine = 2;

        // Waits for the line with index 2 of the TitanStart speech, so the ship's capsule is
        // offered when the captain comes to it and not at the start of his talk.
        if (line.Replica != Tutor::TitanStart || line.Index != shipsLine || !CapsuleManager::I)
            return;
        // The line may be spoken in the middle of a battle, so the capsule waits for its end.
        // HasShip is asked inside the action and not before the wait, since he may have got a ship
        // by then.
        Dock::DoWhen(
            CapsuleManager::I, [] { return !PlayerLinks::IsBattle; },
            []
            {
                if (!HasShip() && UIPlayController::I)
                    CapsuleManager::I->SetNewCapsuleHideUI(EBuilding::TransportShip);
            });
    }

    void ExpressTutor::OnTitanTask(const DaylikAction& action)
    {
        // The order of the tests matters: the counter rises on completed tasks alone, not on other
        // updates. If a main task is present at the 8th completion nothing is sent, but the count
        // goes on, so the 9th without a main task still asks for the speedup.
        if (action.Action != EDaylikAction::Complete || ++dayliks_ < DayliksForTitan || Holding().Dayliks->GetMain())
            return;
        // Removed before the request is sent, so one visit asks for this bonus at most once.
        Game().OnUpdateDaylik.Remove(this, &ExpressTutor::OnTitanTask);
        Game().SendAddBonus(EServerCommand::DaylikSpeedup);
    }

    // ---- his first levels ----

    void ExpressTutor::HookLevels()
    {
        Game().OnHeroLevelUp.Remove(this, &ExpressTutor::OnLevel);
        Game().OnHeroLevelUp.Add(this, &ExpressTutor::OnLevel);
        // The event reports later rises, so a level that he already has on entry is checked here.
        OnLevel(PlayerModel::I->Character->Level);
    }

    // The small arrows at his portrait alone are easily missed, and the next wave is no weaker for that.
    void ExpressTutor::OnLevel(int)
    {
        const auto& hero = *PlayerModel::I->Character;
        // Unspent points at or above the level count as none used: at level 3, 3 points give true
        // and 2 give false. Level 0 is left out, as 0 points would otherwise pass. Someone who has
        // spent some is still reminded until the additional steps are finished.
        const bool hasUsedNone = hero.Level > 0 && hero.Levelup.LevelPoints >= hero.Level;
        if (hero.IsNeedLevelup() && (hasUsedNone || !Me().Tutorial.IsAdditionFinished()))
            TutorialHelper::ShowHelpNext(EHelp::Avatar);
    }

    // ---- the captain leaves ----

    void ExpressTutor::HookCaptain()
    {
        Hook(Tutor::CapitanGoOut, Game().OnUpdateDaylik, &ExpressTutor::OnCaptainsTask);
        // Decided by the flags at entry, so the scene is set on each entry until the captain has
        // left, and one already standing is not touched when he leaves during the visit.
        if (!Had(Tutor::CapitanGoOut))
            SetCaptainsScene();
    }

    void ExpressTutor::SetCaptainsScene()
    {
        constexpr int attackers = 2;

        QuestPersonControlSystem::I().SpawnQuestPerson(EMob::Capitan);
        // The first two places, with i at 0 and 1, get an attacker; the others are passed over.
        // From day 10 on there are none, though the captain and the storages below are still set
        // up.
        if (NewHeroesController::I && Me().Rating.Days.Value < DaysForStartSimuls)
            for (int i = 0; const auto& place : NewHeroesController::I->GetObject().Children())
                if (i++ < attackers)
                    SimulyantProfile::CreateAttaker(EMob::FractionLegat, place->GetTransform());
        // A storage without a view, or whose view has no such controller, is skipped.
        for (const auto& storage : PlayerModel::I->GetBuildings(EBuilding::ZStorage))
            if (const auto* view = BuildingExt::GetView(*storage))
                if (auto* controller = view->GetComponent<ZStorageController>())
                    controller->SetEnemy();
    }

    void ExpressTutor::OnCaptainsTask(const DaylikAction& action)
    {
        // Any completed titan task ends the step, main or not. The live flag is asked as well, so
        // the captain's farewell is not given twice.
        if (action.Action != EDaylikAction::Complete || action.Daylik->Id != ETask::Titan ||
            !IsPending(Tutor::CapitanGoOut))
            return;
        Game().OnUpdateDaylik.Remove(this, &ExpressTutor::OnCaptainsTask);
        TutorOkAddReplika(Tutor::CapitanGoOut, false);
    }

    // ---- pages that are opened for the first time ----

    void ExpressTutor::HookPages()
    {
        Hook(Tutor::UiCodex, GameEvents::OnShowCodex, &ExpressTutor::OnCodex);
        Hook(Tutor::UiMap, GameEvents::OnMapShowLeague, &ExpressTutor::OnLeagueMap);
        Hook(Tutor::UiMapKovcheg, GameEvents::OnMapShowLocation, &ExpressTutor::OnLocationMap);
        Hook(Tutor::UiOperation, GameEvents::OnScreenChange, &ExpressTutor::OnOperations);
    }

    void ExpressTutor::OnCodex(ECodex)
    {
        constexpr float captainSpeaks = 50;

        // Had looks at the copy, so in the visit in which the captain leaves the codex stays
        // without this hint, and the handler remains for the next entry. Both map pages below wait
        // in the same way.
        if (!Had(Tutor::CapitanGoOut))
            return;
        GameEvents::OnShowCodex.Remove(this, &ExpressTutor::OnCodex);
        if (IsPending(Tutor::UiCodex))
            TutorOkAddReplika(Tutor::UiCodex, true);
        FrameLoop::Hub().Run(ButtonBlock(&TaskMapQuestControllerSingle::I->NextDialogButton->GetObject()));
        if (AudioManager::I)
            AudioManager::I->StopSpeech();
        // Silences other speech for 50 seconds while the captain explains the page. The timer
        // below ends this, and Init clears the option too, in case he leaves before the time is
        // up.
        PlayerOptions::I().NoSpeech = true;
        Dock::SetDelay(Ownerless, captainSpeaks, [] { PlayerOptions::I().NoSpeech = false; });
    }

    void ExpressTutor::OnLeagueMap(CenterMapImage&)
    {
        if (!Had(Tutor::CapitanGoOut))
            return;
        GameEvents::OnMapShowLeague.Remove(this, &ExpressTutor::OnLeagueMap);
        if (IsPending(Tutor::UiMap))
            TutorOkAddReplika(Tutor::UiMap, true);
        // The block on the button is separate from the captain's line, so it also runs when the
        // step is no longer pending.
        if (CenterRatingController::I)
            FrameLoop::Hub().Run(ButtonBlock(&CenterRatingController::I->ChallangeButton->GetObject()));
    }

    void ExpressTutor::OnLocationMap(CenterMapImage&)
    {
        if (!Had(Tutor::CapitanGoOut))
            return;
        GameEvents::OnMapShowLocation.Remove(this, &ExpressTutor::OnLocationMap);
        if (IsPending(Tutor::UiMapKovcheg))
            TutorOkAddReplika(Tutor::UiMapKovcheg, true);
    }

    void ExpressTutor::OnOperations(ESubScreen page, EScreen)
    {
        // This event comes for all screens, so the handler stays until the operations page itself
        // is opened. Unlike the codex and the maps, this page does not wait for the captain to
        // have left.
        if (page != ESubScreen::ShopOperations)
            return;
        GameEvents::OnScreenChange.Remove(this, &ExpressTutor::OnOperations);
        if (IsPending(Tutor::UiOperation))
            TutorOkAddReplika(Tutor::UiOperation, true);
    }
}
