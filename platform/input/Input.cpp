/*
 * Turns queued events into a picture of one frame that the static queries read from the newest
 * Input. Add queues, BeginFrame clears what belonged to the last frame and takes the queued events
 * in order, and EndFrame finds out which touches began on the interface and calls the handlers.
 * Events added after BeginFrame wait for the next one. What went down or up is thus seen for one
 * frame, while held keys, touches and stick values last.
 */
#include "platform/input/Input.h"

#include <algorithm>
#include <stdexcept>

namespace Trelvane::Platform
{
    namespace
    {
        Input* current = nullptr;

        constexpr std::string_view WheelAxis = "Mouse ScrollWheel";
        constexpr float WheelStep = 0.1f; // the wheel's axis counts tenths

        // The keys that press an axis down and up.
        struct AxisKeys
        {
            std::string_view Name;
            EKey Less[2];
            EKey More[2];
        };
        constexpr AxisKeys Axes[] = {{"Horizontal", {EKey::Left, EKey::A}, {EKey::Right, EKey::D}},
                                     {"Vertical", {EKey::Down, EKey::S}, {EKey::Up, EKey::W}}};
    }

    // Inputs nest: the new one hides the former, and its destructor brings that back. They must
    // therefore end in the reverse order of their making.
    Input::Input() : before_(current)
    {
        current = this;
    }

    Input::~Input()
    {
        current = before_;
    }

    Input& Input::Current()
    {
        if (!current)
            throw std::logic_error("there is no input");
        return *current;
    }

    const Touch* Input::Primary() const
    {
        // The oldest touch. When it has ended, the next one moves up to be the primary pointer.
        return touches_.empty() ? nullptr : &touches_.front();
    }

    bool Input::PointerWentDown()
    {
        const auto* touch = Current().Primary();
        return touch && touch->WentDown && touch->Button == 0;
    }

    bool Input::IsPointerHeld()
    {
        // Still true in the frame in which the pointer goes up, as the touch is removed at the
        // next BeginFrame. Any mouse button counts here.
        return Current().Primary();
    }

    bool Input::PointerWentUp()
    {
        const auto* touch = Current().Primary();
        return touch && touch->WentUp && touch->Button == 0;
    }

    Vector2 Input::PointerPosition()
    {
        const auto* touch = Current().Primary();
        return touch ? touch->Position : Current().position_;
    }

    bool Input::IsPointerOnInterface()
    {
        const auto* touch = Current().Primary();
        return touch ? touch->WasOnInterface : Current().isOnInterface_;
    }

    float Input::TapRoom()
    {
        constexpr float share = 60; // of the shorter side

        const auto screen = Current().screen_;
        // On 1280 by 720 this is 720 / 60 = 12 pixels; below 180 on the shorter side DragStart is
        // the larger.
        return std::max(DragStart, std::min(screen.X, screen.Y) / share);
    }

    bool Input::AnythingPressed()
    {
        const auto& input = Current();
        return !input.down_.empty() || std::ranges::any_of(input.touches_, &Touch::WentDown);
    }

    float Input::Axis(std::string_view name)
    {
        const auto& input = Current();
        if (name == WheelAxis)
            return input.wheel_ * WheelStep;
        const auto stick = input.axes_.find(name);
        // Stick and keys add up before the clamp: a stick at 0.5 with D held gives 1.5, so 1. Left
        // and right held together cancel out.
        float value = stick == input.axes_.end() ? 0 : stick->second;
        for (const auto& axis : Axes)
            if (axis.Name == name)
                value += static_cast<float>(std::ranges::any_of(axis.More, IsHeld)) -
                         static_cast<float>(std::ranges::any_of(axis.Less, IsHeld));
        return std::clamp(value, -1.0f, 1.0f);
    }

    void Input::SetAxis(std::string_view name, float value)
    {
        Current().axes_.insert_or_assign(std::string(name), value);
    }

    float Input::Zoom()
    {
        return Current().zoom_;
    }

