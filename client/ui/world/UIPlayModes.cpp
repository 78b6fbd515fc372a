/*
 * Switches the world's screen between its normal, battle, building and self-running modes, and
 * keeps camera, joystick, grid and hero display in step. LeaveBattle, SetBattleModeForce and
 * SetBuildingMode end in OnChangeMode, which goes by PlayerLinks::IsBattle, so that flag must be
 * right before they are called. SetCameraMode refuses to leave the auto run view; HideUiMode gets
 * round that by speaking to CameraSystem directly. The layout half turns the interface or follows
 * the screen's shape, and both ways end in ScreenOrientationSetActive. IsHorisontal, which it
 * sets, then limits the views that the modes may choose.
 */
#include "client/ui/world/UIPlayController.h"

#include "client/base/grid/GlobalGridController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/map/BattleAttackController.h"
#include "client/core/Dock.h"
#include "client/heroes/world/ArtBonusesController.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/terrain/view/FogOfWar.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/HelpOverlay.h"
#include "client/ui/LocalText.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/abilities/UsePanelController.h"
#include "client/ui/floats/FloatImageController.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/hud/TerraUIConquestController.h"
#include "client/ui/world/NearCameraController.h"
#include "common/player/PlayerOptions.h"
#include "common/protocol/ESubScreen.h"
#include "platform/device/Device.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Joystick.h"
#include "platform/time/FrameLoop.h"

// The modes of the world's screen, the camera that goes with each, and the wide and the upright layout.

namespace Trelvane::Client
{
    namespace
    {
        void ShowHeroLife(bool show)
        {
            if (PlayerLinks::PlayerOriginal)
                PlayerLinks::PlayerOriginal->SetHudActive(show);
        }

        // Without a camera system the answer is None, so the comparisons with a real mode simply
        // fail and callers need no check of their own.
        ECameraMode CameraMode()
        {
            return CameraSystem::I ? CameraSystem::I->ViewMode() : ECameraMode::None;
        }

        // The view of the land that the player has chosen.
        ECameraMode UsualView()
        {
            return UIPlayController::IsOnlyFollowMode() ? ECameraMode::FollowMode : PlayerOptions::I().CameraMode;
        }
    }

    // Undoes both battle and building, whichever came before, so it can be called from either. A
    // running auto run keeps its view, because SetCameraMode does not touch that.
    void UIPlayController::SetNormalMode()
    {
        ShowOthers();
        ShowCategoryButtons();
        LeaveBattle();
        HideGrid();
        UIController::I->SetStatus(ESubScreen::OuterNormal);
    }

    // Also while a window hides the world, and keeps its own page.
    void UIPlayController::LeaveBattle()
    {
        if (PlayerBar)
            PlayerBar->ShowPeaceGroup();
        // Set anew also when it stays: the view that was moved aside returns to the hero.
        const bool staysTactic = CameraMode() == ECameraMode::TacticMode && !IsOnlyFollowMode();
        // Building sets the tactic view without saving it, so the saved option may still say
        // FollowMode; asking the camera itself keeps the player in the view he is in. Where only
        // following is allowed, UsualView gives FollowMode whatever was saved.
        SetCameraMode(staysTactic ? ECameraMode::TacticMode : UsualView());
        ShowHeroLife(false);
        OnChangeMode();
    }

    // This only clears away hints and windows; the war display itself is set in
    // SetBattleModeForce.
    void UIPlayController::SetBattleMode()
    {
        TutorialHelper::PutOff(); // what they point at is hidden now
        if (UIObjects::IsActive<LootboxUIController>())
            UIObjects::Lootbox()->PutOff();
        CloseCurrentUI();
    }

    void UIPlayController::SetBattleModeForce()
    {
        Arrange();
        HideCategoryesAndShowSub(nullptr);
        if (PlayerBar)
        {
            PlayerBar->ShowWarGroup();
            PlayerBar->FoldPanels();
        }
        // The extra view outlasts the start of a battle; any other view except the auto run gives
        // way to the battle view.
        if (CameraMode() != ECameraMode::ExtraMode)
            SetCameraMode(ECameraMode::BattleMode);
        ShowHeroLife(true);
        UIImages::CloseAll(true);
        HideGrid();
        UIController::I->SetStatus(ESubScreen::OuterBattle);
        OnChangeMode();
    }

