#include "client/ui/world/UIPlayController.h"

#include "base/Records.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/windows/BuildButtonsController.h"
#include "client/base/windows/BuildQuickController.h"
#include "client/battle/map/BattleAttackController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/chat/ChatController.h"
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
#include "client/toolkit/audio/AudioTheme.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/toolkit/widgets/CurrenciesGroupController.h"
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
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/Location.h"
#include "platform/device/Device.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Joystick.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(UIPlayController)
    RESETS(Run, UIPlayController::IsHorisontal, UIPlayController::IsTurned, UIPlayController::ShowQueue)

    namespace
    {
        constexpr float SlideTime = 0.3f;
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

        void SlideIn(Transform& place, float first, float second)
        {
            Slide(place, EAxis::Y, TopOvershoot, first)
                .OnDone(&place, [&place, second] { Slide(place, EAxis::Y, TopIn, second); });
        }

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
        Client::Show(TerraConquest, false);
        LootButton->OnClick.Add(this, [] { ServerController::Game->SendGetLootboxes(); });
        ShowShopsButton->OnClick.Add(this, [this] { ShowShops(); });
        GameEvents::OnNotification.Add(this, [](const InfoMessage& message) { ShowNotification(message); });
        ShowShops(false);
        if (PlayerBar)
            PlayerBar->ShowFull(false);
        NearCameraController->Show(false);
        SetCameraMode(ECameraMode::FollowMode);
    }

    void UIPlayController::OnEnable()
    {
        I = this;
        auto& game = *ServerController::Game;
        Listen(GameEvents::OnBattleFinish,
               [this]
               {
                   if (!isUIShow_ && !CenterCloseButton->IsActive()) // else it waits until the window is closed
                       SetNormalMode();
               });
        Listen(GameEvents::OnBattleStart, &UIPlayController::SetBattleMode);
        Listen(GameEvents::OnTutorialStep, [this](ETutorialStep) { TutorialHideInterface(); });
        Listen(GameEvents::OnNearModeChanged, &UIPlayController::NearMode);
        Listen(PlayerModel::I->OnUpdatePlayerProfile, &UIPlayController::OnUpdateProfile);
        Listen(PlayerModel::I->OnUpdateCharacter,
               [this]
               {
                   if (isShowShops_)
                       LockEntries(*this);
               });
        Listen(game.OnUpdateLootboxes, &UIPlayController::OnUpdateProfile);
        Listen(game.OnLootbox, &UIPlayController::ShowVictory);
        Listen(game.OnUpdateCurrency, &UIPlayController::OnUpdateCurrencies);
        Listen(game.OnCurrencyNds, &UIPlayController::ShowCrystal);
        Listen(game.OnDayReport, [this](const DayReport&) { ShowDays(); });
        Listen(game.OnHeroLevelUp, [](int level) { ShowDelay([level] { UIObjects::Levelup()->Show(level); }); });
        if (SpawnSystem::I)
            Listen(SpawnSystem::I->OnNewTerraInFight, &UIPlayController::OnNewTerraInBattle);
        game.SendGetElementsOrder();
    }

    // The panels below have woken by now.
    void UIPlayController::OnStart()
    {
        TutorialHideInterface();
        ShowPersonsInfo();
        OnUpdateProfile();
        CloseCurrentUI();
        OnChangeMode();
        ScreenOrientationAuto();
        GameEvents::DoOnPlayerEnter(this, [this] { NearMode(CameraSystem::I && CameraSystem::I->IsNearMode()); });
        ServerController::Game->SendAddBonus(EServerCommand::GameStart);
        PlayerOptionsExt::Apply();
        PlayerOptionsExt::ApplyTiltShift();
    }

    void UIPlayController::OnFrame()
    {
        ScreenOrientationAuto();
        if (second_.Frame())
            OnSecond();
    }

    void UIPlayController::OnSecond()
    {
        ScreenOrientationGiroscope();
        TryShowNext();
    }

    // ---- the window ----

    void UIPlayController::ShowWindow(ESubScreen type, Object& window, Action onShowFinished)
    {
        UIController::I->SetStatus(type);
        HideOthers();
        Show(window, nullptr, std::move(onShowFinished));
    }

    void UIPlayController::Show(Object& window, Object* row, Action onShowFinished)
    {
        HideCurrentUIAndShowNew(&window, std::move(onShowFinished));
        HideCategoryesAndShowSub(row);
    }

    void UIPlayController::HideCurrentUIAndShowNew(Object* newUI, Action onShowFinished)
    {
        Guarded("HideCurrentUIAndShowNew",
                []
                {
                    if (CapsuleManager::I)
                        CapsuleManager::I->HideTemplateBuildings();
                });
        TaskInformer->SetActive(false);
        Blocker->SetActive(true);
        Blocker->GetComponent<Image>()->SetAlpha(UIController::IsInGame() ? 0 : Dimming);
        if (newUI)
        {
            isUIShow_ = true;
            // A window that was loaded just now waits unseen until the old one is gone.
            if (currentUI_ && currentUI_ != newUI && newUI->IsActive() && newUI->GetComponent<WindowShowHideHelper>())
                newUI->GetTransform().SetScale(0);
        }

        if (Coming && Coming != newUI) // its turn will not come
            Coming->SetActive(false);
        Coming = currentUI_ != newUI ? newUI : nullptr;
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
        if (auto* helper = currentUI_->GetComponent<WindowShowHideHelper>())
            return helper->Hide(
                [self = Link(this), replace]
                {
                    if (self)
                        replace();
                });
        currentUI_->SetActive(false);
        Log::Error("No WindowShowHideHelper " + currentUI_->Name);
        replace();
    }

    void UIPlayController::AnimateShowUI(Object* target, Action onShowFinished, float timeMultiplier)
    {
        if (!target)
            return;
        if (target->Parent() == &MainCanvas->GetObject()) // over those that stay open below it
            target->SetSiblingIndex(std::numeric_limits<int>::max());
        if (auto* helper = target->GetComponent<WindowShowHideHelper>())
        {
            helper->Show(UIController::I->SubScreen(), std::move(onShowFinished), timeMultiplier);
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
        if (closeWindow)
            CloseCurrentUIWhithoutShowOthers();
        HideOthers();
        HideCategoryesAndShowSub(nullptr);
        CenterCloseButton->SetActive(showCloser);
    }

    // Two windows owe the server an answer, however they are left.
    void UIPlayController::SettleWindows()
    {
        if (UIObjects::IsActive<DefeatUIController>() && !UIObjects::Defeat()->IsRespawned)
            UIObjects::Defeat()->DefaultRespawn(false);
        // The prizes are still being chosen while another window lies over theirs.
        if (UIObjects::IsActive<LootboxUIController>() && !(currentUI_ && currentUI_->IsActive()))
            UIObjects::Lootbox()->StartCollectAnim();
    }

    void UIPlayController::CloseCurrentUIWhithoutShowOthers()
    {
        CurrenciesGroup->Hide();
        SettleWindows();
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
        const auto page = UIController::I->SubScreen();
        const bool isBuilding = page == ESubScreen::OuterBuild || GlobalGridController::_active;
        if (isBuilding)
        {
            CapsuleManager::I->UnSelect();
            GlobalGridController::ShowGridPoints(false);
            SetCameraMode(ECameraMode::TacticMode);
            CapsuleManager::I->Clear(false);
        }
        if (isBuilding || page == ESubScreen::OuterRestore)
            HideGrid();
        Guarded("CloseCurrentUI",
                [this]
                {
                    CloseCurrentUIWhithoutShowOthers();
                    ShowOthers();
                });
        if (PlayerLinks::IsBattle)
            SetBattleModeForce();
        else if (isBattleShown_) // it has ended meanwhile
            SetNormalMode();
        else
            UIController::I->SetStatus(ESubScreen::OuterNormal);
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
        CenterCloseButton->SetActive(true);
        AutoRunGroup->SetActive(false);
        Client::Show(TerraConquest, false);
        Slide(UserAvatarGroup->GetTransform(), EAxis::Y, AvatarOut, AtOnce)
            .OnDone(this, [this] { TopGroup->SetActive(false); });
        Slide(MenuAndResourcesGroup->GetTransform(), EAxis::Y, MenuOut, AtOnce);
        TaskInformer->SetActive(false);
        HideBottomGroup();
    }

    void UIPlayController::ShowOthers()
    {
        TopGroup->SetActive(true);
        TaskInformer->SetActive(true);
        CenterCloseButton->SetActive(false);
        AutoRunGroup->SetActive(PlayerOptions::I().ShowTarget);
        if (PlayerOptions::I().ShowTarget) // the way out of the autopilot stands in their place
            for (const auto& group : {TopLeftGroup, TopRightGroup})
                group->SetActive(false);
        ShowBottomGroup();
        SlideIn(UserAvatarGroup->GetTransform(), OtherShowSpeed, OtherShowSpeed2);
        SlideIn(MenuAndResourcesGroup->GetTransform(), OtherShowSpeed, OtherShowSpeed2);
        UIImages::OpenAll();
    }

    void UIPlayController::ShowBottomGroup()
    {
        Tweens::Kill(BottomGroup->GetTransform());
        Tweens::Move(*BottomGroup, EAxis::Y, BottomIn, SlideTime);
    }

    void UIPlayController::HideBottomGroup()
    {
        Tweens::Kill(BottomGroup->GetTransform());
        Tweens::Move(*BottomGroup, EAxis::Y, BottomOut, SlideTime);
    }

    // Half a panel beside the chat would be none. In a battle the abilities stay at hand.
    void UIPlayController::DoOpen(Action then)
    {
        PutOffNews();
        TaskInformer->SetActive(false);
        if (const auto chat = UIObjects::Loaded<ChatController>()) // upright it would cut the abilities in two
        {
            constexpr float abilities = 240;
            auto& strip = *chat->GetComponent<Rectangle>();
            strip.SetLowerLeft({strip.LowerLeft().X, PlayerLinks::IsBattle && !IsHorisontal ? abilities : 0});
        }
        if (!PlayerLinks::IsBattle)
        {
            HideBottomGroup();
            Slide(MenuAndResourcesGroup->GetTransform(), EAxis::Y, MenuOut, SlideTime);
        }
        else if (UsePanelController::I)
            UsePanelController::I->StandInMiddle();
        Slide(UserAvatarGroup->GetTransform(), EAxis::Y, AvatarOut, SlideTime)
            .OnDone(this,
                    [this, then = std::move(then)]
                    {
                        TopGroup->SetActive(false);
                        then();
                    });
    }

    void UIPlayController::AfterChatHide()
    {
        SlideIn(UserAvatarGroup->GetTransform(), OtherShowSpeed, OtherShowSpeed2);
        SlideIn(MenuAndResourcesGroup->GetTransform(), OtherShowSpeed, OtherShowSpeed2);
        if (UsePanelController::I)
            UsePanelController::I->SetXPosition();
        if (isUIShow_ || currentUI_) // a window has come in its place
            return;
        TopGroup->SetActive(true);
        TaskInformer->SetActive(true);
        ShowBottomGroup();
    }

    void UIPlayController::HideCategoryColumn(Action then)
    {
        Slide(CategoryButtonsGroup->GetTransform(), EAxis::X, ColumnOut, SlideTime)
            .OnDone(this,
                    [this, then = std::move(then)]
                    {
                        CategoryButtonsGroup->SetActive(false);
                        if (then)
                            then();
                    });
    }

    void UIPlayController::HideCategoryesAndShowSub(Object* row)
    {
        if (!row)
        {
            ShowSubCatigories(false, SlideTime);
            return HideCategoryColumn(nullptr);
        }
        HideCategoryColumn(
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
        if (isShowShops_ && !CategoryButtonsGroup->IsActiveSelf())
            RightCategoryButtonsContoller::I->ShowBuildButtons(false);
        CategoryButtonsGroup->SetActive(isShowShops_);
        Slide(CategoryButtonsGroup->GetTransform(), EAxis::X, ColumnIn, SlideTime);
        ShowSubCatigories(false, SlideTime);
    }

    void UIPlayController::ShowSubCatigories(bool show, float time)
    {
        auto slide = Slide(*SubCategories, EAxis::X, show ? 0 : RowsOut, time);
        if (!show) // on an upright screen a row is wider than its way out
            slide.OnDone(this, [this] { SubCategoryesSetActiveFalse(); });
    }

    void UIPlayController::SubCategoryesSetActiveFalse()
    {
        for (const auto& row :
             {ShopSubCategoryes, DeliverySubCategoryes, BuildingsSubCategoryes, ProgressSubCategoryes})
            row->SetActive(false);
    }

    void UIPlayController::ShowShops()
    {
        ShowShops(!isShowShops_);
    }

    void UIPlayController::ShowShops(bool show)
    {
        isShowShops_ = show;
        CategoryButtonsGroup->SetActive(show);
        ShowShopsButton->SetSelected(show);
        if (!IsHorisontal && OuterCanvases::I) // what is said over the world keeps clear of the column
        {
            constexpr float column = 340, edge = 14;
            auto& free = *OuterCanvases::I->Free;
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
