/*
 * Swaps the current screen for the loaded one, with or without shield doors closing over the
 * change. CraftUILoad fades the old screen out and leads to StartShieldAnimation or straight to
 * OnShieldCloseFinishedAction, where current_ is destroyed and loaded_ takes its place.
 * OnShieldOpened then puts the drawing orders back, and OnRotatedAnimationFinished slides the hero
 * menu in or initiates a board. Later steps run from callbacks, so the methods pass their state on
 * through members such as screen_, current_, loaded_ and isMelt_.
 */
#include "client/craft/session/CraftController.h"
#include "client/craft/weapons/CraftWeaponController.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "common/protocol/EScreen.h"
#include "platform/interface/Interface.h"
#include "platform/time/Tweens.h"

// How the shield covers the change of a screen: on the way into the craft and out of it, and before the hero menu.
namespace Trelvane::Client
{

    namespace
    {
        constexpr int ClosedOrder = 100; // of the shield, above the screen that comes
        constexpr int OpenOrder = -1;
        // Stays below OpenOrder, so -20 lies under -1; while the shield is closed the backdrop
        // gets 99 instead, just under ClosedOrder.
        constexpr int BackdropOrder = -20;
        constexpr float PanelAway = -800, BarAway = 200;
        constexpr float NavigationAway = 200;

        // What pulses there would go on alone, and what comes up there later would stand over the doors.
        Sequence FadeOut(Object& screen)
        {
            Utils::FadeKill(screen);
            // The sequence goes back to the caller, who hangs the next step on OnDone. The screen
            // is only switched off here; it has to live on until the fade has ended.
            return Tweens::FadeAll(screen, 0, 1).Call(&screen, [&screen] { screen.SetActive(false); });
        }
    }

    // The hero menu comes in, or a craft board begins.
    void UIController::OnRotatedAnimationFinished()
    {
        Show(current_, true);
        if (const auto& menu = InnerUIController::I; menu && menu->LeftPanel)
        {
            auto& panel = menu->LeftPanel->GetObject().GetOrAddComponent<Rectangle>();
            panel.SetPosition({PanelAway, panel.Position().Y});
            // Put away before the panel starts, so that the bar waits out of place until the panel
            // has arrived.
            if (menu->NavPan)
                menu->NavPan->SetPosition({menu->NavPan->Position().X, BarAway});
            AudioCollection::PlayUIsound("shild_left_panel", 0.65f);
            Tweens::Move(panel, EAxis::X, 0, 1)
                .OnDone(
                    []
                    {
                        // Asked anew through I, because the menu may have gone while the panel was
                        // moving.
                        if (InnerUIController::I && InnerUIController::I->NavPan)
                            Tweens::Move(*InnerUIController::I->NavPan, EAxis::Y, 0, 1);
                    });
        }
        // Stays true only if a controller is initiated below. With both missing or initiated
        // already, ShieldRoot is hidden at the end.
        bool begins = true;
        if (const auto& craft = CraftController::I; screen_ == EScreen::CraftUI && craft && !craft->Initiated)
            craft->Init();
        else if (const auto& weapon = CraftWeaponController::I; weapon && !weapon->Initiated)
            weapon->Init();
        else
            begins = false;
        Show(ShieldRoot, begins);
    }

    void UIController::CraftUILoad()
    {
        if (InnerUIController::I)
        {
            Show(ShieldRoot, true);
            // Who has chosen a board has seen the menu and its bar go already.
            const auto& navigation = InnerUIController::I->NavPan;
            // A bar at 200 or beyond counts as gone, one at 0 does not. Without a bar this is
            // false, so the doors wait for the fade.
            const bool isGone = navigation && navigation->Position().Y >= NavigationAway;
            // Captures by value, since it may run from the tween's OnDone after CraftUILoad has
            // returned.
            const auto cover = [this, isGone]
            {
                Show(ShieldRoot, true);
                if (Shield)
                {
                    Shield->Field = loaded_;
                    Shield->ResetState();
                }
                if (!current_)
                    return StartShieldAnimation();
                auto fading = FadeOut(*current_);
                // With the bar gone, fade and doors start together. With the bar at 0, its move
                // comes first, then the fade, then the doors.
                if (isGone)
                    StartShieldAnimation();
                else
                    fading.OnDone([this] { StartShieldAnimation(); });
            };
            if (navigation && !isGone)
                Tweens::Move(*navigation, EAxis::Y, NavigationAway, 1).OnDone(cover);
            else
                cover();
            return;
        }
        if (useShield_)
        {
            Show(ShieldRoot, true);
            // The shield is given the new screen before its doors start. Its state is kept when
            // the screen stays the same, or on the way to MeltUI from a screen that is still
            // there.
            Shield->Field = loaded_;
            // On the way from his land it is the emblem of the loading view until now.
            if (screen_ != lastScreen_ && (screen_ != EScreen::MeltUI || !current_))
                Shield->ResetState();
        }
        // Here the old screen is not faded; if there is one, OnShieldCloseFinishedAction destroys
        // it.
        if (!current_ || screen_ == EScreen::WeaponCraftUI)
            return StartShieldAnimation();
        // Set only once a fade is certain; OnShieldCloseFinishedAction reads it and clears it.
        isMelt_ = screen_ == EScreen::MeltUI;
        // After this fade only CraftUI goes by way of the shield; other screens are swapped at
        // once, even with useShield_ on.
        FadeOut(*current_).OnDone(
            [this]
            {
                if (screen_ == EScreen::CraftUI)
                    StartShieldAnimation();
                else
                    OnShieldCloseFinishedAction();
            });
    }

