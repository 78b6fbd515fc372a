/*
 * Runs the tabs of the hero menu as a chain of tweens in which one tab closes before the next one
 * opens. ClickButton starts the chain, Open finishes it, and only at its end does
 * LeftPanelController get the new section. openButton_ and move_ hold the state between taps, so a
 * new tap can cut a running chain short.
 */
#include "client/heroes/menu/TopMenuButtonController.h"

#include "base/Records.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/heroes/menu/LeftPanelController.h"
#include "client/ui/AudioEvent.h"
#include "common/protocol/ESubScreen.h"
#include "platform/interface/Button.h"
#include "platform/time/Ease.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(TopMenuButton, TopMenuButtonController)

    namespace
    {
        constexpr float MarkAway = 100, Drop = -4;
        constexpr float MarkSeconds = 0.2f, DropSeconds = 0.3f;
    }

    void TopMenuButton::OnWake()
    {
        Self->SetPosition({});
        ButtonImage->SetPosition({0, MarkAway});
    }

    void TopMenuButtonController::OnWake()
    {
        I = this;
        for (const auto& button : ButtonList)
            button->GetComponent<Button>()->OnClick.Add(this, [this, button] { ClickButton(button); });
    }

    // With no open tab, the next tap skips the closing half and goes straight to Open.
    void TopMenuButtonController::Init(const Link<LeftPanelController>&)
    {
        I = this;
        CurCategory = EScreen::None;
        openButton_ = nullptr;
    }

    void TopMenuButtonController::ClickButton(const Link<Object>& button)
    {
        if (InnerUIController::I)
            InnerUIController::I->Helper->HideHelper();
        const Link tapped = button->GetComponent<TopMenuButton>();
        // The open tab ignores a tap only at rest; during a move the tap restarts the chain.
        if (tapped == openButton_ && !move_.IsActive())
            return;

        // A tap while a tab moves starts from wherever that one stands.
        move_.Kill();
        if (!openButton_)
        {
            openButton_ = tapped;
            return Open();
        }
        auto& sound = *openButton_->GetComponent<AudioEvent>();
        sound.PlaySound("menu_close", false);
        // Closing takes 0.2 and 0.3 seconds and opening the same again, so a switch reaches
        // SetView after about one second and a first tap after half of that. openButton_ stays the
        // old tab until the closing is done, because these steps still move it.
        move_ = Sequence()
                    .Append(Tweens::Move(*openButton_->ButtonImage, EAxis::Y, MarkAway, MarkSeconds))
                    .Call(this, [this] { openButton_->SelfImage->Sprite = NotChooseButton; })
                    .Append(Tweens::Move(*openButton_->Self, EAxis::Y, 0, DropSeconds))
                    .OnDone(this,
                            [this, tapped, &sound]
                            {
                                openButton_ = tapped;
                                sound.PlaySound("menu_open", false);
                                Open();
                            });
    }

    void TopMenuButtonController::Open()
    {
        move_ = Sequence()
                    .Append(Tweens::Move(*openButton_->Self, EAxis::Y, Drop, DropSeconds).SetEase(EEase::OutBounce))
                    .Append(Tweens::Move(*openButton_->ButtonImage, EAxis::Y, 0, MarkSeconds).SetEase(EEase::OutBounce))
                    .OnDone(this,
                            [this]
                            {
                                // Set only now, so until the tab has settled CurCategory still
                                // names the section before it.
                                CurCategory = openButton_->Category;
                                openButton_->SelfImage->Sprite = ChooseButton;
                                LeftPanelController::I->SetView(CurCategory, ESubScreen::None, true);
                            });
    }
}
