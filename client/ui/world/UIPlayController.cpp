/*
 * Keeps one slot for the window over the 3D world and moves the displays around it out of the way
 * and back. A change of window goes through HideCurrentUIAndShowNew, which puts the blocker behind
 * it, waits until the old window has hidden, and then hands the slot to AnimateShowUI. What goes
 * on over the land is gathered in situation_: methods here change a fact or a flag and then call
 * Arrange, which works out the set of groups and compares it with arranged_, so that the sliding
 * ones move on a change. CloseCurrentUI undoes all this and ends on the plain page or in the
 * battle.
 */
#include "client/ui/world/UIPlayController.h"

#include "base/Records.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/windows/BuildButtonsController.h"
#include "client/base/windows/BuildQuickController.h"
#include "client/battle/map/BattleAttackController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/chat/ChatController.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/world/ArtBonusesController.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/lobby/rewards/LevelupController.h"
#include "client/lobby/rewards/LootBoxesUIController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/quests/NotificationController.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/LockExt.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/toolkit/widgets/CurrenciesGroupController.h"
#include "client/tutorial/DialogLogicExt.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/WindowShowHideHelper.h"
#include "client/ui/abilities/UsePanelController.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/hud/TargetGroupController.h"
#include "client/ui/hud/TerraUIConquestController.h"
#include "client/ui/world/NearCameraController.h"
#include "client/ui/world/RightCategoryButtonsContoller.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/results/DefeatResult.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/terra/Location.h"
#include "platform/device/Device.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Joystick.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(UIPlayController)
    RESETS(Run, UIPlayController::IsHorisontal, UIPlayController::IsTurned)

    namespace
    {
        // Seconds. DoOpen waits just as long before the chat comes, so the groups' way out and
        // that wait change together.
        constexpr float SlideTime = 0.3f;
        // Still a tween and not a jump, so that the OnDone of ArrangeTop runs and switches the
        // group off.
        constexpr float AtOnce = 0.01f;

        // Where the groups stand, in their parents: at rest, and out of the way.
        constexpr float TopIn = -10, TopOvershoot = -50, AvatarOut = 450, MenuOut = 300;
        constexpr float BottomIn = 50, BottomOut = -400;
        constexpr float ColumnIn = -15, ColumnOut = 100, RowsOut = 350;

        constexpr float Dimming = 0.72f; // of the world's picture behind a window
        constexpr int OperationsLevel = 5, TournamentLevel = 7;

        Link<Object> Coming; // the window that waits until the one before it has left

        // The level stands beside the entry's name.
        void LockEntry(Button& entry, int level)
        {
            constexpr Vector2 rightEdge{16, 0};

            // There may be no text for the lock, and then nothing has to be placed.
            if (auto* words = LockExt::ShowLockLevel(entry, level))
            {
                words->Align = EAlign::End;
                words->Area().Fill({}, rightEdge);
            }
        }

        void LockEntries(UIPlayController& screen)
        {
            LockEntry(*screen.ShopButtonOperations, OperationsLevel);
            LockEntry(*screen.TurnirButton, TournamentLevel);
        }

        // The last order holds: two tweens of one group would fight over it.
        Tween Slide(Transform& place, EAxis axis, float to, float seconds)
        {
            Tweens::Kill(place);
            return Tweens::MoveLocal(place, axis, to, seconds);
        }

        // Two moves, the second begun by the end of the first. From 300 a group goes down past its
        // place to -50, then back up to -10. The callback keeps a reference to the place, which
        // has to exist until then.
        void SlideIn(Transform& place, float first, float second)
        {
            Slide(place, EAxis::Y, TopOvershoot, first)
                .OnDone(&place, [&place, second] { Slide(place, EAxis::Y, TopIn, second); });
        }

        // Runs a step whose failure must not stop the caller. A std::exception is logged under the
        // step's name and the caller goes on; what the action did before it threw stays done.
        // Other thrown types pass through.
        void Guarded(const char* step, const std::function<void()>& action)
        {
            try
            {
                action();
            }
            catch (const std::exception& failure)
            {
                Log::Error(fmt::format("{0}: {1}", step, failure.what()));
            }
        }
    }

    void UIPlayController::OnWake()
    {
        I = this;
        IsTurned = false;
        IsHorisontal = isScreenWide_ = true; // as its template stands; OnStart looks at the real one
        Device::FreeMemory();
        HideVictroryCollectRoot();
        LootButton->OnClick.Add(this, [] { LootBoxesUIController::AskForList(); });
        ShowShopsButton->OnClick.Add(this, [this] { ShowShops(); });
        GameEvents::OnNotification.Add(this, [](const InfoMessage& message) { ShowNotification(message); });
        if (PlayerBar)
            PlayerBar->ShowFull(false);
        NearCameraController->Show(false);
        SetCameraMode(ECameraMode::FollowMode);
    }

    void UIPlayController::OnEnable()
    {
        // OnWake sets this as well. Here the screen that was enabled last becomes the one that
        // others reach.
        I = this;
        auto& game = *ServerController::Game;
        Listen(GameEvents::OnBattleFinish,
               [this]
               {
                   // It slides in where he may be tapping the swords.
                   CrystalsPanel->GetComponent<Button>()->RestFor(Attention::Surprise);
                   // With no window open and the displays in place, the whole screen goes back to
                   // normal mode. Otherwise only the battle is left, so that an open window keeps
                   // its page.
                   if (!isUIShow_ && !situation_.IsAside)
                       return SetNormalMode();
                   LeaveBattle(); // the page is that of the window
                   Arrange();
               });
        Listen(GameEvents::OnBattleStart, &UIPlayController::SetBattleMode);
        Listen(GameEvents::OnTutorialStep, [this](ETutorialStep) { TutorialHideInterface(); });
        Listen(GameEvents::OnNearModeChanged, &UIPlayController::NearMode);
        Listen(PlayerModel::I->OnUpdatePlayerProfile, &UIPlayController::OnUpdateProfile);
        // A closed menu is skipped, because ShowShops puts the locks on afresh whenever it opens.
        const auto lockEntries = [this]
        {
            if (isShowShops_)
                LockEntries(*this);
        };
        Listen(PlayerModel::I->OnUpdateCharacter, lockEntries);
        Listen(PlayerOptionsExt::OnLanguage, lockEntries);
        Listen(PlayerOptionsExt::OnLanguage, &UIPlayController::ShowDays);
        Listen(game.OnUpdateLootboxes, &UIPlayController::OnUpdateProfile);
        Listen(game.OnLootbox, &UIPlayController::ShowVictory);
        Listen(game.OnUpdateCurrency, &UIPlayController::OnUpdateCurrencies);
        Listen(game.OnCurrencyNds, &UIPlayController::ShowCrystal);
        Listen(game.OnDayReport, [this](const DayReport&) { ShowDays(); });
        Listen(game.OnHeroLevelUp,
               [](int level)
               {
                   // The window may have to wait, and several levels may queue up. If 4 and 5 wait
                   // and the hero has reached 5, the call for 4 finds 4 >= 5 false and shows
                   // nothing; the one for 5 is shown.
                   Attention::Await(EGuest::Window,
                                    [level]
                                    {
                                        if (level >= PlayerModel::I->Character->Level) // no later one has come since
                                            UIObjects::Levelup()->Show(level);
                                    });
               });
        // The spawn system has to exist by now for its new terrains to be heard: the link is
        // tested once per enabling.
        if (SpawnSystem::I)
            Listen(SpawnSystem::I->OnNewTerraInFight, &UIPlayController::OnNewTerraInBattle);
        // Asked for last, when the listeners above are in place.
        game.SendGetElementsOrder();
    }

    // The panels below have woken by now: what is hidden before would miss what happens until it is shown.
    void UIPlayController::OnStart()
    {
        TutorialHideInterface();
        ShowPersonsInfo();
        OnUpdateProfile();
        // Gives the screen a defined start: an empty slot, the groups arranged, and the page set
        // to the plain one or to the battle.
        CloseCurrentUI();
        OnChangeMode();
        ScreenOrientationAuto();
        // Without a camera system the near mode counts as off.
        GameEvents::DoOnPlayerEnter(this, [this] { NearMode(CameraSystem::I && CameraSystem::I->IsNearMode()); });
        ServerController::Game->SendAddBonus(EServerCommand::GameStart);
        PlayerOptionsExt::Apply();
        PlayerOptionsExt::ApplyTiltShift();
        // The kind of defeat is read when the UI has settled, not when this is queued.
        if (!DefeatUIController::IsRespawned()) // a shortage has led him from its window into the craft
            Dock::DoWhen(
                this, [] { return UIController::I->IsSettled(); },
                [this] { ShowDefeat(DefeatUIController::DefeatType); });
    }

    void UIPlayController::OnFrame()
    {
        // OuterUI and None leave the fader as it is. With another screen coming, it takes the
        // touches that would still reach the displays.
        if (const auto next = UIController::I->ActiveUI(); next != EScreen::OuterUI && next != EScreen::None)
        {
            Fader->SetActive(true); // the doors close
            Fader->TakesTouches = true;
        }
        ScreenOrientationAuto();
        // The check by the device's own turn runs when the skipper lets it through, the one above
        // on every frame.
        if (second_.Frame())
            ScreenOrientationGiroscope();
    }

    // A window that is no part of this screen would lie over the next one. Who talks there is heard out.
    void UIPlayController::OnDestroy()
    {
        using Talk = TaskMapQuestControllerSingle;
        using enum Talk::EViewState;
        // The state is read only while a dialog is shown; otherwise None stands for it, which
        // matches none of the views below.
        const auto view = Talk::IsDialogShown() ? Talk::I->State : None;
        const auto isInList = [this] // he finds it there again
        {
            const auto& quest = *DialogLogicExt::I().DialogLogic->SelectedDaylik;
            return IsDaylikOpenFromAchiver || (quest.IsTaked() && quest.State == EDaylikState::Started);
        };
        // Pages that can be opened again count as read and may be closed. A quest that is taken
        // and started is one of them; an untaken one that was not opened from the achiver is a
        // talk, and then neither window is touched. The quest is looked up for the Daylik view
        // alone.
        const bool isRead = view == Codex || view == Task || (view == Daylik && isInList());
        const bool isTalking = Talk::IsDialogShown() && !isRead;
        // The waiting window is looked at too, since it may be active already at scale 0. One that
        // lies below this object belongs to the screen and needs no closing.
        for (const auto& window : {currentUI_, Coming})
            if (window && !window->IsBelow(GetObject()) && !isTalking)
                window->SetActive(false);
    }

    // ---- the window ----

    void UIPlayController::ShowWindow(ESubScreen type, Object& window, Action onShowFinished)
    {
        // The page is set first, because UIController is asked about it later: AnimateShowUI takes
        // the page below the hints and the need for currencies from there.
        UIController::I->SetStatus(type);
        HideOthers();
        Show(window, nullptr, std::move(onShowFinished));
    }

    void UIPlayController::Show(Object& window, Object* row, Action onShowFinished)
    {
        HideCurrentUIAndShowNew(&window, std::move(onShowFinished));
        HideCategoryesAndShowSub(row);
    }

    // Gives the slot to a window, or empties it for null. With an empty slot the change happens at
    // once, otherwise when the old window has hidden. Until then currentUI_ is still the old one
    // and Coming the next.
    void UIPlayController::HideCurrentUIAndShowNew(Object* newUI, Action onShowFinished)
    {
        // If this fails, the windows change all the same.
        Guarded("HideCurrentUIAndShowNew",
                []
                {
                    if (CapsuleManager::I)
                        CapsuleManager::I->HideTemplateBuildings();
                });
        // It goes on for an emptied slot as well; CloseCurrentUIWhithoutShowOthers switches it off
        // after this call.
        Blocker->SetActive(true);
        Blocker->GetComponent<Image>()->SetAlpha(UIController::IsInGame() ? 0 : Dimming);
        if (newUI)
        {
            // Set before Arrange, which copies it into the situation. Whoever empties the slot has
            // to clear it before the call.
            isUIShow_ = true;
            // A window that was loaded just now waits unseen until the old one is gone.
            if (currentUI_ && currentUI_ != newUI && newUI->IsActive() && newUI->GetComponent<WindowShowHideHelper>())
                newUI->GetTransform().SetScale(0);
        }
        Arrange();

        // If A is open, B waits and C is asked for, B is switched off here and C takes its turn.
        if (Coming && Coming != newUI) // its turn will not come
            Coming->SetActive(false);
        // Null also when the open window is asked for again: it then hides and is shown anew, and
        // must not be treated as one that waits.
        Coming = currentUI_ != newUI ? newUI : nullptr;
        // The window is held by a link, as it may be gone when its turn comes; AnimateShowUI does
        // nothing for a null target.
        const auto replace = [this, window = Link(newUI), then = std::move(onShowFinished)]
        {
            Coming = nullptr;
            currentUI_ = window;
            AnimateShowUI(window, then);
        };
        if (!currentUI_)
        {
            if (!newUI)
                CurrenciesGroup->Hide();
            return replace();
        }
        // Hiding takes time and the screen itself may go meanwhile, so the callback tests its own
        // link before it touches a member.
        if (auto* helper = currentUI_->GetComponent<WindowShowHideHelper>())
            return helper->Hide(
                [self = Link(this), replace]
                {
                    if (self)
                        replace();
                });
        // Without the helper there is no end of a hiding to wait for, so the new window comes
        // within this same call.
        currentUI_->SetActive(false);
        Log::Error("No WindowShowHideHelper " + currentUI_->Name);
        replace();
    }

    void UIPlayController::AnimateShowUI(Object* target, Action onShowFinished, float timeMultiplier)
    {
        // With no target onShowFinished is not called and the currencies are left as they are.
        if (!target)
            return;
        constexpr int top = std::numeric_limits<int>::max();
        const bool isOverPrizes = UIObjects::IsActive<LootboxUIController>(); // they would shine through
        // Usually the blocker lies below its siblings. Over the prizes it has to go on top of them
        // and become opaque; the next change of window sets its alpha again.
        Blocker->SetSiblingIndex(isOverPrizes ? top : 0);
        if (isOverPrizes)
            Blocker->GetComponent<Image>()->SetAlpha(1);
        // Has to follow the move of the blocker: the other way round the blocker could end up
        // above the window.
        if (target->Parent() == &MainCanvas->GetObject()) // over those that stay open below it
            target->SetSiblingIndex(top);
        if (auto* helper = target->GetComponent<WindowShowHideHelper>())
        {
            helper->Show(UIController::I->PageBelowHints(), std::move(onShowFinished), timeMultiplier);
        }
        else
        {
            target->SetActive(true);
            if (onShowFinished)
                onShowFinished();
            Log::Error("No WindowShowHideHelper " + target->Name);
        }
        CurrenciesGroup->Show(UIController::I->NeedShowCurrencies());
    }

    void UIPlayController::HideUI(bool closeWindow, bool showCloser)
    {
        // Closing arranges the groups too, so it comes before HideOthers, which then leaves them
        // aside.
        if (closeWindow)
            CloseCurrentUIWhithoutShowOthers();
        HideOthers();
        HideCategoryesAndShowSub(nullptr);
        // HideOthers has just asked for the closer, so the caller's choice has to come after it.
        ShowCloser(showCloser);
    }

    // Two windows owe the server an answer, however they are left.
    void UIPlayController::SettleWindows()
    {
        if (UIObjects::IsActive<DefeatUIController>() && !DefeatUIController::IsRespawned())
            UIObjects::Defeat()->DefaultRespawn(false);
        // The prizes are still being chosen while another window lies over theirs.
        if (UIObjects::IsActive<LootboxUIController>() && !(currentUI_ && currentUI_->IsActive()))
            UIObjects::Lootbox()->StartCollectAnim();
    }

    void UIPlayController::CloseCurrentUIWhithoutShowOthers()
    {
        CurrenciesGroup->Hide();
        // Before the slot is emptied, because it goes by which windows are active and by what lies
        // in the slot.
        SettleWindows();
        if (isUIShow_ && AudioManager::I)
            AudioManager::I->StopRoutines(); // the window's music may still wait, and would come first
        // Cleared after the test above, which needs the old value, and before the next call, whose
        // Arrange would still count a window.
        isUIShow_ = false;
        HideCurrentUIAndShowNew(nullptr);
        ShowCategoryButtons();
        Blocker->SetActive(false);
        AudioTheme::Game();
    }

    void UIPlayController::CloseCurrentUI()
    {
        if (Coming && TaskMapQuestControllerSingle::IsDialogShown()) // what he closes is leaving already, for a dialog
            return;
        if (UIObjects::IsActive<LootBoxesUIController>())
            UIObjects::Lootboxes()->SetActive(false);
        // From the building page one comes to others: the grid still lies there then, and the hero is hidden.
        const auto page = UIController::I->PageBelowHints();
        // Worked out once at the top, as it is needed again at the end, when the page has already
        // changed.
        const bool isBuilding = page == ESubScreen::OuterBuild || GlobalGridController::_active;
        if (isBuilding)
        {
            CapsuleManager::I->UnSelect();
            GlobalGridController::ShowGridPoints(false);
            SetCameraMode(ECameraMode::TacticMode);
            CapsuleManager::I->Clear(false);
        }
        if (isBuilding || page == ESubScreen::OuterRestore || page == ESubScreen::ShopCapsules) // which hide the stick
            HideGrid();
        // Both calls share one guard: if closing fails, the displays are not brought back here,
        // but the page is still set below.
        Guarded("CloseCurrentUI",
                [this]
                {
                    CloseCurrentUIWhithoutShowOthers();
                    ShowOthers();
                });
        if (PlayerLinks::IsBattle)
            SetBattleModeForce();
        else
            UIController::I->SetStatus(ESubScreen::OuterNormal);
        // The building branch has left the camera in the tactic mode. Where only following is
        // allowed, it goes back, unless a battle is on.
        if (isBuilding && IsOnlyFollowMode() && !PlayerLinks::IsBattle)
            SetCameraMode(ECameraMode::FollowMode);
    }

    void UIPlayController::CloseVictoryUI()
    {
        CloseCurrentUI();
        if (!PlayerLinks::IsBattle) // the next one may have begun while the player chose
            SetNormalMode();
    }

    bool UIPlayController::CanOpenTasks()
    {
        return !PlayerLinks::IsBattle && !UIObjects::IsAnyActive();
    }

    // ---- the groups around it ----

    void UIPlayController::HideOthers()
    {
        PutOffNews();
        UIImages::CloseAll(true); // what floats over the land would shine through a window
        // Calls off a chat that still waits in DoOpen: its delayed step finds false and ends.
        isChatComing_ = false;
        situation_.IsAside = situation_.HasCloser = true;
        Arrange();
    }

    void UIPlayController::ShowOthers()
    {
        // HasCloser may stay set, since the closer is shown only together with IsAside.
        situation_.IsAside = situation_.IsPlacing = false;
        situation_.Lent = EDisplay::None;
        Arrange();
        UIImages::OpenAll();
    }

    void UIPlayController::ShowCloser(bool show)
    {
        situation_.HasCloser = show;
        Arrange();
    }

    // Whoever changes what goes on over the land calls this. Nobody else shows or hides a whole group.
    void UIPlayController::Arrange()
    {
        // Six facts are read anew on each call, so a value written to them elsewhere does not
        // last. IsAside, HasCloser, IsPlacing and Lent keep what was set.
        situation_.IsBattle = PlayerLinks::IsBattle;
        situation_.HasWindow = isUIShow_;
        situation_.HasChat = isChatComing_ || UIObjects::IsActive<ChatController>();
        situation_.IsAutoRun = PlayerOptions::I().ShowTarget;
        situation_.IsWide = IsHorisontal;
        situation_.Step = PlayerModel::TutorialStep();
        // For example, when HideOthers is called on the plain page of a wide screen, without
        // battle or autopilot, Top, Guide, Bottom and Menu leave the set and Closer joins it.
        // Left, Right and Borders stay.
        const auto shown = situation_.Shown();
        const auto has = [shown](EDisplay group) { return HasAny(shown, group); };
        // The capture swaps arranged_ while the lambda is made. Old and new set are both at hand
        // from here on, and an Arrange called by a step below would already compare with the new
        // one.
        const auto isMoved = [shown, before = std::exchange(arranged_, shown)](EDisplay group)
        { return HasAny(shown, group) != HasAny(before, group); };

        MenuAndResourcesGroup->SetActive(has(EDisplay::Resources));
        TaskInformer->SetActive(has(EDisplay::Guide));
        Client::Show(TerraConquest, has(EDisplay::Conquest));
        Client::Show(Away, !has(EDisplay::Conquest)); // the spells and the coin need its place
        TopLeftGroup->SetActive(has(EDisplay::Left));
        TopRightGroup->SetActive(has(EDisplay::Right));
        AutoRunGroup->SetActive(has(EDisplay::StopAutoRun));
        Borders->SetActive(has(EDisplay::Borders));
        CenterCloseButton->SetActive(has(EDisplay::Closer));
        // Only on a change: setting a group active can be repeated, but a slide ordered again
        // would start its moves over.
        if (isMoved(EDisplay::Top))
            ArrangeTop(has(EDisplay::Top));
        if (isMoved(EDisplay::Bottom))
            has(EDisplay::Bottom) ? ShowBottomGroup() : HideBottomGroup();
        ArrangeMenu(has(EDisplay::Menu), isMoved(EDisplay::Menu));
        ArrangeChat();
    }

    void UIPlayController::ArrangeTop(bool isShown)
    {
        auto &hero = UserAvatarGroup->GetTransform(), &resources = MenuAndResourcesGroup->GetTransform();
        if (isShown)
        {
            TopGroup->SetActive(true);
            SlideIn(hero, OtherShowSpeed, OtherShowSpeed2);
            SlideIn(resources, OtherShowSpeed, OtherShowSpeed2);
            return;
        }
        // A window gets the land at once. The chat leaves IsAside false, so the groups take the
        // 0.3 seconds that DoOpen waits for.
        const float time = situation_.IsAside ? AtOnce : SlideTime;
        Slide(resources, EAxis::Y, MenuOut, time);
        Slide(hero, EAxis::Y, AvatarOut, time).OnDone(this, [this] { TopGroup->SetActive(false); });
    }

    void UIPlayController::ArrangeMenu(bool hasRoom, bool isMoved)
    {
        auto& column = *CategoryButtonsGroup;
        // The column is about to appear, so it starts without the build buttons.
        if (hasRoom && isShowShops_ && !column.IsActiveSelf() && RightCategoryButtonsContoller::I)
            RightCategoryButtonsContoller::I->ShowBuildButtons(false);
        // An open column that loses its room stays active here, so that it can be seen sliding
        // out; the end of the slide switches it off. isShowShops_ remains true, and the column
        // returns when there is room again.
        if (hasRoom || !isShowShops_)
            column.SetActive(isShowShops_);
        if (!isMoved)
            return;
        auto slide = Slide(column.GetTransform(), EAxis::X, hasRoom ? ColumnIn : ColumnOut, SlideTime);
        if (!hasRoom)
            slide.OnDone(this, [this] { CategoryButtonsGroup->SetActive(false); });
    }

    // In a battle the strip shares the screen with the abilities. Upright it would cut them in two.
    void UIPlayController::ArrangeChat()
    {
        constexpr float abilities = 240;

        const auto chat = UIObjects::Loaded<ChatController>();
        if (!chat)
            return;
        auto& strip = *chat->GetComponent<Rectangle>();
        // Only the lower edge changes: 240 in a battle on an upright screen, otherwise 0.
        strip.SetLowerLeft({strip.LowerLeft().X, situation_.IsBattle && !situation_.IsWide ? abilities : 0});
        if (UsePanelController::I)
            UsePanelController::I->SetXPosition();
    }

    void UIPlayController::ShowBottomGroup()
    {
        // Ended by hand, because Slide would use MoveLocal where this group uses Move.
        Tweens::Kill(BottomGroup->GetTransform());
        Tweens::Move(*BottomGroup, EAxis::Y, BottomIn, SlideTime);
    }

    void UIPlayController::HideBottomGroup()
    {
        Tweens::Kill(BottomGroup->GetTransform());
        Tweens::Move(*BottomGroup, EAxis::Y, BottomOut, SlideTime);
        if (UsePanelController::I)
            UsePanelController::I->ClosePanelBonus(); // the spare abilities stand higher than this way is long
    }

    // The chat comes when the displays are gone.
    void UIPlayController::DoOpen(Action then)
    {
        PutOffNews();
        // Makes Arrange count the chat before it is there, so that the displays leave first.
        isChatComing_ = true;
        Arrange();
        // If HideOthers has cleared the flag in the meantime, nothing opens. Otherwise the flag is
        // cleared, the action runs, and the second Arrange goes by whether the chat is really
        // active: if it did not come, the displays return.
        Dock::SetDelay(this, SlideTime,
                       [this, then = std::move(then)]
                       {
                           if (!std::exchange(isChatComing_, false)) // a window was faster
                               return;
                           then();
                           Arrange();
                           if (UIObjects::IsActive<NotificationPersonController>())
                               UIObjects::NotificationPerson()->MakeRoom();
                       });
    }

    void UIPlayController::AfterChatHide()
    {
        // The chat has to be inactive by now, as that is what the situation looks at.
        Arrange();
    }

    // The row comes when the column has gone.
    void UIPlayController::HideCategoryesAndShowSub(Object* row)
    {
        if (!row)
            return ShowSubCatigories(false, SlideTime);
        // The target is where the rows stand already, so nothing moves: the tween serves as a wait
        // of 0.3 seconds. As it belongs to the rows, a later slide of them ends it.
        Slide(*SubCategories, EAxis::X, SubCategories->LocalPosition().X, SlideTime)
            .OnDone(this,
                    [this, row]
                    {
                        SubCategoryesSetActiveFalse();
                        row->SetActive(true);
                        ShowSubCatigories(true, SlideTime);
                    });
    }

    void UIPlayController::ShowCategoryButtons()
    {
        RightCategoryButtonsContoller::I->SelectButtons(ESubScreen::None); // no page is open any more
        ShowSubCatigories(false, SlideTime);
        Arrange();
    }

    void UIPlayController::ShowSubCatigories(bool show, float time)
    {
        auto slide = Slide(*SubCategories, EAxis::X, show ? 0 : RowsOut, time);
        if (!show) // on an upright screen a row is wider than its way out
            slide.OnDone(this, [this] { SubCategoryesSetActiveFalse(); });
    }

    void UIPlayController::SubCategoryesSetActiveFalse()
    {
        // The rows share one parent that slides, so all are switched off before one of them is
        // shown.
        for (const auto& row :
             {ShopSubCategoryes, DeliverySubCategoryes, BuildingsSubCategoryes, ProgressSubCategoryes})
            row->SetActive(false);
    }

    void UIPlayController::ShowShops()
    {
        Attention::TurnToMenu();
        ShowShops(!isShowShops_);
    }

    void UIPlayController::ShowShops(bool show)
    {
        // Set before Arrange, since ArrangeMenu reads it to open or close the column.
        isShowShops_ = show;
        Arrange();
        ShowShopsButton->SetSelected(show);
        if (!IsHorisontal && OuterCanvases::I) // what is said over the world keeps clear of the column
        {
            constexpr float column = 340, edge = 14;
            auto& free = *OuterCanvases::I->Free;
            // With the menu open the right edge stands at -340, closed at -14; the height is kept.
            // A person who is speaking then takes the place anew.
            free.SetUpperRight({show ? -column : -edge, free.UpperRight().Y});
            if (UIObjects::IsActive<NotificationPersonController>())
                UIObjects::NotificationPerson()->TakePlace();
        }
        if (!show)
            return;
        if (RightCategoryButtonsContoller::I)
            RightCategoryButtonsContoller::I->ShowBuildButtons(false);
        LockEntries(*this); // the hero may have grown since
    }
}