    // Without the shield the new screen is there at once.
    void UIController::StartShieldAnimation()
    {
        if (!useShield_)
            return OnShieldCloseFinishedAction();
        if (Shield->Sound)
            AudioCollection::PlayUIsound(Shield->Sound->DefaultSound);
        // Set before the animation starts, so that its end cannot come without a callback.
        Shield->OnCloseFinishedAction = [this] { OnShieldCloseFinishedAction(); };
        Shield->StartCloseAnimation();
    }

    void UIController::OnShieldCloseFinishedAction()
    {
        if (!loaded_ || isDone_) // another switch has begun meanwhile
            return;
        if (current_)
            current_->DestroyNow();
        // Emptying loaded_ also makes a second call return at the check above, before it could
        // destroy the new screen.
        current_ = std::exchange(loaded_, nullptr);
        current_->SetActive(isMelt_ || !IsPrizeAwaits()); // on the way to the furnaces nobody could take the prize
        if (SelfCanvas)
            SelfCanvas->Order = ClosedOrder;
        if (screen_ == EScreen::WeaponCraftUI || screen_ == EScreen::CraftUI)
            SetBackdropOrder(ClosedOrder - 1);
        // Clears the mark for the next change. Only the melt way goes on from here and sets the
        // open orders itself; otherwise OnShieldOpened does it.
        if (!std::exchange(isMelt_, false))
            return;
        if (SelfCanvas)
            SelfCanvas->Order = OpenOrder;
        SetBackdropOrder(BackdropOrder);
        Tweens::FadeAll(*current_, 1, 2);
    }

    void UIController::OnShieldOpened()
    {
        SetBackdropOrder(BackdropOrder);
        if (SelfCanvas)
            SelfCanvas->Order = OpenOrder;
        // The screen stays hidden while a prize waits, but input is released so that the player
        // can act.
        if (IsPrizeAwaits())
        {
            Show(current_, false);
            UnLockInput();
        }
        // Without the shield the board is initiated here. The prize is asked about again
        // afterwards, as the screen must not cover it.
        if (screen_ == EScreen::CraftUI && !useShield_ && CraftController::I)
        {
            CraftController::I->Init();
            if (IsPrizeAwaits())
                Show(current_, false);
        }
    }

    // Fades the screen and the progress together, then opens the shield. onFinished must not be
    // empty: without a Shield it is called directly, and an empty std::function throws.
    void UIController::HideCurrentAndPlayOpenShield(std::function<void()> onFinished)
    {
        const auto open = [this, onFinished = std::move(onFinished)]
        {
            if (!Shield)
                return onFinished();
            Shield->OnOpenHideAnimationFinished = onFinished;
            Shield->StartOpenHideAnimation();
        };
        if (Shield && Shield->ShieldProgress) // he may look at the prizes beside the board
            Shield->ShieldProgress->ShowHide(false, 1);
        if (current_)
            FadeOut(*current_).OnDone(open);
        else
            open();
    }

    // Reaches the open state without a tween or a callback, and calls Init without asking
    // Initiated first.
    void UIController::ForceActivateUI()
    {
        Show(current_, true);
        if (SelfCanvas)
            SelfCanvas->Order = OpenOrder;
        SetBackdropOrder(BackdropOrder);
        if (CraftController::I)
            CraftController::I->Init();
    }

    bool UIController::IsPrizeAwaits() const
    {
        return Shield && Shield->ShieldProgress && Shield->ShieldProgress->IsPrizeAwaits;
    }

    // LockInput(2) locks for that time; 0 or less locks with no time given, for UnLockInput to
    // end.
    void UIController::LockInput(float time)
    {
        if (time > 0)
            Interface::LockFor(time);
        else
            Interface::Lock();
    }

    void UIController::UnLockInput()
    {
        Interface::Unlock();
    }
}
