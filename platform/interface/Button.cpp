/*
 * Decides whether a click counts, from the press state in Control, the waiting ring and two rest
 * times on the unscaled clock. Pointer clicks and direct calls of Click take the same way through
 * CanPress and TakesClicks to OnClick. OnDown is separate: OnPointerDown raises it at once, and
 * OnFrame again while the button is held.
 */
#include "platform/interface/Button.h"

#include "platform/interface/Canvas.h"
#include "platform/interface/Ring.h"
#include "platform/time/Clock.h"

namespace Trelvane::Platform
{
    void Button::Click()
    {
        if (CanPress() && TakesClicks())
            OnClick();
    }

    bool Button::TakesClicks() const
    {
        const float now = Clock::UnscaledSeconds();
        return !IsWaiting() && now >= restsUntil_ &&
               (now >= restsUnderFingerUntil_ || !GetComponent<Rectangle>()->Contains(finger_));
    }

    // The later end counts: with 2 seconds left, a rest of 0.5 changes nothing.
    void Button::RestFor(float seconds)
    {
        restsUntil_ = std::max(restsUntil_, Clock::UnscaledSeconds() + seconds);
    }

    void Button::RestUnderFinger(float seconds)
    {
        finger_ = Input::PointerPosition();
        restsUnderFingerUntil_ = Clock::UnscaledSeconds() + seconds;
    }

    void Button::LetCoveredRest(float seconds) const
    {
        const auto placeOf = [](const Button& button)
        {
            const auto corners = button.GetComponent<Rectangle>()->Corners();
            return std::pair{corners[0], corners[2]};
        };
        const auto [from, to] = placeOf(*this);
        // The comparisons are strict, so a button that merely shares an edge with this one is left
        // alone.
        for (const auto* canvas : Canvas::Shown())
            for (auto* other : canvas->GetComponentsBelow<Button>())
                if (const auto [low, high] = placeOf(*other);
                    other != this && low.X < to.X && low.Y < to.Y && high.X > from.X && high.Y > from.Y)
                    other->RestFor(seconds);
    }

    void Button::OnPointerDown(const PointerEvent& event)
    {
        // Sets the pressed state that the next line reads.
        Control::OnPointerDown(event);
        if (!IsPressed() || !TakesClicks())
            return;
        nextRepeat_ = Clock::UnscaledSeconds() + RepeatDelay;
        OnDown();
    }

    void Button::OnPointerClick(const PointerEvent& event)
    {
        if (event.Button == 0)
            Click();
    }

    void Button::OnFrame()
    {
        constexpr float TurnsASecond = 0.8f;
        if (IsWaiting())
            waitingRing_->GetTransform().Turn({0, 0, -360 * TurnsASecond * Clock::UnscaledFrameSeconds()});
        else if (Repeats && IsPressed() && Clock::UnscaledSeconds() >= nextRepeat_)
        {
            // Counts on from the planned time, not from now, to keep the pace: pressed at 10.0, it
            // is due at 10.5, 10.6 and 10.7, at most once a frame.
            nextRepeat_ += RepeatInterval;
            OnDown();
        }
    }

    void Button::SetWaiting(bool isWaiting)
    {
        if (isWaiting == IsWaiting())
            return;
        // A caption on the button's own object stays, as turning that off would turn off the
        // button too.
        if (Caption && &Caption->GetObject() != &GetObject())
            Caption->SetActive(!isWaiting);
        if (!isWaiting)
            return std::exchange(waitingRing_, nullptr)->DestroyNow();

        auto& ring = Object::Create("Waiting", &GetObject()).AddComponent<Ring>();
        // A button 80 high gets a ring of 40 with a thickness of 5.
        const float side = GetObject().GetOrAddComponent<Rectangle>().Height() / 2;
        ring.Area().SetSize({side, side});
        ring.Color = Theme::Current().ColorOf(Style == "Main" ? "OnMain" : "Live");
        ring.Thickness = side / 8;
        ring.FillAmount = 0.75f;
        ring.TakesTouches = false;
        waitingRing_ = &ring.GetObject();
    }
}
