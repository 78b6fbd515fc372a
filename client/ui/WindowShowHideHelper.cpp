/*
 * Grows and shrinks a window by animating its scale in shares of a remembered resting size.
 * Opening chains three tweens; closing runs one and then deactivates the window. Show, Hide and
 * Stay first kill whatever tween runs on the transform, so a new order replaces the one in
 * progress, and an opening that was cut short does not reach its callback.
 */
#include "client/ui/WindowShowHideHelper.h"

#include "base/Records.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "platform/time/Clock.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(WindowShowHideHelper)

    void WindowShowHideHelper::TakeSize()
    {
        // Call this at rest: in the middle of a tween it would take the shrunken scale for the
        // resting one.
        const auto scale = GetTransform().Scale();
        standartSize_ = {scale.X, scale.Y};
    }

    Vector3 WindowShowHideHelper::Scaled(float share) const
    {
        // A resting scale of 2 by 2 with a share of 0.8 gives 1.6 by 1.6.
        return {standartSize_.X * share, standartSize_.Y * share, 0};
    }

    void WindowShowHideHelper::Show(ESubScreen category, Action onShowFinished, float timeMultiplier)
    {
        if (Title)
            ServerComponentsExt::InitTitle(*Title, category);
        Show(std::move(onShowFinished), timeMultiplier);
    }

    void WindowShowHideHelper::Show(Action onShowFinished, float timeMultiplier)
    {
        SetActive(true);
        auto& place = GetTransform();
        Tweens::Kill(place);
        place.SetScale(Scaled(ScaleMultiplier));
        // The three steps take 1 + 0.75 + 0.55 = 2.3 times this, so 0.69 seconds for a multiplier
        // of 1.
        const float time = ShowTime * timeMultiplier;
        AudioCollection::UiWindowOpen();
        AudioTheme::Shop();
        // Each step begins when the last one is done, so that to kill the running one ends them all.
        Tweens::Scale(place, Scaled(1.05f), time)
            .OnDone(
                [this, &place, time, onShowFinished = std::move(onShowFinished)]
                {
                    Tweens::Scale(place, Scaled(0.975f), time * 0.75f)
                        .OnDone(
                            [this, &place, time, onShowFinished]
                            {
                                Tweens::Scale(place, Scaled(1), time * 0.55f)
                                    .OnDone(
                                        [this, onShowFinished]
                                        {
                                            if (onShowFinished)
                                                onShowFinished();
                                            if (Title)
                                                SceneComponentsExt::ShowTitleEffect(*Title);
                                        });
                            });
                });
    }

    void WindowShowHideHelper::Hide(Action onFinished)
    {
        auto& place = GetTransform();
        Tweens::Kill(place);
        place.SetScale(Scaled(1));
        AudioCollection::UiWindowClose();
        // At a clock scale of 0.5 the tween gets 0.075 game seconds, which last 0.15 real ones.
        Tweens::Scale(place, Scaled(ScaleMultiplier), HideTime * Clock::Scale()) // of real time
            .SetEase(EEase::Linear)
            .OnDone(
                [this, &place, onFinished = std::move(onFinished)]
                {
                    SetActive(false);
                    // Restored once the window is out of sight, so the jump is not seen and a
                    // later TakeSize reads the full size.
                    place.SetScale(Scaled(1));
                    if (onFinished)
                        onFinished();
                });
    }

    void WindowShowHideHelper::Stay()
    {
        auto& place = GetTransform();
        Tweens::Kill(place);
        place.SetScale(Scaled(1));
    }
}