    // Opens the grid on the player's own land under the tactic view. An open window or menu is not
    // closed here; SetBuildingModeFull does that first.
    void UIPlayController::SetBuildingMode(bool tactic)
    {
        UIController::I->SetStatus(ESubScreen::OuterBuild);
        ShowHeroLife(false);
        SetCameraMode(ECameraMode::TacticMode);
        // Set before Arrange, so that the parts are arranged with the placing already known.
        situation_.IsPlacing = true;
        Arrange();
        // The wide layout gets the joystick here too; HideGrid takes it away again unless the near
        // view is on.
        Joystick->SetActive(true);
        UIImages::CloseAll(false);
        Run(GlobalGridController::ShowGridPointsOnMyTerras(true, tactic));
        if (AudioManager::I)
            AudioManager::I->StopRoutines(); // what was asked for as the window closed would come first
        AudioTheme::Build();
        OnChangeMode();
    }

    void UIPlayController::SetBuildingModeFull(bool tactic)
    {
        CloseCurrentUIWhithoutShowOthers();
        HideCategoryesAndShowSub(nullptr);
        SetBuildingMode(tactic);
    }

    void UIPlayController::HideGrid()
    {
        // The screen may be away, below the neighbours' map.
        FrameLoop::Hub().Run(GlobalGridController::ShowGridPointsOnMyTerras(false, false));
        if (CapsuleManager::I)
            CapsuleManager::I->HideTemplateBuildings();
        UIImages::I->HideTerraRewards();
        // An upright screen keeps its joystick at all times, a wide one only in the near view.
        Joystick->SetActive(!IsHorisontal || (CameraSystem::I && CameraSystem::I->IsNearMode()));
    }

    // The attack buttons on one side and the forge and shop buttons on the other take turns, so
    // exactly one side is asked to show. Call it again whenever IsBattle changes.
    void UIPlayController::OnChangeMode()
    {
        if (BattleAttackController)
            BattleAttackController->Show(PlayerLinks::IsBattle);
        Client::Show(CraftWeapon, !PlayerLinks::IsBattle);
        ShowShopsButton->SetActive(!PlayerLinks::IsBattle); // the attack buttons take its corner
    }

    // ---- the camera ----

    void UIPlayController::SetCameraMode(ECameraMode mode)
    {
        // During an auto run neither the view nor the picture on the button changes.
        // HideUiMode(true) has to end the run first.
        if (!CameraSystem::I || CameraMode() == ECameraMode::AutoRunMode)
            return;
        CameraSystem::I->SetViewMode(mode);
        CameraImage->Sprite = ImageExt::GetSprite(mode);
    }

    // The option is stored even when SetCameraMode refuses: a choice made during an auto run is
    // then what UsualView returns afterwards, where more than following is allowed. Only the
    // option in memory changes, as Save is not called.
    void UIPlayController::SetCameraModeAndSave(ECameraMode mode)
    {
        PlayerOptions::I().CameraMode = mode;
        SetCameraMode(mode);
    }

    bool UIPlayController::IsOnlyFollowMode()
    {
        return PlayerLinks::IsPodval() || !IsHorisontal;
    }

    // FollowMode leads to TacticMode, and every other view leads to FollowMode. Where only
    // following is allowed, a click in FollowMode makes the hero's remark appear and sets the same
    // view again.
    void UIPlayController::OnChangerClick()
    {
        const bool isFollowing = CameraMode() == ECameraMode::FollowMode;
        if (isFollowing && IsOnlyFollowMode())
            PlayerLinks::ShowReplicaSystem(LocalText::Get("HudOnlyNear"));
        const bool toTactic = isFollowing && !IsOnlyFollowMode();
        SetCameraModeAndSave(toTactic ? ECameraMode::TacticMode : ECameraMode::FollowMode);
    }

    // ---- wide and upright ----

    // Only a wide screen is turned with the device; an upright one is upright already.
    void UIPlayController::ScreenOrientationGiroscope()
    {
        if (!isScreenWide_)
            return;
        bool isWide = true;
        // With rotation switched off isWide stays true, so a screen that is still turned goes back
        // to wide on the next call.
        if (PlayerOptions::I().Rotation)
        {
            const float x = std::abs(Sensors::Gravity().X), y = std::abs(Sensors::Gravity().Y);
            // Without a sensor, or with the device lying nearly flat, gravity says nothing about
            // how it is held, so the present layout stays.
            if (Sensors::Interval() == 0 || (x < MinNaklon && y < MinNaklon))
                return;
            // An X of 0.9 against a Y of 0.3 means that the wide device is held upright, so isWide
            // becomes false. Equal values count as upright as well.
            isWide = y > x;
        }
        if (isWide != IsHorisontal)
            SetScreenOrientation(isWide);
    }