    Touch* Input::Find(int pointer)
    {
        // A touch that went up in this frame is passed over, so a new press of the same pointer
        // within the frame starts a touch of its own.
        const auto found =
            std::ranges::find_if(touches_, [&](const Touch& t) { return t.Pointer == pointer && !t.WentUp; });
        return found == touches_.end() ? nullptr : &*found;
    }

    void Input::BeginFrame(Vector2 screen)
    {
        screen_ = screen;
        events_ = std::exchange(waiting_, {});
        // Must come before the new events, or touches that end in this frame would vanish unseen.
        std::erase_if(touches_, std::mem_fn(&Touch::WentUp));
        for (auto& touch : touches_)
        {
            touch.Delta = {};
            touch.WentDown = false;
        }
        down_.clear();
        up_.clear();
        wheel_ = 0;
        const auto distance = [this] { return Vector2::Distance(touches_[0].Position, touches_[1].Position); };
        const bool hadTwo = touches_.size() == 2;
        const float before = hadTwo ? distance() : 0;
        for (const auto& event : events_)
            Take(event);

        constexpr float Tenths = 10;
        // Both fingers must have been there before the events, else a newly placed one would make
        // the distance jump. From 200 to 272 pixels apart on a height of 720 gives 72 / 720 * 10 =
        // 1.
        const bool hasTwo = hadTwo && touches_.size() == 2;
        zoom_ = wheel_ + (hasTwo ? (distance() - before) / screen_.Y * Tenths : 0);
    }

    void Input::EndFrame(const std::function<bool(int pointer)>& isOnInterface)
    {
        isOnInterface_ = isOnInterface(InputEvent::Mouse);
        // Asked in the frame of the press alone: a touch keeps its answer wherever it moves later.
        for (auto& touch : touches_)
            touch.WasOnInterface |= touch.WentDown && isOnInterface(touch.Pointer);
        const auto touches = touches_; // a handler may show a dialog that runs frames of its own
        for (const auto& touch : touches)
        {
            if (touch.WentDown)
                onDown_(touch);
            if (touch.IsDrag && touch.Delta != Vector2{})
                onDrag_(touch);
        }
    }

    void Input::Take(const InputEvent& event)
    {
        switch (event.Kind)
        {
        case InputEvent::EKind::PointerDown:
        case InputEvent::EKind::PointerMove:
        case InputEvent::EKind::PointerUp: TakePointer(event); break;
        case InputEvent::EKind::Wheel: wheel_ += event.Amount; break;
        case InputEvent::EKind::KeyDown:
            // A key pressed and released within one frame ends up in both down_ and up_, so a
            // short press isn't missed.
            if (held_.insert(event.Key).second) // the system repeats a key that is held
                down_.insert(event.Key);
            break;
        case InputEvent::EKind::KeyUp:
            if (held_.erase(event.Key))
                up_.insert(event.Key);
            break;
        case InputEvent::EKind::Text: break;
        case InputEvent::EKind::FocusLost:
            // No releases may arrive for what is held now, so all of it goes up here; otherwise
            // keys would seem stuck.
            up_.insert(held_.begin(), held_.end());
            held_.clear();
            for (auto& touch : touches_)
                touch.WentUp = true;
            break;
        }
    }

    void Input::TakePointer(const InputEvent& event)
    {
        position_ = event.Position;
        auto* touch = Find(event.Pointer);
        if (!touch)
        {
            // A mouse that moves with no button down changes position_ and makes no touch.
            if (event.Kind == InputEvent::EKind::PointerDown)
                touches_.push_back({event.Pointer, event.Position, {}, event.Position, event.Button});
            return;
        }
        // Summed, since several moves may come in one frame.
        touch->Delta += event.Position - touch->Position;
        touch->Position = event.Position;
        // Once a drag, it stays one, even if it returns to its start.
        touch->IsDrag |= Vector2::Distance(touch->Start, touch->Position) > DragStart;
        // A second mouse button joins the touch that is there; releasing it doesn't end that
        // touch, as the first button must go up.
        if (event.Kind == InputEvent::EKind::PointerUp && event.Button == touch->Button)
            touch->WentUp = true;
    }
}
