/*
 * Leads the player by the hand through longer tasks: a companion's healing, his equipment, the map
 * of tasks, a ruin, buildings and a delivery of drones. A routine points at one control, waits for
 * the tap or for the state that it should lead to, and then looks up the next control. Taps are
 * passed on through small shared flags. Several routines keep a window as a link over a wait and
 * stop when it has gone. OrderDrones differs: it starts routines that run side by side and wait
 * for their own windows.
 */
#include "client/tutorial/help/Walkthroughs.h"

#include <cmath>

#include "client/base/buildings/BuildingList.h"
#include "client/base/landing/FloatButtonController.h"
#include "client/base/stock/BuySellSliderUIController.h"
#include "client/base/stock/DronsUIController.h"
#include "client/base/stock/FastResourcesUIController.h"
#include "client/base/stock/LeftMenuSlotsUIController.h"
#include "client/base/windows/BuildButtonController.h"
#include "client/base/windows/CapsulesItemContoller.h"
#include "client/base/windows/CapsulesUIController.h"
#include "client/base/windows/DefenceUIController.h"
#include "client/battle/allies/NpcSpawnPointController.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/bonuses/RescueCapsuleController.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/animation/AnimationExt.h"
#include "client/battle/units/Person.h"
#include "client/chat/ChatController.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/items/EquipmentListController.h"
#include "client/heroes/items/EquipmentShowController.h"
#include "client/heroes/outfit/HeroUIController.h"
#include "client/heroes/outfit/OutfitSlot.h"
#include "client/heroes/wargear/WarGearController.h"
#include "client/heroes/wargear/WarGearEnchanceController.h"
#include "client/heroes/wargear/WargearStatContoller.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/achievements/AchiverController.h"
#include "client/quests/achievements/AchiverDayliksController.h"
#include "client/quests/cards/DaylikController.h"
#include "client/terrain/navigation/PlaceBeside.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/ChapterController.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/HelpPointers.h"
#include "client/tutorial/scene/AAC_Diver.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/world/RightCategoryButtonsContoller.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/MainConstants.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/requests/ETutorialCommand.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/interface/Slider.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    using namespace HelpPointers;

    namespace
    {
        bool IsOpen(const auto& window)
        {
            return window && window->IsActive();
        }

        // What he closes calls the first; the second waits for it.
        std::pair<HelpPointers::Action, Until> Taps()
        {
            // The flag is shared, so it lives as long as a hint or the waiting routine holds it.
            // Reading a tap clears it: one pair serves a whole row of steps, and a tap that comes
            // before its wait is not lost. Two taps before one wait count as one.
            const auto isTapped = std::make_shared<bool>(false);
            return {[isTapped] { *isTapped = true; }, Until{[isTapped] { return std::exchange(*isTapped, false); }}};
        }

        bool HasPlayerBar()
        {
            return UIPlayController::I && UIPlayController::I->PlayerBar;
        }

        Link<Person> Healed; // the captain, once in a visit: his quest and the lesson that follows both ask for it
        RESETS(Map, Healed)

        // On an upright screen the button has no page beside the world to open.
        void CircleArmorButton(EHelp help)
        {
            Circle(ObjectOf(UIPlayController::I->PlayerBar->ArmorButton), help,
                   []
                   {
                       // Asked at the tap and not when the ring is drawn, as the screen may have
                       // been turned in between.
                       if (!UIPlayController::IsHorisontal)
                           UIController::I->SwitchScreen(EScreen::InnerUI, true, ESubScreen::InnerOutfit, true);
                   });
        }

        // Null with an empty right hand, so callers have to check it. The item stays the
        // equipment's own: ask again after a wait instead of keeping the pointer.
        const BaseWeapon* HeldWeapon()
        {
            return PlayerModel::I->Character->Equipment->RightWeapon.get();
        }

        // Needs the window of the wargear to be there, which both callers check first. Places
        // without an item are dropped; the rest keep the order of the list.
        std::vector<EquipmentShowController*> Views()
        {
            auto& list = *WarGearController::I->ItemList;
            auto views = list.GetComponentsBelow<EquipmentShowController>();
            std::erase_if(views, [](const auto* view) { return !view->Item; });
            return views;
        }

        // The dearest lies on top. Combat potential could name the worst: it counts neither durability nor damage.
        template <class T, class Test>
        Object* FindFirst(Test test)
        {
            // Null when the window is closed as well as when nothing passes the test. The hint
            // gets the button and not the whole view, since the button is what he has to tap.
            if (IsOpen(WarGearController::I))
                for (const auto* view : Views())
                    if (const auto item = std::dynamic_pointer_cast<T>(view->Item); item && test(item))
                        return &view->Button->GetObject();
            return nullptr;
        }
    }

    bool Walkthroughs::IsBetter(const Ref<BaseWeapon>& weapon)
    {
        const auto* held = HeldWeapon();
        // A weapon that is Kulak is never better. Any other one is, if the hand is empty or what
        // it holds is Kulak; the figures are not compared then.
        if (weapon->IsKulak() || !held || held->IsKulak())
            return !weapon->IsKulak();
        const auto *type = weapon->Type(), *usual = held->Type();
        if (!type || !usual || type->AttackType != usual->AttackType) // he would have to fight in another way
            return false;
        const auto& hero = *PlayerModel::I->Character; // what guards well may strike only half as hard
        // Both must grow. With a GetDps of 50 against 40 but a potential that falls by 5, the
        // weapon does not count as better, nor does one with an equal GetDps.
        return weapon->GetDps(hero) > held->GetDps(hero) && PlayerModel::GetBattlePotentialDelta(weapon) > 0;
    }

    // Asks the inventory, so it can be true while FindWeapon, which looks at the open window's
    // list, still finds nothing.
    bool Walkthroughs::HasBetterWeapon()
    {
        const auto& inventory = PlayerModel::I->Inventory;
        return inventory && std::ranges::any_of(inventory->OfType<BaseWeapon>(), &IsBetter);
    }

    bool Walkthroughs::HasArmor()
    {
        const auto& inventory = PlayerModel::I->Inventory;
        return inventory && !inventory->OfType<BaseArmor>().empty();
    }

    Object* Walkthroughs::FindWeapon()
    {
        return FindFirst<BaseWeapon>(&IsBetter);
    }

    Object* Walkthroughs::FindArmor()
    {
        return FindFirst<BaseArmor>([](const auto&) { return true; });
    }

    // ---- the captain ----

    Routine Walkthroughs::HealCapitan()
    {
        constexpr float health = 0.6F;
        constexpr int regeneration = 2;

        co_await UIController::WaitInGame();
        const auto* npc = NpcSpawnPointController::GetNpc(EMob::Capitan, true);
        const Link<Person> captain = npc ? npc->Person : nullptr;
        // The exchange remembers this captain and compares him with the one before in a single
        // step: a second call for the same one ends here. If there is no captain, the memory stays
        // as it is.
        if (!captain || std::exchange(Healed, captain) == captain)
            co_return;
        // He sits until the capsule has landed and his health is set, and gets his normal
        // animation back after that. He may vanish in any of the pauses, hence the check after
        // each one before he is used.
        AnimationExt::SetAnimation(*captain->CurAnimator, ESpecialAnimation::CaptanSit);
        co_await Seconds{1};
        if (!captain)
            co_return;
        RescueCapsuleController::LandResqueCapsuleFree(*captain);
        co_await Seconds{1};
        if (!captain)
            co_return;
        captain->SetHealthCoef(health);
        AnimationExt::SetAnimation(*captain->CurAnimator, ESpecialAnimation::Normal);
        co_await Seconds{0.5F};
        // Set even if he has vanished in the last half second, but not if he went earlier: the
        // returns above skip it.
        PlayerModel::TrySetTutorialStep(ETutorialStep::T03CameraEnd);
        if (auto* diver = captain ? captain->GetComponentBelow<AAC_Diver>() : nullptr)
            co_await diver->TakeSwordCoroutine();
        // Asked once more, because the scene with the sword takes its time, too.
        if (captain)
            captain->CombatProfile->Common.Regen.SetValue(regeneration);
    }

    // ---- equipment ----

    // In the chat he may look at a friend's.
    static bool IsOwnOutfitOpen()
    {
        return IsOpen(HeroUIController::I) && !HeroUIController::I->MinView;
    }

    // The hint at his portrait may have led him there already.
    static Routine OpenOutfit(EHelp help)
    {
        co_await Seconds{1};
        // An open chat holds the hint back, unless his own outfit is already there.
        co_await Until{[] { return IsOwnOutfitOpen() || !UIObjects::IsActive<ChatController>(); }};
        if (IsOwnOutfitOpen())
            co_return;
        co_await Until{&HasPlayerBar};
        OpenBar();
        UIPlayController::I->PlayerBar->ShowWarGroup();
        co_await NextFrame{};
        CircleArmorButton(help);
        co_await Until{&IsOwnOutfitOpen};
    }

    Routine Walkthroughs::TakeWeapon(EHelp help)
    {
        co_await OpenOutfit(help);
        // It ends with this ring: the choice of the weapon belongs to the next hint, which the tap
        // calls.
        Circle(ObjectOf(HeroUIController::I->RightHand->Button), help,
               [] { TutorialHelper::ShowHelp(EHelp::InnerSelectWeapon, false); });
    }

    Routine Walkthroughs::Equip(EHelp help)
    {
        co_await OpenOutfit(help);
        Circle(ObjectOf(HeroUIController::I->Armor->Button), help);
        co_await Until{[] { return WarGearController::I && !WarGearController::I->ItemList->FiltredItems.empty(); }};

        // Looks only now, after the list has been filled; before that it would find nothing and
        // the walkthrough would end here.
        auto* item = FindArmor();
        if (!item)
            co_return;
        CircleWhenOpened(0.5F, item, help);
        const Link<Button> insert = WarGearController::I->InsertButton;
        // The button can be pressed only in some states, so the ring waits for that. If it
        // disappears with its window, the wait ends as well instead of hanging.
        co_await Until{[insert] { return !insert || (insert->IsActive() && insert->IsInteractable); }};
        Circle(ObjectOf(insert), help);
        // A closed window is enough, whether he has put the armour on or not; the hint to close
        // comes either way.
        co_await Until{[] { return !IsOpen(WarGearController::I); }};
        TutorialHelper::ShowHelp(EHelp::ChatClose, false);
    }

    // ---- the map of tasks ----

    Routine Walkthroughs::ShowFirstTask(EHelp help)
    {
        co_await Until{[] { return UIController::IsInGame() && Attention::MayCome(EGuest::Window); }};
        UIPlayController::I->PlayerBar->ShowFull(false); // upright it lies over the guide
        ChapterController::Say(LocalText::Get("TutorTasks"));
        Circle(ObjectOf(DaylikTaskInformer::I->MapButton), help);
        // Goes by his leaving the world and not by the tap, so another way out will do, too.
        co_await Until{[] { return !UIController::I->IsInGame(); }};
        co_await Seconds{0.5F};

        const auto* achievements = AchiverController::I.Get();
        if (!achievements)
            co_return;
        const auto& cards = achievements->Dayliks->Dayliks;
        // The list may hold cards of other kinds. The test here is what allows the static cast
        // below.
        const auto card = std::ranges::find_if(cards, [](const auto& each)
                                               { return dynamic_cast<DaylikController*>(each.Get()) != nullptr; });
        if (card == cards.end())
            co_return;
        const auto& first = static_cast<const DaylikController&>(**card);
        // A task that can be completed is pointed at by its ChangeButton, one still to be done by
        // its TaskButton.
        const Link<Button> target =
            ServerComponentsExt::CanComplete(*first.Daylik) ? first.ChangeButton : first.TaskButton;
        if (!target->IsActive())
            co_return;
        // Not Taps here: the wait below also asks for the dialog to be gone. A flag that is
        // cleared on reading would lose the tap while the dialog is still open, and the wait would
        // never end.
        const auto isDone = std::make_shared<bool>(false);
        Circle(ObjectOf(target), help, [isDone] { *isDone = true; });
        co_await Until{[isDone] { return *isDone && !TaskMapQuestControllerSingle::IsDialogShown(); }};
        // He may have closed the map together with the dialog, or by himself.
        if (const auto map = UIObjects::Loaded<TaskMapControllerBig>(); map && map->IsActive())
            Circle(map->CloseButton, help);
    }

    namespace
    {
        Routine OpenWargear(EHelp help)
        {
            co_await UIController::WaitInGame();
            co_await OpenOutfit(help);
            Circle(ObjectOf(HeroUIController::I->RightHand->Button), help);
            co_await Until{[] { return IsOpen(WarGearController::I); }};
        }

        Routine Objedinitj(EHelp help)
        {
            constexpr size_t pieces = 3;

            // The waits below let go when this link is empty, too; otherwise a closed window would
            // leave the routine hanging.
            const Link<WarGearController> w = WarGearController::I;
            co_await Until{[w] { return !w || w->ObjedinitjButton->IsActive(); }};
            if (!w)
                co_return;
            Circle(ObjectOf(w->ObjedinitjButton), help);
            co_await Until{[w] { return !w || w->IsObjedinitjActive(); }};
            co_await NextFrame{};
            if (!w)
                co_return;
            // The first three views are ringed at once, or fewer if there are not so many. The
            // wait after them goes by IsCanObjedinitj and not by the rings, so he is free to
            // choose others.
            for (size_t i = 0; auto* view : Views())
                if (i++ < pieces)
                    Circle(ObjectOf(view->Button), help);
            co_await Until{[w] { return !w || w->IsCanObjedinitj(); }};
            if (w)
                Circle(ObjectOf(w->ObjedinitjButton), help);
            co_await Until{[] { return !WarGearController::I || !WarGearController::I->IsObjedinitjActive(); }};
        }

        Routine Enchance(EHelp help)
        {
            constexpr Seconds forging{8};

            const Link<WarGearController> w = WarGearController::I;
            if (!w)
                co_return;
            Circle(ObjectOf(w->EnchanceButton), help);
            co_await Until{[w] { return !w || w->EnchanceWindow->IsActive(); }};
            co_await NextFrame{};
            if (!w)
                co_return;
            const Link<WarGearEnchanceController> e = w->EnchanceWindow;
            // An empty hand counts as not sharp. A weapon that is sharpened already skips the
            // loop, and he is shown the way back at once.
            const auto isSharp = [] { return HeldWeapon() && HeldWeapon()->Sharpening > 0; };
            while (e && e->IsActive() && !isSharp()) // an attempt may fail
            {
                if (e->BuyElementsButton->IsActive()) // the last attempt has used them up
                    Circle(ObjectOf(e->BuyElementsButton), help);
                else if (e->Slider->Value() <= 0)
                    Circle(e->GetObject().FindBelow("SliderAddButton"), help);
                // The slider has to stand above 0 before the button is worth a ring. A closed
                // window ends the wait, and then the loop.
                co_await Until{[e] { return !e || !e->IsActive() || e->Slider->Value() > 0; }};
                if (e && e->IsActive())
                    Circle(ObjectOf(e->EnchatButton), help);
                // The eight seconds cover both his tap and the attempt. If he has not tapped by
                // then, the slider still stands above 0 and the next round rings the same button
                // again.
                co_await forging;
            }
            // If he closes the window before an attempt succeeds, the routine stays here until the
            // weapon is sharp by another visit.
            co_await Until{isSharp};
            if (e && e->IsActive())
                Circle(ObjectOf(e->BackButton), help); // what comes next is among the figures of the weapon
        }

        Routine AddAbility(EHelp help)
        {
            const Link<WarGearController> w = WarGearController::I;
            // Searched anew each time it is asked, since the row may appear later than the window
            // and may go with it.
            const auto feature = [w] { return w ? w->GetComponentBelow<WargearStatFeatureContoller>() : nullptr; };
            co_await Until{[w, feature] { return !w || feature(); }};
            co_await NextFrame{2};
            if (const auto* row = feature())
                Circle(ObjectOf(row->Unlock), help);
            // Waits even when no row was found and nothing was ringed: what counts is that the
            // held weapon has a special attack that is not blocked.
            co_await Until{
                []
                { return HeldWeapon() && HeldWeapon()->SpecialAttack && !HeldWeapon()->SpecialAttack->IsBlocked(); }};
        }
    }

    // Who holds a weapon better than rare has hardly any like it: he sharpens it all the same.
    Routine Walkthroughs::UpgradeWeapon(EHelp help)
    {
        co_await NextFrame{};
        co_await OpenWargear(help);
        // Objedinitj is left out with an empty hand, from Legend upwards, or with too few of the
        // same item. The two steps after it come in any case.
        if (const auto* held = HeldWeapon();
            held && held->Rarety < ERarety::Legend &&
            PlayerModel::I->Inventory->GetSameItems(held).size() >= MainConstants::EquipmentObjedinitj)
            co_await Objedinitj(help);
        co_await Enchance(help);
        co_await AddAbility(help);
        co_await Seconds{2};
        TutorialHelper::ShowHelp(EHelp::ChatClose, false);
    }

    // ---- a ruin ----

    namespace
    {
        // Of the page that is open; the menu's own entry is folded away by then.
        Object* TabOf(ESubScreen page)
        {
            const auto& screen = *UIPlayController::I;
            for (auto* tab : screen.BuildingsSubCategoryes->GetComponentsBelow<RightCategoryButtonContoller>(true))
                if (tab->Category == page)
                    return &tab->GetObject();
            // Fits the one page that is asked for here, OuterRestore; a caller with another page
            // would get this button, too, if its tab were missing.
            return ObjectOf(screen.ShopButtonRestore);
        }

        // What floats over the ruin.
        const FloatButtonController* PriceAt(Vector3 place)
        {
            // The buttons are matched by place, not by building: a target 0.4 away from the ruin
            // is taken, one at a distance of 1 is not. Entries may be empty or have no target.
            for (const auto& [over, button] : UIImages::I->FloatButtons)
                if (button && button->Target && Vector3::Distance(button->Target->Position(), place) < 1)
                    return button;
            return nullptr;
        }

        bool IsInView(const FloatButtonController& price)
        {
            constexpr float border = 20;

            return CameraSystem::IsInScreenUI(price.GetTransform().Position().XY(), border);
        }

        void TurnViewTo(const Transform& thing)
        {
            // The angle about the upright axis, counted from Z and turned into degrees: a thing 3
            // along X and 3 along Z from the hero gives 45, one straight along Z gives 0.
            const auto way = thing.Position() - PlayerLinks::PlayerPosition;
            CameraSystem::I->Rotate(std::atan2(way.X, way.Z) / RadiansInDegree);
        }
    }

    Routine Walkthroughs::RestoreHarvester(EHelp help)
    {
        const auto& ruins = BuildingList::I().Model->OldBuildings;
        const auto harvester = std::ranges::find(ruins, EBuilding::TacticHarvester, &Building::Id);
        if (harvester == ruins.end())
            co_return;
        const auto place = ServerComponentsExt::GetPosition(**harvester);
        // The goal is worked out once. The order to walk is given again after each tap, because he
        // may have stopped or gone elsewhere while he read the hint.
        const auto go = [target = PlaceBeside(**harvester)]
        { PlayerLinks::PlayerOriginal->SetMovementTarget(target, EMoveState::ToClick); };
        const auto [tap, tapped] = Taps();

        go();
        OpenRow();
        Circle(UIPlayController::I->BuildingsButton, help, tap);
        co_await tapped;
        go();
        UIPlayController::I->ShowShopWithCategory(ESubScreen::OuterRestore);
        LeaveWhenBuilt(EBuilding::TacticHarvester);
        BubbleAfter(0.7F, TabOf(ESubScreen::OuterRestore), help, tap);
        co_await tapped;
        go();
        co_await NextFrame{};
        // Turns the camera a step per frame until the price is in view, and only then rings it. If
        // there is no price, the ring gets no target and the chain ends. The loop also ends when
        // UIImages has gone.
        while (UIImages::I)
        {
            if (UIController::I->PageBelowHints() == ESubScreen::OuterNormal) // he has closed the page too early
                co_return TutorialHelper::ComesAgain(help);
            const auto* price = PriceAt(place);
            if (!price || IsInView(*price))
            {
                Circle(price ? ObjectOf(price->Button) : nullptr, help);
                break;
            }
            if (PlayerLinks::PlayerOriginal->MoveState == EMoveState::AutoRun)
                go(); // the autopilot would lead him away
            else
                TurnViewTo(*price->Target); // he may still be on his way there
            co_await NextFrame{};
        }
        // The ring itself tells whether the hint is still on: no tap is awaited here, the loop
        // below just runs as long as a ring with this help is there.
        const auto isRinged = [help]
        {
            return std::ranges::any_of(TutorialHelper::Hints<CircleHelperController>(),
                                       [help](const auto& ring) { return ring->Help == help; });
        };
        while (isRinged()) // he walks on, and from beside the ruin sees its price elsewhere, if at all
        {
            if (const auto* price = UIImages::I ? PriceAt(place) : nullptr; price && !IsInView(*price))
                TurnViewTo(*price->Target);
            co_await NextFrame{};
        }
    }

    // ---- the menu of the base ----

    Routine Walkthroughs::BuildTurret(EHelp help)
    {
        const auto [tap, tapped] = Taps();

        OpenRow();
        Circle(UIPlayController::I->BuildingsButton, help, tap);
        co_await tapped;
        // One button gets two hints, a bubble that explains it and then a ring that asks for the
        // tap. It is looked up after the first tap, like the later targets after theirs, since the
        // menu may not show them before.
        const Link<Object> page = ObjectOf(UIPlayController::I->ShopButtonDefence);
        BubbleWhenOpened(0.2F, page, help, tap);
        co_await tapped;
        Circle(page, help, tap);
        co_await tapped;
        CircleWhenOpened(0.5F, ObjectOf(UIObjects::Defence()->DefenceButtons.at(0)), help, tap);
        co_await tapped;
        CircleWhenOpened(0.1F, ObjectOf(UIObjects::Defence()->LeftBuildButton), help, tap);
        co_await tapped;
        // The building itself is left to the next hint; this routine ends with the tap on the
        // build button.
        TutorialHelper::ShowHelp(EHelp::BuildingTurretFinish, false);
    }

    Routine Walkthroughs::MoveLanding(EHelp help)
    {
        constexpr Seconds opening{1.2F};
        const auto [tap, tapped] = Taps();

        OpenRow();
        Circle(UIPlayController::I->BuildingsButton, help, tap);
        co_await tapped;
        UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopCapsules);
        co_await Until{[] { return UIObjects::IsActive<CapsulesUIController>(); }};
        co_await opening;
        // Fetched after the pause and not before it, as the window may have gone in these 1.2
        // seconds.
        const auto window = UIObjects::Loaded<CapsulesUIController>();
        if (!window)
            co_return;
        // Entries may be empty or have no building type. The first one for the Landing gets the
        // ring and ends the routine; if there is none, it ends without a ring.
        for (const auto& item : window->BuildingsCapsulesItems)
            if (item && item->BuildingType && item->BuildingType->Id == EBuilding::Landing)
                co_return CircleWhenOpened(0, ObjectOf(item->BuyButton), help);
    }

    // ---- a delivery of drones: each step waits for its window by itself, on whichever way he comes there ----

    namespace
    {
        template <class Window>
        Link<Window> Open()
        {
            // A window that is loaded but hidden counts as not there, so the waits below can ask
            // for presence and sight in one.
            const auto window = UIObjects::Loaded<Window>();
            return window && window->IsActive() ? window : nullptr;
        }

        void Ask(ETutorialCommand command)
        {
            ServerController::Game->SendTutorialCommand(command);
        }

        // Who has come to the drones another way needs no way out of this page, also when he opens it later.
        Routine LeaveResources(EHelp help, Ref<bool> isOrdered)
        {
            co_await Until{[isOrdered] { return *isOrdered || Open<FastResourcesUIController>() != nullptr; }};
            // Either reason can have ended the wait. Once the order is given, the routine is over,
            // and the page brings no ring later on.
            if (!*isOrdered)
                Circle(UIObjects::Loaded<FastResourcesUIController>()->GetObject().FindBelow("ToShops"), help);
        }

        // A line that has none yet shows their kinds, and is tapped once more when one is chosen.
        Routine ChooseDrones(EHelp help)
        {
            constexpr Seconds opening{0.5F};
            const auto [tap, tapped] = Taps();
            const auto hasLine = []
            {
                // The window can be open before its lines are filled, so the first line has to be
                // there as well.
                const auto window = Open<DronsUIController>();
                return window && !window->DronButtons.empty() && window->DronButtons[0];
            };

            co_await Until{hasLine};
            const Link<DronsUIController> window = UIObjects::Loaded<DronsUIController>();
            const Link<Object> line = ObjectOf(window->DronButtons[0]->Button);
            Circle(line, help, tap);
            co_await tapped;
            co_await opening;
            // The kinds come after the line is tapped. This wait and the check after it make sure
            // that the list has a last entry to point at.
            co_await Until{[window] { return !window || !window->DronSelectButtons.empty(); }};
            if (!window)
                co_return;
            Circle(ObjectOf(window->DronSelectButtons.back()->Button), help, tap);
            co_await tapped;
            Circle(line, help);
        }

        Routine BuyDrones(EHelp help, Ref<bool> isOrdered)
        {
            const auto [tap, tapped] = Taps();

            // Other windows have it, too.
            co_await Until{[] { return Open<DronsUIController>() && Open<BuySellSliderUIController>(); }};
            const Link<BuySellSliderUIController> slider = UIObjects::Loaded<BuySellSliderUIController>();
            // Asked of the server only when he stands before the slider with the drones, so one
            // who never gets this far asks for nothing.
            Ask(ETutorialCommand::AddGoldForDrones);
            Circle(ObjectOf(slider->MaxButton), help, tap);
            co_await tapped;
            // The tap may have come with the window already changing. Only a tap on this last ring
            // sets the flag that LeaveResources waits for.
            if (slider && Open<DronsUIController>())
                Circle(ObjectOf(slider->BuyButton), help, [isOrdered] { *isOrdered = true; });
        }

        Routine TakeDrones(EHelp help)
        {
            const auto [tap, tapped] = Taps();
            const auto areThere = []
            {
                // Three things must come together: the open window with its first slot, a button
                // to take, and at least one counted order for drones. Before that there is nothing
                // to collect.
                const auto window = Open<LeftMenuSlotsUIController>();
                const auto* slot = window ? window->Slots.at(0).Get() : nullptr;
                return slot && slot->TakeButton->IsActive() &&
                       PlayerModel::I->TerraPlayer->Slots.GetOrderedCount(EOrderType::Dron) > 0;
            };

            co_await Until{areThere};
            Ask(ETutorialCommand::AddCrystallsForDelivery);
            // Looked up without a check, since the wait has just seen this window and slot.
            Circle(ObjectOf(UIObjects::Loaded<LeftMenuSlotsUIController>()->Slots[0]->TakeButton), help, tap);
            co_await tapped;
            Circle(UIPlayController::I->CenterCloseButton, help);
        }
    }

    void Walkthroughs::OrderDrones(EHelp help)
    {
        OpenRow();
        BubbleAfter(0.3F, UIPlayController::I->DeliveryButton, help);
        Circle(UIPlayController::I->DeliveryButton, help);
        auto& hub = FrameLoop::Hub();
        // The routines outlive this function, so the flag is shared by the two that need it and
        // goes with the last of them.
        const auto isOrdered = MakeRef<bool>(false);
        hub.Run(LeaveResources(help, isOrdered));
        hub.Run(ChooseDrones(help));
        hub.Run(BuyDrones(help, isOrdered));
        // The others start in any case; their order does not matter, as each waits for its own
        // window. Collecting the drones is shown only during the tutorial.
        if (PlayerModel::IsTutorial())
            hub.Run(TakeDrones(help));
    }
}
