#pragma once

#include "platform/input/Input.h"
#include "platform/interface/Control.h"

namespace Trelvane::Platform
{
    class Button final : public Control
    {
    public:
        FIELDS_AFTER(Control, OnClick, OnDown, Repeats, waitingRing_)
        OPERATIONS(&Button::Click, &Button::SetInteractable, &Button::SetSelected, &Button::SetWaiting)

        static constexpr float RepeatDelay = 0.5f;
        static constexpr float RepeatInterval = 0.1f;

        Event<> OnClick;
        Event<> OnDown;       // at once when it is pressed, before the click
        bool Repeats = false; // OnDown again and again while it is held

        // As if it were tapped; nothing when it doesn't react.
        void Click();

        // Something is on its way: the button keeps its place, shows a turning ring and takes no clicks.
        bool IsWaiting() const { return waitingRing_; }
        void SetWaiting(bool isWaiting);

        // For so long it takes no clicks, and looks as ever: it comes under a finger that may mean what was there
        // before, or means something new from now on.
        void RestFor(float seconds = Input::DoubleTap);

        // The same where the finger, or the mouse, is at this moment: a tap from elsewhere is meant.
        void RestUnderFinger(float seconds);

        // All that this one covers rests: it goes, and he may be tapping it yet.
        void LetCoveredRest(float seconds) const;

        bool TakesClicks() const; // neither waits nor rests

        void OnPointerDown(const PointerEvent& event) override;
        void OnPointerClick(const PointerEvent& event) override;
        void OnFrame() override;

    private:
        Link<Object> waitingRing_;
        float nextRepeat_ = 0;
        float restsUntil_ = 0, restsUnderFingerUntil_ = 0;
        Vector2 finger_;
    };
}
