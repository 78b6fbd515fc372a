/*
 * Finds the lesson that belongs to a help topic, which points at a control with a bubble or a
 * ring, starts a walkthrough, or leads on to the next topic. Many lessons outlast the call that
 * starts them: what must wait for a window, a building or a free moment is given to Dock as a
 * condition to check again. Those callbacks take the topic by value, and several look their window
 * up anew. Progress goes out through Step and Ask. The weapon lessons share heldBefore, which must
 * be set before the equipment event is joined.
 */
#include "client/tutorial/help/HelpCases.h"

#include <map>

#include "client/base/windows/BuildButtonController.h"
#include "client/base/windows/BuildQuickController.h"
#include "client/base/windows/DefenceUIController.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/chat/ChatController.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/quests/CraftQuestController.h"
#include "client/craft/quests/panel/CraftQuestBuyHero.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/heroes/menu/HelperController.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/heroes/outfit/HeroUIController.h"
#include "client/heroes/outfit/OutfitSlot.h"
#include "client/heroes/wargear/WarGearController.h"
#include "client/lobby/rewards/LootBoxController.h"
#include "client/lobby/rewards/LootBoxesUIController.h"
#include "client/lobby/rewards/LootboxItemController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/tree/ProgressTreeUIController.h"
#include "client/socialmap/center/MainTargetUIController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/Colors.h"
#include "client/tutorial/ChapterController.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CameraHelperController.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/tutorial/help/HelpPointers.h"
#include "client/tutorial/help/StartCraftSword.h"
#include "client/tutorial/help/Walkthroughs.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "client/ui/ShieldController.h"
#include "client/ui/ShieldProgressController.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/abilities/ActionsPanelController.h"
#include "client/ui/abilities/UseAbilityController.h"
#include "client/ui/abilities/UsePanelController.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/hud/TargetMedalController.h"
#include "client/ui/hud/TerraUIConquestController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/PlayerOptions.h"
#include "common/player/progress/EHelp.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/requests/ETutorialCommand.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"
#include "platform/maths/Chance.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    using namespace HelpPointers;

    namespace
    {
        using enum ETutorialStep;
        using Command = ETutorialCommand;

        UIPlayController& Screen()
        {
            return *UIPlayController::I;
        }

        void Step(ETutorialStep step)
        {
            PlayerModel::TrySetTutorialStep(step);
        }

        void Ask(Command command)
        {
            ServerController::Game->SendTutorialCommand(command);
        }

        void Next(EHelp help)
        {
            TutorialHelper::ShowHelp(help, false);
        }

        // Hands the topics over in the order written, through ShowHelpDelay and not ShowHelp as in
        // Next. So a lesson can call Next for what follows directly and leave the rest here, as
        // the camera does with its zoom and rotation.
        void Queue(std::initializer_list<EHelp> helps)
        {
            for (const auto help : helps)
                TutorialHelper::ShowHelpDelay(help);
        }

        int CapsulePoints()
        {
            return PlayerModel::I->Counters().AdditionCapsulesPoints;
        }

        bool HoldsNothing()
        {
            // Null is tested first, since the second test reads the weapon. A weapon that answers
            // IsKulak counts as an empty hand: it leads ShowTakeWeapon to the forced lesson, and
            // it does not end the wait in OnInnerEjectWeapon.
            const auto& weapon = PlayerModel::I->Character->Equipment->RightWeapon;
            return !weapon || weapon->IsKulak();
        }

        // Waits until the window is loaded, active and accepted by show. A false from show keeps
        // the wait going, so a window that is open but not yet filled can be tried again; a true
        // ends it. The window is looked up at each check, as it may not exist yet when the wait
        // begins.
        template <class Window>
        void WhenOpen(std::function<bool(Window&)> show)
        {
            Dock::DoWhen(Ownerless, 0,
                         [show]
                         {
                             const auto window = UIObjects::Loaded<Window>();
                             return window && window->IsActive() && show(*window);
                         });
        }

        // Rings alone would not tell what for.
        void LeadFromPortrait(EHelp help, Routine (*walk)(EHelp))
        {
            // The bar and its war group are opened first, so that the armor button is in view when
            // the bubble points at it. The walk is a plain function pointer, called only when the
            // bubble closes; until then no routine exists.
            OpenBar();
            Screen().PlayerBar->ShowWarGroup();
            Bubble(ObjectOf(Screen().PlayerBar->ArmorButton), help,
                   {.OnClose = [walk, help] { TutorialHelper::Walk(walk(help)); }});
        }

        // ---- the hero's weapon ----

        std::string heldBefore; // its id
        RESETS(Run, heldBefore)

        std::string HeldId()
        {
            const auto& weapon = PlayerModel::I->Character->Equipment->RightWeapon;
            return weapon ? weapon->_id : "";
        }

        // Each news of the hero calls it, too.
        void OnInnerEjectWeapon()
        {
            // Two kinds of news are passed over: an empty hand, as after taking a weapon off, and
            // the same weapon as before. With heldBefore at "a", an update that still finds "a"
            // changes nothing, while one that finds "b" goes on.
            if (HoldsNothing() || HeldId() == heldBefore)
                return;
            // The handler leaves the event before it leads on. Otherwise the next change of
            // equipment would show ChatClose and set the step once more.
            PlayerModel::I->OnUpdateEquipment.Remove(Handler<>(&OnInnerEjectWeapon));
            Next(EHelp::ChatClose);
            Step(T06TakeWeaponEnd);
        }

        void AwaitOtherWeapon()
        {
            // The id is noted before joining, because the handler compares against it. In the
            // other order, an update could be measured against the id of an earlier lesson.
            heldBefore = HeldId();
            Join(PlayerModel::I->OnUpdateEquipment, &OnInnerEjectWeapon);
        }

        void ShowInnerWeapon(EHelp)
        {
            constexpr float opening = 6, pause = 1;

            Step(T06CraftSwordEnd);
            UIController::I->SwitchScreen(EScreen::InnerUI, true, ESubScreen::InnerOutfit, true);
            // The screen switch may take a while, and the menu's own helper may still be showing.
            // Only when the menu exists and that helper is gone does the pause of 1 begin, after
            // which the first ring asks for the weapon in hand.
            Dock::DoWhen(Ownerless, opening,
                         []
                         {
                             if (!InnerUIController::I || InnerUIController::I->Helper->IsActive())
                                 return false;
                             Dock::SetDelay(Ownerless, pause, [] { Next(EHelp::InnerSelectWeaponInHand); });
                             return true;
                         });
            // The wait for another weapon begins at once, not after the rings. A player who
            // changes the weapon by himself while the menu is still opening is noticed as well.
            AwaitOtherWeapon();
        }

        void ShowSelectWeapon(EHelp help)
        {
            // The list may not have a fitting weapon yet, so the search is repeated. It ends in
            // one of two ways: a view is found and gets the ring, whose callback leads to
            // InnerInsertWeapon, or the player is back in the game and no ring is shown.
            Dock::DoWhen(Ownerless, 0,
                         [help]
                         {
                             auto* view = Walkthroughs::FindWeapon();
                             if (view)
                                 CircleWhenOpened(0.5F, view, help, [] { Next(EHelp::InnerInsertWeapon); });
                             return view || UIController::IsInGame(); // he has left, or holds the best already
                         });
        }

        void ShowInsertWeapon(EHelp help)
        {
            if (WarGearController::I) // else he has left meanwhile
                Circle(ObjectOf(WarGearController::I->InsertButton), help);
            // The codex entry does not depend on the ring above, so a player who has left the menu
            // early still gets it asked for.
            TaskMapQuestControllerSingle::TryAddToCodex(ECodex::TutorCraft, ECodexNotify::Delay);
        }

        void ShowTakeWeapon(EHelp)
        {
            // The hand is looked at when the topic comes up, not when it was planned. Who has
            // armed himself in the meantime skips the lesson, and its closing step is set
            // directly.
            if (HoldsNothing())
                TutorialHelper::ShowHelp(EHelp::TakeWeaponForce, true);
            else
                Step(T06TakeWeaponEnd);
        }

        void ShowTakeWeaponForce(EHelp help)
        {
            // The step is set before anything is shown, and the wait for a new weapon is joined
            // last. The end step comes from OnInnerEjectWeapon, when another weapon is really
            // held, and not from the end of the walk.
            Step(T06TakeWeapon);
            LeadFromPortrait(help, &Walkthroughs::TakeWeapon);
            AwaitOtherWeapon();
        }

        void ShowUpgradeWeapon(EHelp help)
        {
            // The weapons are asked for before the bubble appears, since the walk that starts when
            // it closes is about upgrading one.
            Ask(Command::AddWeapons);
            LeadFromPortrait(help, &Walkthroughs::UpgradeWeapon);
        }

        // ---- the end of a battle ----

        // It ends by itself, too, and takes away what the hint is about. The ring that has ended it closes first.
        void OnBattleOver()
        {
            constexpr float closing = 0.5F;

            // Removed at the first call, so one lesson reacts to one battle's end; the next
            // ShowBattleClose joins again.
            GameEvents::OnBattleFinish.Remove(Handler<>(&OnBattleOver));
            Dock::SetDelay(Ownerless, closing,
                           []
                           {
                               // By now the bubble may be closed or may speak of another topic. It
                               // is put off only if it is still active and its Help is
                               // BattleClose, so a hint that came up during the delay of half a
                               // second stays.
                               const auto bubble = UIObjects::Loaded<CommonHelperController>();
                               if (bubble && bubble->IsActive() && bubble->Help == EHelp::BattleClose)
                                   TutorialHelper::PutOff();
                           });
        }

        void ShowBattleClose(EHelp help)
        {
            // The topic may come up when the battle is already over. Nothing is shown or joined
            // then, for a handler joined now would stay until the end of some later battle.
            if (!PlayerLinks::IsBattle)
                return;
            const auto sword = ObjectOf(Screen().TerraConquest->SwordAnimator);
            // The bubble explains and the ring takes the tap, on two objects of the same control.
            // The blinking is not to stop by itself here, unlike the default of Show.
            Bubble(sword, help, {.AutoStopBlink = false});
            Circle(ObjectOf(Screen().TerraConquest->CooldownRoot), help); // the button that bears them
            Join(GameEvents::OnBattleFinish, &OnBattleOver);
            if (UIObjects::IsActive<NotificationPersonController>()) // he speaks of the flag just now
                UIObjects::NotificationPerson()->MakeRoom();
        }

        // ---- buildings ----

        // Rings alone would not tell what for.
        void SayAndBuild(EHelp help, EBuilding kind)
        {
            constexpr float reading = 15;

            // The speech needs a figure to stand over, the building help does not. Without a
            // player the spoken text is left out and ShowBuildHelp below still runs.
            if (PlayerLinks::IsPlayer)
            {
                if (UIImages::I) // what he says already would take this with it
                    UIImages::I->RemoveReplika(*PlayerLinks::PlayerTransform);
                PlayerLinks::PlayerPerson->ShowReplica(TextLocalExt::LoadInfo(help).Description, Colors::ReplicaInfo,
                                                       reading);
            }
            TutorialHelper::ShowBuildHelp(kind, help);
        }

        // Who cannot yet is told now and then what he lacks.
        bool CanMoveLanding()
        {
            constexpr float reminder = 0.03F;

            // With a point to spend, the answer is whether a window may come now, and no reminder
            // is given. Without one the answer is false, so the condition in MoveLanding goes on
            // being checked.
            if (CapsulePoints() > 0)
                return Attention::MayCome(EGuest::Window);
            // The draw is made at each check, so the reminders come at irregular times. At 0.03 it
            // is about one check in 33; a larger value or more frequent checks would make them
            // more insistent.
            if (Chance::Source().Between(0, 1) < reminder)
                PlayerLinks::ShowReplicaSystem(TextResource::Нужнозахватитьбольшеземель);
            return false;
        }

        // There is something to turn as soon as a building stands in the air.
        void ShowRotateTurret(EHelp help)
        {
            // The turn button belongs to a window that may not be loaded, so the condition tests
            // for the window before it asks the button. The ring is drawn only once the button can
            // be pressed.
            Dock::DoWhen(
                Ownerless,
                []
                {
                    const auto window = UIObjects::Loaded<DefenceUIController>();
                    return window && window->RotateButton->CanPress();
                },
                [help] { Circle(ObjectOf(UIObjects::Defence()->RotateButton), help); });
        }

        // ---- loot ----

        void ShowLoot(EHelp help)
        {
            Screen().HideUiModeShowRight();
            // Two waits run side by side: this one for the button that opens the loot, the next
            // for the window itself. Neither depends on the other, so a player who opens the
            // window some other way still gets the ring inside it.
            Dock::DoWhen(Ownerless, 0,
                         [help]
                         {
                             const bool isThere = UIPlayController::I && Screen().LootButton->IsActive();
                             if (isThere)
                                 Circle(ObjectOf(Screen().LootButton), help);
                             return isThere;
                         });
            WhenOpen<LootBoxesUIController>(
                [help](auto& window)
                {
                    // Returns the first active box with loot that passes the test, or null.
                    // Instances of the pool can be null, inactive or without loot, and these are
                    // skipped before the test reads the loot.
                    const auto first = [&window](auto test) -> LootBoxController*
                    {
                        for (const auto& view : window.Pool.Instances)
                            if (view && view->IsActive() && view->Loot && test(*view->Loot))
                                return view;
                        return nullptr;
                    };
                    // The boxes are searched twice to keep a preference. If a quest box comes
                    // first in the pool and a T4Mobs box third, the third gets the ring; the quest
                    // box gets it only if there is no T4Mobs box.
                    auto* box = first([](const Lootbox& loot) { return loot.Task == ETask::T4Mobs; });
                    if (!box)
                        box = first([](const Lootbox& loot) { return loot.IsGlavdaylikOrQuest(); });
                    if (box)
                        Circle(ObjectOf(box->OpenButton), help);
                    // True even if no box fits, so the window is searched only once and a box that
                    // is added later gets no ring from this lesson.
                    return true;
                });
        }

        void ShowLootbox(EHelp help)
        {
            constexpr int wanted = 601;

            const Link<LootboxUIController> window = UIObjects::Lootbox();
            const auto find = [window](auto test) -> LootboxItemController*
            {
                for (const auto& item : window->Items)
                    if (item && item->IsActive() && test(item->Prize))
                        return item;
                return nullptr;
            };
            // Repeated until an active card bears the wanted prize, as the cards may be filled in
            // after the window opens. The lambda find is copied into both waits and carries its
            // own link to the window.
            Dock::DoWhen(window, 0,
                         [find, help]
                         {
                             const auto* item = find([](const VictoryPrize& prize) { return prize.SubType == wanted; });
                             if (item)
                                 Circle(ObjectOf(item->BuyButton), help);
                             return item != nullptr;
                         });
            Dock::DoWhen(
                window, 0,
                [find, window, help]
                {
                    // He would take no second one: the ring's shade keeps all else from him.
                    const bool canTakeMore = std::ranges::any_of(
                        window->Items, [](const auto& card)
                        { return card && card->IsActive() && !card->IsChosen() && card->BuyButton->CanPress(); });
                    // Closing is pointed at only when the close button is there, some prize is
                    // selected and no further card can be taken. With one card selected and
                    // another still pressable the wait goes on; once that one is taken too, or can
                    // no longer be pressed, the ring comes.
                    const bool canClose = window->CloseButton->IsActive() && !canTakeMore &&
                                          find([](const VictoryPrize& prize) { return prize.IsSelected(); });
                    if (canClose)
                        Circle(ObjectOf(window->CloseButton), help);
                    return canClose;
                });
        }

        // ---- the mission and other panels ----

        Object* CapsuleButton()
        {
            // Null if the panel or its capsule ability is missing. Callers may pass that on
            // unchecked, because Bubble and Circle ignore a null target; the same holds for the
            // three lookups below.
            const auto* ability = ActionsPanelController::I ? ActionsPanelController::I->CapsuleButton() : nullptr;
            return ability ? ObjectOf(ability->Button) : nullptr;
        }

        // The buttons of the guide to the active task.
        Object* TaskButton()
        {
            return DaylikTaskInformer::I ? ObjectOf(DaylikTaskInformer::I->TaskButton) : nullptr;
        }

        Object* PathButton()
        {
            return DaylikTaskInformer::I ? ObjectOf(DaylikTaskInformer::I->PathButton) : nullptr;
        }

        Object* ChatCloseButton()
        {
            const auto chat = UIObjects::Loaded<ChatController>();
            return chat ? chat->GetObject().FindBelow("Close") : nullptr;
        }

        // The guide's buttons, over which the hero's panel may have been opened.
        void BubbleUnder(Object* button, EHelp help)
        {
            // The panel is folded before the bubble is placed, since it could cover the button. It
            // is folded even if the button turns out to be null and no bubble follows.
            Screen().PlayerBar->ShowFull(false);
            Bubble(button, help, {.Side = EPosition::Top});
        }

        // Who runs already would only be led to switch it off.
        void ExplainPath(EHelp help)
        {
            // The setting is read when the topic comes up, and with it already on the topic passes
            // without a bubble. Path and AutoRun both use this function.
            if (!PlayerOptions::I().ShowTarget)
                BubbleUnder(PathButton(), help);
        }

        void ShowProgressTree(EHelp help)
        {
            Step(T15OutpostBegin);
            // The tree's button lies in the row, which must be open and laid out before the bubble
            // and the ring take their places from it.
            OpenRow();
            Bubble(Screen().ProgressTreeButton, help);
            Circle(Screen().ProgressTreeButton, help);
            WhenOpen<ProgressTreeUIController>(
                [help](auto& window)
                {
                    const auto& nodes = window.Pool.Instances;
                    for (const auto& node : nodes)
                        if (node && node->Node.IsAlly() && node->GetButton->IsActive())
                        {
                            Circle(ObjectOf(node->GetButton), help);
                            break;
                        }
                    // An empty pool means that the tree is not filled yet, so the wait goes on.
                    // Once there are nodes it ends, even if none of them is an ally with an active
                    // button and so none got a ring.
                    return !nodes.empty();
                });
        }

        void ShowMission(EHelp help)
        {
            auto& bar = *Screen().PlayerBar;
            bar.TargetMedal->SetActive(true); // from now on he knows it
            OpenBar();
            // Without the window the lesson is a bubble alone. With it there is a chain: a ring on
            // the medal, then a bubble over the opened window, then a ring on the button that
            // closes it. In the chain the step is set when the first ring is done, not before.
            if (!UIObjects::Exists<MainTargetUIController>())
            {
                Step(T07CaptureTerraHelped); // the way on must not depend on a window
                return Bubble(&bar.TargetMedal->GetObject(), help);
            }
            ChapterController::Say(LocalText::Get("TutorMission"));
            Circle(&bar.TargetMedal->GetObject(), help,
                   [help]
                   {
                       Step(T07CaptureTerraHelped);
                       // The ring's callback can run before the window is up, so the bubble waits
                       // for it. It has no target, as it speaks of the whole window, and its
                       // closing brings the last ring.
                       WhenOpen<MainTargetUIController>(
                           [help](auto&)
                           {
                               TutorialHelper::CommonHelper()->Show(help, [help]
                                                                    { Circle(Screen().CenterCloseButton, help); });
                               return true;
                           });
                   });
        }

        void ShowUsePanel(EHelp help)
        {
            constexpr float opening = 5;

            // An open panel needs no opener, so a bubble on the panel itself is enough. Otherwise
            // the lesson shows how to open it and, later, how to close it.
            if (UsePanelController::I->Root->IsActive())
                return Bubble(UsePanelController::I->Root, help);
            const auto opener = ObjectOf(UsePanelController::I->OpenerButton);
            Bubble(opener, help);
            Circle(opener, help,
                   [help]
                   {
                       // The panel gets a while to be looked at before its closer is shown. The
                       // state is read again after the delay: if the player has closed the panel
                       // by then, no ring is drawn.
                       Dock::SetDelay(UsePanelController::I, opening,
                                      [help]
                                      {
                                          if (UsePanelController::I->Root->IsActive())
                                              Circle(ObjectOf(UsePanelController::I->CloserButton), help);
                                      });
                   });
        }

        void ShowCraftBuy(EHelp help)
        {
            // Heroes are matched by name, not by address, as the list holds its own entries. An
            // entry may be null, lack the component or have no hero, and is passed over. The
            // request after the loop is sent whether or not a match was found.
            const auto wanted = CraftQuestController::I ? CraftQuestController::I->storageHero : nullptr;
            if (wanted)
                for (const auto& entry : CraftRightPanelController::I->heroList)
                    if (const auto* hero = entry ? entry->GetComponent<CraftQuestBuyHero>() : nullptr;
                        hero && hero->Hero && hero->Hero->Name == wanted->Name)
                        CircleWhenOpened(0.5F, ObjectOf(hero->Button), help);
            Ask(Command::CraftBuy);
        }
    }

    const HelpCases::Case* HelpCases::Find(EHelp help)
    {
        using enum EHelp;

        // clang-format off
        static const std::map<EHelp, Case> cases{
            // ---- the camera ----
            {EHelp::Camera, [](EHelp help)
                {
                    Step(T03Camera);
                    TutorialHelper::HealCapitan();
                    Screen().SetNormalMode();
                    // In follow-only mode the bubble and the CameraSwicher topic are left out, but
                    // zoom and rotation are queued in both cases. CameraRotate sets T03CameraEnd,
                    // so the camera step can end in either mode.
                    if (!UIPlayController::IsOnlyFollowMode()) // there the button changes nothing
                    {
                        Bubble(Screen().CameraButton, help, {.AutoStopBlink = false});
                        Next(CameraSwicher);
                    }
                    Queue({CameraZoom, CameraRotate});
                }},
            {CameraSwicher, [](EHelp help)
                {
                    Circle(Screen().CameraButton, help);
                    TutorialHelper::CameraHelper()->Show1Swich();
                }},
            {CameraZoom,    [](EHelp) { TutorialHelper::CameraHelper()->Show2Zoom(); }},
            {CameraRotate,  [](EHelp) { Step(T03CameraEnd); TutorialHelper::CameraHelper()->Show3Rotate(); }},

            // ---- one control each ----
            {Map,           [](EHelp help) { Bubble(CapsuleButton(), help); }},
            {EHelp::Shop,   [](EHelp help) { OpenRow(); Bubble(Screen().ShopButton, help); }},
            {Avatar,        [](EHelp help)
                {
                    Step(T04BugAttack);
                    auto* sign = ObjectOf(Screen().PlayerBar->LevelupButton);
                    // The sign's parent goes along as Around, so that the part of the bar the sign
                    // belongs to stays in sight with it.
                    Bubble(sign, help, {.Around = sign->Parent()});
                    Circle(sign, help);
                }},
            {TerraProgress, [](EHelp help) { Step(T08BrutosStart); Bubble(Screen().PlayerBar->Peace, help); }},
            {EHelp::Gold,   [](EHelp help) { Bubble(Screen().GoldPanel, help); }},
            {BattleClose,   &ShowBattleClose},
            {EHelp::Flag,   [](EHelp help)
                {
                    OpenBar();
                    Screen().PlayerBar->ShowWarGroup();
                    Bubble(ObjectOf(Screen().PlayerBar->ReverseTimerButton), help);
                }},
            {Citizens,      [](EHelp help)
                {
                    Step(T10LoyalistsBegin);
                    OpenBar();
                    Screen().PlayerBar->ShowPeaceGroup();
                    Bubble(ObjectOf(Screen().PlayerBar->CitizensProgressFonImage), help);
                    // The guide to the task is explained after the citizens. Both topics fold the
                    // bar that was opened here, so they are queued and not shown at once.
                    Queue({TaskInfo, Path});
                }},
            {TaskInfo,      [](EHelp help) { BubbleUnder(TaskButton(), help); }},
            {Path,          &ExplainPath},
            {AutoRun,       &ExplainPath},
            {ChatClose,     [](EHelp help) { CircleWhenOpened(1, ChatCloseButton(), help); }},
            {Mission,       &ShowMission},
            {UsePanel,      &ShowUsePanel},
            {EHelp::ProgressTree, &ShowProgressTree},
            {Destroy,       [](EHelp) { Step(T16BossBegin); }},
            {TaskInfoCircle, [](EHelp help) { TutorialHelper::Walk(Walkthroughs::ShowFirstTask(help)); }},

            // ---- the hero's menu ----
            {InnerWeapon,   &ShowInnerWeapon},
            {InnerSelectWeaponInHand, [](EHelp help)
                {
                    // The ring's callback leads on to InnerSelectWeapon. If the menu is gone there
                    // is no ring and no callback, and the chain stops here.
                    if (HeroUIController::I) // else he has left meanwhile
                        Circle(ObjectOf(HeroUIController::I->RightHand->Button), help, [] { Next(InnerSelectWeapon); });
                }},
            {InnerSelectWeapon, &ShowSelectWeapon},
            {InnerInsertWeapon, &ShowInsertWeapon},
            {InnerClose,    [](EHelp help)
                {
                    if (NavigationTopPanelController::I)
                        CircleWhenOpened(0, NavigationTopPanelController::I->CloseButton, help);
                    // Queued outside the test, so the shop and the gold are explained even if the
                    // menu was closed before this topic came up.
                    Queue({EHelp::Shop, EHelp::Gold});
                }},
            {TakeWeapon,    &ShowTakeWeapon},
            {TakeWeaponForce, &ShowTakeWeaponForce},
            {EquipArmor,    [](EHelp help) { LeadFromPortrait(help, &Walkthroughs::Equip); }},
            {UpgradeWeapon, &ShowUpgradeWeapon},

            // ---- the craft ----
            {EHelp::StartCraftSword, [](EHelp) { StartCraftSword::Begin(); }},
            {GetCraftPrize, [](EHelp help)
                {
                    const auto& cover = UIController::I->Shield->ShieldProgress->Sides.at(0).Cover;
                    if (cover->IsActive()) // else its wing is not full, or he was quicker
                        Circle(cover, help);
                }},
            {CraftBuy,      &ShowCraftBuy},

            // ---- buildings and deliveries ----
            {BuildingHarvester, [](EHelp help)
                {
                    // Kept as a value because it runs long after this call has returned: first a
                    // delay of 3, then the wait until a lesson may come. The step is set inside
                    // it, so it marks the lesson as begun only when it is shown.
                    const auto show = [help]
                    {
                        Step(T09HarvesterBegin2);
                        OpenRow();
                        BubbleAfter(0.3F, Screen().BuildingsButton, help);
                        TutorialHelper::ShowBuildHelp(EBuilding::TacticHarvester, help);
                    };
                    // The prizes of the battle may come first.
                    const auto isFree = [] { return Attention::MayCome(EGuest::Lesson); };
                    Dock::SetDelay(Ownerless, 3, [=] { Dock::DoWhen(Ownerless, isFree, show); });
                }},
            {BuildingPlant, [](EHelp help)
                {
                    // He may be about to tap the price over the radar.
                    const auto isFree = []
                    {
                        // Both conditions must hold at the same check. While the step is
                        // T11RadarCaptured the plant waits, even if Attention would let a lesson
                        // come.
                        return PlayerModel::TutorialStep() != T11RadarCaptured && Attention::MayCome(EGuest::Lesson);
                    };
                    Dock::DoWhen(Ownerless, isFree, [help] { SayAndBuild(help, EBuilding::TacticPlant); });
                }},
            {BuildingTeplica, [](EHelp help)
                {
                    BubbleAfter(0.3F, Screen().BuildingsButton, help);
                    TutorialHelper::ShowBuildHelp(EBuilding::STeplica, help);
                }},
            {Outpost,       [](EHelp help)
                {
                    // An outpost needs a capsule point, so nothing is said or shown while the
                    // count is 0. Unlike MoveLanding, this wait gives no reminder of what is
                    // lacking.
                    Dock::DoWhen(Ownerless, [] { return CapsulePoints() > 0; },
                                 [help] { SayAndBuild(help, EBuilding::TacticOutpost); });
                }},
            {BuildingRestore,
             [](EHelp help)
             {
                 Step(T11RadarHarv);
                 // The crystals are asked for before the walk starts, as it leads to restoring the
                 // harvester.
                 Ask(Command::AddCrystallsForHarvester);
                 TutorialHelper::Walk(Walkthroughs::RestoreHarvester(help));
             }},
            {MoveLanding,   [](EHelp help)
                {
                    // CanMoveLanding is more than a test: it may also speak to the player at each
                    // check. The walk is created only after it has returned true.
                    Dock::DoWhen(Ownerless, &CanMoveLanding,
                                 [help] { TutorialHelper::Walk(Walkthroughs::MoveLanding(help)); });
                }},
            {BuildingTurret, [](EHelp help) { TutorialHelper::Walk(Walkthroughs::BuildTurret(help)); }},
            {BuildingRotateTurret, &ShowRotateTurret},
            {Delivery,      [](EHelp help)
                {
                    Step(T13EnergyBegin);
                    Walkthroughs::OrderDrones(help);
                }},

            // ---- loot ----
            {Loot,          &ShowLoot},
            {EHelp::Lootbox, &ShowLootbox},
        };
        // clang-format on
        const auto found = cases.find(help);
        // The map is static, built at the first call and not changed afterwards, so the pointer
        // stays valid after the return. Null is a normal answer for a topic without a lesson, and
        // callers must test for it.
        return found == cases.end() ? nullptr : &found->second;
    }
}
