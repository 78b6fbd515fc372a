/*
 * Replaces one screen by another in steps spread over several frames. SwitchScreen records the new
 * screen and starts loading its template; OnFrame reports the progress until TakeLoaded clones the
 * template, and one frame later Complete puts the clone in the place of the old screen. loading_,
 * isDone_ and loaded_ hold the state between these steps. A switch may overtake one that is still
 * running, so SwitchScreen resets all three, and callbacks such as the one in LetWorldRest compare
 * the screen again before they act.
 */
#include "client/ui/UIController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/InputManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/start/DataLoader.h"
#include "client/core/start/DoNotDestroyedObjects.h"
#include "client/core/start/LoadingSystem.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/heroes/menu/TopMenuButtonController.h"
#include "client/lobby/LobbyController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/Log.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/util/EnumsExtensions.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(UIController)

    namespace
    {
        constexpr int LoadingOrder = 100; // of the canvas, above the screens
        constexpr int BackdropOrder = -20;

        constexpr float FastScale = 1.5f;
        constexpr int FastFrames = 60;

        // The new screen moves in over the world first. The player may be back by then.
        void LetWorldRest(UIController& screens)
        {
            constexpr float movingIn = 2;

            // The screen is remembered at the call, so screen_ must already be the new one. If the
            // player opens the hero menu and is back in the world after one second, the comparison
            // fails and the world stays on.
            screens.Delay(movingIn,
                          [&screens, opened = screens.ActiveUI()]
                          {
                              if (screens.ActiveUI() == opened)
                                  screens.DisableGame3d();
                          });
        }
    }

    void UIController::OnWake()
    {
        if (DoNotDestroyedObjects::I)
            DoNotDestroyedObjects::Add(GetObject());
        I = this;
        Show(PreloaderBackLayer, false);
        Show(PreloaderMiddleLayer, false);
        Show(PreloaderFrontLayer, false);
        if (Shield)
        {
            // Clear drops the earlier subscribers, so waking again does not make OnShieldOpened
            // run twice for one opening.
            Shield->OnOpenFinishedAction.Clear();
            Shield->OnOpenFinishedAction.Add(this, &UIController::OnShieldOpened);
        }
    }

    void UIController::OnStart()
    {
        Show(ShieldRoot, false);
    }

    // The order matters: what depends on the old screen or on the world's present state is asked
    // first, then screen_ changes, then SetStatus tells of the page, and only then does loading
    // begin.
    void UIController::SwitchScreen(EScreen screen, bool showProgress, ESubScreen page, bool useShieldEffect)
    {
        // Who has no land chooses the next one in the lobby: here one would be paid for that he has not chosen.
        if (screen == EScreen::OuterUI && !Game3d && PlayerModel::I && PlayerModel::I->Player->CurrentTerra.empty())
            return SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyLobby, false);
        if (Shield && Shield->ShieldProgress)
        {
            Show(Shield->ShieldProgress->MainWindow, false);
            Shield->ShieldProgress->Join(screen == EScreen::CraftUI);
        }
        else
            Log::Error("Shield.ShieldProgress == null");
        // screen_ is still the old one, so this closes the images when the world is being left.
        if (screen_ == EScreen::OuterUI)
            UIImages::CloseAll(true);
        // Must be asked before SetStatus, which can turn the world on and so make this condition
        // false.
        Show(LoadinBackScreenShot,
             screen == EScreen::OuterUI && Game3d && !Game3d->IsActive()); // the world as he left it
        if (SelfCanvas && screen != EScreen::MeltUI && screen != screen_)
            SelfCanvas->Order = LoadingOrder;

        // Set before SetStatus, because Tell passes screen_ on together with the page. OpenCraft
        // later needs the old screen from lastScreen_.
        lastScreen_ = screen_;
        screen_ = screen;
        useShield_ = useShieldEffect && Shield;
        if (Shield)
            Shield->SetActive(useShieldEffect);
        SetStatus(page);
        // Forgets an unfinished load, so that OnFrame cannot complete the screen that is no longer
        // wanted.
        isDone_ = false;
        loading_.reset();
        if (loaded_) // of a switch that this one overtakes
            loaded_->DestroyNow();
        if (showProgress)
            ShowProgress();

        const bool isWorld = screen == EScreen::OuterUI;
        // Outside the world the option speeds up the clock: at 1.5, an animation of 3 seconds on
        // the scaled clock takes 2 real ones.
        const bool isFast = !isWorld && PlayerOptions::I().InnerUskor;
        Clock::SetScale(isFast ? FastScale : 1);
        if (isFast)
            FrameLoop::SetMostFramesASecond(FastFrames);
        else
            CameraSystem::SetFPSNorm();
        PlayerOptions::I().BlockAutoChangeResolution = !isWorld;

        switch (screen)
        {
        case EScreen::InnerUI:
            Show(InputManager::I, false);
            BeginLoad();
            LetWorldRest(*this);
            break;
        case EScreen::OuterUI: OpenWorld(); break;
        case EScreen::CraftUI:
        case EScreen::WeaponCraftUI: OpenCraft(lastScreen_); break;
        case EScreen::MeltUI:
        case EScreen::CraftPreloaderUI:
        case EScreen::CraftEditorUI:
            BeginLoad();
            DisableGame3d();
            break;
        case EScreen::LobbyUI:
            if (LoadingSystem::I && Scenes::IsLoaded(LoadingSystem::MainGameScene))
                Scenes::SetActive(LoadingSystem::MainGameScene); // what is shown now would go with that of the landing
            BeginLoad();
            DisableGame3d();
            // false means the land is not over: CurrentTerra is kept and no EndOfGame bonus is
            // sent.
            CloseGame3d(false);
            break;
        default: Log::Error("Unhandled UI type: " + NameOf(screen));
        }
    }

    // The loading view stands alone until the new screen comes.
    void UIController::ShowProgress()
    {
        const auto background = DataLoader::LoadBackground();
        for (auto* image : {ArmorBWImage.Get(), ArmorImage.Get()})
        {
            Show(image, background != nullptr);
            if (image && background)
                image->Sprite = background;
        }
        if (ArmorImage)
            ArmorImage->FillAmount = 0;
        // With a world present, only the middle layer is shown, so the back and front ones do not
        // cover its picture.
        Show(PreloaderBackLayer, !Game3d);
        Show(PreloaderFrontLayer, !Game3d);
        Show(PreloaderMiddleLayer, true);
        Show(ShieldRoot, true);
        if (Shield)
            Shield->ResetStateToRotatedView();
        if (current_)
            current_->DestroyNow();
    }

    // Reads screen_, which must be set by now: with the default UIPath, CraftUI is loaded from
    // "UI/CraftUI". TakeLoaded builds the same path again to find the template.
    void UIController::BeginLoad()
    {
        loading_ = Templates::Prepare(UIPath + NameOf(screen_));
    }

    void UIController::OpenWorld()
    {
        Show(ShieldRoot, false);
        Show(InputManager::I, true);
        // If the world still exists, only its screen has to be loaded; otherwise LoadingSystem has
        // to build the world first.
        if (Game3d)
            return BeginLoad();
        LoadingSystem::LoadLoading(false); // builds the world and comes back here
        // No template is loading now, so OnFrame stays idle, and callbacks that compare the screen
        // see that the old one has been left.
        screen_ = EScreen::None;
        Show(PreloaderBackLayer, false);
        Show(PreloaderMiddleLayer, false);
        Show(PreloaderFrontLayer, false);
    }

    // From the hero menu the closed shield covers the change, so the world can go off at once.
    // From elsewhere the picture of the world is put just below the loading canvas, at 99 if that
    // is at 100, and the world goes off later.
    void UIController::OpenCraft(EScreen before)
    {
        BeginLoad();
        if (before == EScreen::InnerUI)
        {
            Show(ShieldRoot, true);
            if (Shield)
                Shield->ResetState();
            return DisableGame3d();
        }
        if (SelfCanvas)
            SetBackdropOrder(SelfCanvas->Order - 1);
        LetWorldRest(*this);
    }

    // isDone_ is tested first and each step returns, so Complete runs one frame after TakeLoaded.
    // The frame in which loading ends raises no OnLoadProgress, so listeners must not count on
    // seeing 1.
    void UIController::OnFrame()
    {
        if (isDone_)
            return Complete();
        if (!loading_)
            return;
        if (loading_->IsDone())
            return TakeLoaded();
        if (ArmorImage)
            ArmorImage->FillAmount = loading_->Progress();
        OnLoadProgress(loading_->Progress());
    }

    void UIController::TakeLoaded()
    {
        // Raised before the template is cloned, so a listener cannot find the new screen yet.
        OnLoadDone();
        isDone_ = true;
        loading_.reset();
        const auto name = NameOf(screen_);
        // Cloned inactive, so that it does not appear beside the old screen before Complete has
        // run.
        loaded_ = Clone(Templates::Find(UIPath + name), {.IsInactive = true});
        if (loaded_)
            loaded_->Name = name;
        SetBackdropOrder(BackdropOrder);
        Delay(1, [this] { OnLoadDoneLate(); });
    }

    // The frame after the template has come.
    void UIController::Complete()
    {
        // Ends the lower frame limit of a fast switch; the clock keeps its scale until the next
        // switch.
        CameraSystem::SetFPSNorm();
        isDone_ = false;
        // Real time, because at a clock scale of 1.5 the 2 seconds of SettleSeconds would be over
        // after about 1.3.
        shownSince_ = Clock::UnscaledSeconds();
        Show(PreloaderBackLayer, false);
        Show(PreloaderMiddleLayer, false);
        Show(PreloaderFrontLayer, false);
        Show(DeepCanvas, screen_ != EScreen::OuterUI && !(BackScreenShot && BackScreenShot->IsActive()));
        switch (screen_)
        {
        case EScreen::InnerUI:
            Replace();
            if (useShield_)
            {
                // The rotation takes time, and another screen may have been asked for before it
                // ends; then the callback does nothing.
                Shield->OnRotatedAnimationFinished = [this]
                {
                    if (screen_ == EScreen::InnerUI)
                        OnRotatedAnimationFinished();
                };
                Shield->StartRotatedAnimation(true);
            }
            else
                OnRotatedAnimationFinished();
            break;
        case EScreen::CraftUI:
        case EScreen::MeltUI:
        case EScreen::WeaponCraftUI: CraftUILoad(); break;
        default:
            Replace();
            Show(current_, true);
            Show(ShieldRoot, false);
        }
        if (screen_ == EScreen::OuterUI)
        {
            // OuterNormal makes Tell turn the world on, so the pictures that stood in for it can
            // go right after.
            SetStatus(ESubScreen::OuterNormal);
            Show(BackScreenShot, false);
            Show(LoadinBackScreenShot, false);
            Show(InputManager::I, true);
        }
        OnUILoadFinished();
    }

    bool UIController::IsSettled() const
    {
        // shownSince_ starts at -2, so with nothing loading this is true from the first moment: 0
        // - (-2) >= 2.
        return !loading_ && !isDone_ && Clock::UnscaledSeconds() - shownSince_ >= SettleSeconds;
    }

    void UIController::Replace()
    {
        if (current_)
            current_->DestroyNow();
        // loaded_ has to become null, or the next SwitchScreen would destroy the shown screen as a
        // leftover clone.
        current_ = std::exchange(loaded_, nullptr);
    }

    // The hero menu wakes when the shield has opened; then its section is chosen by the page.
    Routine UIController::FinishInnerUI()
    {
        while (!InnerUIController::I || !TopMenuButtonController::I)
        {
            // Without this way out the routine would wait forever for a menu whose screen has been
            // left or destroyed.
            if (screen_ != EScreen::InnerUI || !current_)
                co_return;
            LOG(Info, "TopMenuButtonController.I == null, ждем следующего кадра...");
            co_await EndOfFrame();
        }
        auto& menu = *TopMenuButtonController::I;
        menu.Init(InnerUIController::I->LeftPanel);
        // An index beyond the list is ignored, so a menu with fewer buttons just keeps its
        // section.
        const auto click = [&menu](size_t index)
        {
            if (index < menu.ButtonList.size())
                menu.ClickButton(menu.ButtonList[index]);
        };
        switch (EnumsExtensions::GetGroup(page_))
        {
        case EScreen::InnerUI: click(0); break;
        case EScreen::CraftUI:
        case EScreen::CraftPreloaderUI: click(1); break;
        case EScreen::InnerMap: click(2); break;
        default: break;
        }
    }

    void UIController::GoToLobby(ESubScreen page, float delay)
    {
        Dock::SetDelay(Ownerless, delay,
                       [page]
                       {
                           if (I)
                               I->SwitchScreen(EScreen::LobbyUI, true, page, false);
                       });
    }

    void UIController::SetBackdropOrder(int order)
    {
        if (auto* canvas = BackScreenShot ? BackScreenShot->GetComponentAbove<Canvas>() : nullptr)
            canvas->Order = order;
    }
}
