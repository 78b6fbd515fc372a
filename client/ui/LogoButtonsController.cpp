/*
 * Moves the tabs through a chain of tweens, in which the end of one step starts the next. The
 * first tap opens its tab directly; a later one makes PullBack lift the open tab, after which
 * OpenNext reports the move and opens the tab that waits. CurCategory takes the new category when
 * the new tab and its picture have come to rest, not at the tap.
 */
#include "client/ui/LogoButtonsController.h"

#include "base/Records.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(LogoButtonHelper, LogoButtonsController)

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
        // Forgets the tabs without moving them: the next tap opens its tab with no pull back
        // before it.
        openButton_ = nextButton_ = nullptr;
        CurCategory = EScreen::None;
    }

    // Of several taps while the old tab goes up, the last one counts.
    void LogoButtonsController::ClickButton(Object& button)
    {
        auto* clicked = button.GetComponent<LogoButtonHelper>();
        if (!clicked)
            return;
        if (!openButton_)
            return Open(*clicked);
        // The exchange returns the tab that was already waiting, so the first tap alone starts the
        // pull back and later ones just replace the target. With A open, quick taps on B and C
        // open C.
        if (!std::exchange(nextButton_, clicked))
            PullBack(*openButton_);
    }

    void LogoButtonsController::PullBack(LogoButtonHelper& tab)
    {
        Tweens::Kill(*tab.Self); // it may still be on its way down
        Tweens::Kill(*tab.ButtonImage);
        Play(tab, "menu_close");
        Tweens::Move(*tab.ButtonImage, EAxis::Y, PictureUp, 0.2f)
            .OnDone(
                [this, &tab]
                {
                    tab.SelfImage->Sprite = NotChooseButton;
                    // With a moveRange of 35 the tab goes up to 25, while an open one hangs at
                    // -35.
                    Tweens::Move(*tab.Self, EAxis::Y, moveRange - 10, 0.3f).OnDone([this] { OpenNext(); });
                });
    }

    void LogoButtonsController::OpenNext()
    {
        if (onMoveCompleate)
            onMoveCompleate();
        // Emptied before Open, so that a tap during the opening starts a new pull back.
        if (const auto tab = std::exchange(nextButton_, nullptr))
        {
            Play(*tab, "menu_open");
            Open(*tab);
        }
    }

    void LogoButtonsController::Open(LogoButtonHelper& tab)
    {
        // Set before the tab moves, so that a tap during the drop pulls this one back instead of
        // opening a second beside it.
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