    void UIPlayController::SetScreenOrientation(bool horisontal)
    {
        // Set before GetRotation is called, which takes no argument and so cannot be told the new
        // direction.
        IsTurned = !horisontal;
        const auto turn = UIImages::GetRotation();
        OuterRoot->GetTransform().SetLocalRotation(turn);
        OuterRoot->SetSizeDelta({});
        // The size delta is cleared first so that the untouched size is measured. A stretched root
        // of 1920 by 1080 gets a delta of -840 and 840 and becomes 1080 by 1920, which fills the
        // screen after a quarter turn. Measured while still swapped, a second call would give the
        // opposite delta.
        if (const auto size = OuterRoot->Size(); IsTurned)
            OuterRoot->SetSizeDelta({size.Y - size.X, size.X - size.Y});
        const auto& canvases = *OuterCanvases::I;
        for (const auto& canvas : {canvases.BuildButtonsCanvas, canvases.TriggersCanvas, canvases.ButtonsCanvas,
                                   canvases.HitCanvas, canvases.HPCanvas, Dock::I->CoverCanvas})
            canvas->GetTransform().SetLocalRotation(turn);
        // The camera gets the inverse turn, because rolling a camera one way rolls its picture the
        // other way.
        if (CameraSystem::MainCamera)
            CameraSystem::MainCamera->GetTransform().SetLocalRotation(turn.Inverse());
        ScreenOrientationSetActive(horisontal);
    }

    // The new shape is stored in the same step as it is compared, so one change of shape is passed
    // on once. A square screen counts as upright.
    void UIPlayController::ScreenOrientationAuto()
    {
        const auto size = Interface::Current().Size();
        if (const bool isWide = size.X > size.Y; isWide != std::exchange(isScreenWide_, isWide))
            OnScreenOrientationAuto(isWide);
    }

    void UIPlayController::OnScreenOrientationAuto(bool horisontal)
    {
        // A turn made for the old shape is taken back first, or the root and the canvases would
        // stay rotated under the new layout.
        if (IsTurned)
            SetScreenOrientation(true);
        ScreenOrientationSetActive(horisontal);
        if (!UIObjects::IsActive<DefeatUIController>()) // which fits both shapes, and to close it is a choice
            CloseCurrentUI();
    }

    void UIPlayController::ScreenOrientationSetActive(bool horisontal)
    {
        // Must come first: NearMode below reads it to decide on joystick, fog and near camera.
        IsHorisontal = horisontal;
        HorisontalRoot->SetActive(horisontal);
        if (UsePanelController::I)
            UsePanelController::I->SetXPosition();
        // A battle keeps its view and only has the perspective set again; otherwise the view falls
        // back to following. The saved option becomes FollowMode in both cases, so the tactic view
        // has to be chosen anew after a change of layout.
        if (CameraMode() == ECameraMode::BattleMode)
            CameraSystem::SetCameraPerspective();
        else
            SetCameraMode(ECameraMode::FollowMode);
        PlayerOptions::I().CameraMode = ECameraMode::FollowMode;
        NearMode(CameraSystem::I && CameraSystem::I->IsNearMode());
        Arrange();
        NearCameraController->GetComponent<Rectangle>()->SetPosition(horisontal ? Vector2{-200, -280}
                                                                                : Vector2{-80, -80});
        if (BattleAttackController)
            BattleAttackController->GetComponent<Rectangle>()->SetPosition({-40, horisontal ? 0.0f : 300.0f});
    }

    // An upright screen counts as near even when on is false: the joystick and the near camera's
    // controls show, and the fog is off. On a wide screen the controls also stay away while the
    // page is OuterRestore.
    void UIPlayController::NearMode(bool on)
    {
        if (!PlayerLinks::IsPlayer)
            return;
        const bool isNear = on || !IsHorisontal;
        Joystick->SetActive(isNear);
        NearCameraController->Show(!IsHorisontal ||
                                   (on && UIController::I->PageBelowHints() != ESubScreen::OuterRestore));
        if (FogOfWar::I)
            FogOfWar::I->Show(!isNear);
        // The button for it has gone. A page that hides the land only interrupts the near view.
        if (!isNear && CameraSystem::I && CameraSystem::I->IsRotateToPlayer() && UIController::IsInGame())
            NearCameraController->SwichRotateCamera(false);
    }

    // ---- while the hero runs by himself ----

