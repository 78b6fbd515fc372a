#include "client/ui/LogoButtonsController.h"

#include "base/Records.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(LogoButtonHelper, LogoButtonsController)

    using Platform::EAxis;
    using Platform::EEase;
    using Platform::Tweens;

    namespace
    {
        constexpr float PictureUp = 50;

        void Play(const LogoButtonHelper& tab, const std::string& sound)
        {
            if (auto* player = tab.GetComponent<AudioEvent>())
                player->PlaySound(sound, false);
        }
    }

    void LogoButtonsController::Init()
    {
        openButton_ = nullptr;
        CurCategory = Common::EScreen::None;
    }

    void LogoButtonsController::ClickButton(Platform::Object& button)
    {
        const Platform::Link<LogoButtonHelper> clicked = button.GetComponent<LogoButtonHelper>();
        if (!clicked)
            return;
        if (!openButton_)
            return Open(*clicked);
        Play(*openButton_, "menu_close");
        Tweens::Move(*openButton_->ButtonImage, EAxis::Y, PictureUp, 0.2f)
            .OnDone(
                [this, clicked, old = openButton_]
                {
                    old->SelfImage->Sprite = NotChooseButton;
                    Tweens::Move(*old->Self, EAxis::Y, moveRange - 10, 0.3f)
                        .OnDone(
                            [this, clicked]
                            {
                                if (onMoveCompleate)
                                    onMoveCompleate();
                                Play(*clicked, "menu_open");
                                Open(*clicked);
                            });
                });
    }

    void LogoButtonsController::Open(LogoButtonHelper& tab)
    {
        openButton_ = &tab;
        Tweens::Move(*tab.Self, EAxis::Y, -moveRange, 0.3f)
            .SetEase(EEase::OutBounce)
            .OnDone(
                [this, &tab]
                {
                    Tweens::Move(*tab.ButtonImage, EAxis::Y, 0, 0.2f)
                        .SetEase(EEase::OutBounce)
                        .OnDone(
                            [this, &tab]
                            {
                                CurCategory = tab.Category;
                                tab.SelfImage->Sprite = ChooseButton;
                            });
                });
    }
}