    void UIPlayController::HideUiMode()
    {
        HideUiMode(!PlayerOptions::I().ShowTarget);
    }

    // Waits, where the overload with a bool acts at once, so pass a real float: an int would fit
    // both equally and not compile. The option is read when the delay is over, so an auto run that
    // has ended meanwhile is left alone. While hints are open it waits the same delay again.
    void UIPlayController::HideUiMode(float delay)
    {
        // Without the autopilot nothing was hidden, and the player's own switches stay as they are.
        Dock::SetDelay(this, delay,
                       [this, delay]
                       {
                           if (!PlayerOptions::I().ShowTarget)
                               return;
                           if (!TutorialHelper::Hints().empty()) // the next one may point at what would be hidden
                               HideUiMode(delay);
                           else
                               HideUiMode();
                       });
    }

    // Here show means the ordinary interface, and false means the auto run. The former state is
    // kept in a local because later steps must tell a real change from a repeated call.
    void UIPlayController::HideUiMode(bool show)
    {
        auto& options = PlayerOptions::I();
        const bool wasAutoRun = situation_.IsAutoRun;
        options.ShowTarget = !show;
        // True for show while running ends the run and clears both switches; false while not
        // running starts it and sets both. In the two other cases the call only repeats the
        // present state.
        if (show == wasAutoRun) // else nothing has changed: the player's own switches stay
            options.AutoTarget = options.AutoRun = !show;
        if (show && wasAutoRun && DaylikTaskInformer::I && DaylikTaskInformer::I->ActiveDaylik)
            DaylikTaskInformer::I->DropTarget();
        // Cleared before Arrange, so that groups lent during the run are given back in the same
        // pass.
        situation_.Lent = EDisplay::None;
        Arrange();
        if (!show && !wasAutoRun && !IsHorisontal)
            ShowShops(false); // the column would lie over the hero
        if (ArtBonuses)
            ArtBonuses->GetComponent<Rectangle>()->SetSizeDelta({show ? 1920.0f : 965.0f, 200});
        // A hint that has closed asks for this anew: who builds or fights meanwhile keeps the view of that.
        const auto view = CameraMode();
        // At the end of a run the view is normally AutoRunMode, which is not in this list, so the
        // player's own view returns. When hiding, a building still waiting to be placed keeps the
        // camera where it is.
        const bool isBusy =
            show ? view == ECameraMode::TacticMode || view == ECameraMode::BattleMode || view == ECameraMode::ExtraMode
                 : CapsuleManager::I && CapsuleManager::I->Dummy();
        const auto ownView = PlayerLinks::IsBattle ? ECameraMode::BattleMode : UsualView();
        if (CameraSystem::I && !isBusy)
            CameraSystem::I->SetViewMode(show ? ownView : ECameraMode::AutoRunMode);
        // Only a walk of the auto run is broken off; another movement goes on.
        if (const auto& hero = PlayerLinks::PlayerOriginal; show && hero && hero->MoveState == EMoveState::AutoRun)
            hero->SetMovementTarget(Vector3::Zero, EMoveState::No); // he stops where he is
        if (UsePanelController::I)
            UsePanelController::I->ShowToggles();
        if (DaylikTaskInformer::I)
            DaylikTaskInformer::I->ShowPathButton();
        for (const auto& [target, image] : UIImages::I->FloatImages)
            Client::Show(image, show);
    }

    // Saves the switches that HideUiMode changes only in memory.
    void UIPlayController::LeaveAutoRun()
    {
        HideUiMode(true);
        PlayerOptions::I().Save();
    }

    // Brings back the corner group that holds the target, so that it can be seen during an auto
    // run. A target in neither group changes nothing.
    void UIPlayController::HideUiModeTryShow(Object& target)
    {
        if (target.IsBelow(*TopLeftGroup))
            Lend(EDisplay::Left);
        if (target.IsBelow(*TopRightGroup))
            Lend(EDisplay::Right);
    }

    void UIPlayController::HideUiModeShowRight()
    {
        Lend(EDisplay::Right);
    }

    // Groups add up: Left followed by Right leaves both lent, until HideUiMode(bool) clears them.
    void UIPlayController::Lend(EDisplay group)
    {
        situation_.Lent = situation_.Lent | group;
        Arrange();
    }

    // A part that is already on starts no delay, so this call will not bring about its hiding
    // later.
    void UIPlayController::HideUiModeShow(Object& part, float hideDelay)
    {
        if (part.IsActiveSelf())
            return;
        part.SetActive(true);
        HideUiMode(hideDelay);
    }
}
