/*
 * Turns touches into a value and the value into the places of two rectangles. SetSilently rounds,
 * limits and shows a value; SetValue does the same through it and adds the event. A press or drag
 * reaches SetValue through Follow, unless the drag runs across the slider and a scroll view above
 * can take it. From then on list_ is set and the rest of the drag is passed on.
 */
#include "platform/interface/Slider.h"

#include "platform/input/Input.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/Widgets.h"
#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    void Slider::OnWake()
    {
        Control::OnWake();
        // Brings a value set before the wake into its range and places the parts, without the
        // event.
        SetSilently(value_);
    }

    void Slider::Dress(float unit)
    {
        constexpr float Line = 6, Knob = 26;
        GetObject().AddComponent<Platform::Image>().Color = Color::Clear;
        auto& track = Widgets::AddFrame(GetObject(), "Track");
        auto& filled = Widgets::AddFrame(track.GetObject(), "Filled");
        auto& handle = Widgets::AddFrame(track.GetObject(), "Handle", "Disc");
        for (auto* part : {&track, &filled, &handle})
            part->TakesTouches = false;
        track.Color = Theme::Current().ColorOf("FieldLine");
        filled.Color = handle.Color = Theme::Current().ColorOf("Live");
        track.Area().SetAnchors({0, 0.5f}, {1, 0.5f});
        track.Area().SetSizeDelta(Vector2{-Knob, Line} * unit);
        handle.Area().SetSize(Vector2{Knob, Knob} * unit);
        Image = &handle;
        Filled = &filled.Area();
        Handle = &handle.Area();
    }

    void Slider::SetRange(float least, float most)
    {
        least_ = least;
        // The clamp in SetSilently needs its ends in order, so a most below least is raised to it.
        most_ = std::max(least, most);
        SetValue(value_);
        Show();
    }

    void Slider::SetWhole(bool isWhole)
    {
        isWhole_ = isWhole;
        SetValue(value_);
    }

    void Slider::SetSilently(float value)
    {
        value_ = std::clamp(isWhole_ ? std::nearbyint(value) : value, least_, most_);
        Show();
    }

    void Slider::SetValue(float value)
    {
        const float before = value_;
        SetSilently(value);
        if (value_ != before)
            OnChange(value_);
    }

    float Slider::Share() const
    {
        return InverseLerp(least_, most_, value_);
    }

    void Slider::Show()
    {
        const float share = Share();
        if (Filled)
        {
            Filled->SetAnchors({0, 0}, IsUpright ? Vector2{1, share} : Vector2{share, 1});
            Filled->SetSizeDelta({0, 0});
        }
        if (Handle)
            Handle->SetAnchor(IsUpright ? Vector2{0.5f, share} : Vector2{share, 0.5f});
    }

    void Slider::Follow(Vector2 pixel)
    {
        // The handle's way is shorter than what takes touches.
        auto& way = Handle ? *Handle->GetObject().Parent() : GetObject();
        const auto& area = way.GetOrAddComponent<Rectangle>();
        const Rect track = area.Local();
        // Without the grip the handle's middle would jump to the finger: with the handle at 0, a
        // press 5 units beside its middle gives 5 - 5 = 0, its old place.
        const Vector2 at = area.ToLocal(pixel) - grip_;
        const float share =
            IsUpright ? InverseLerp(track.Y, track.Top(), at.Y) : InverseLerp(track.X, track.Right(), at.X);
        SetValue(least_ + (most_ - least_) * share);
    }

    void Slider::OnPointerDown(const PointerEvent& event)
    {
        Control::OnPointerDown(event);
        before_ = value_;
        isDecided_ = false;
        list_ = nullptr;
        // A press beside the handle has no grip, so Follow brings the handle's middle to the
        // finger at once.
        grip_ = Handle && Handle->Contains(event.Position) ? Handle->ToLocal(event.Position) : Vector2();
        if (IsPressed())
            Follow(event.Position);
    }

    void Slider::OnDrag(const PointerEvent& event)
    {
        if (list_)
            return list_->OnDrag(event);
        if (!IsPressed())
            return;
        // Decided once in a press, when the finger leaves the room of a tap; a later turn changes
        // nothing.
        if (!isDecided_ && Vector2::Distance(event.Start, event.Position) > Input::TapRoom())
        {
            isDecided_ = true;
            list_ = ListAcross(event);
            if (list_)
            {
                // The slider has followed the finger up to here, so the value of the press comes
                // back. The list must hear of the begin before its first step.
                SetValue(before_);
                list_->OnDragBegin(event);
                return list_->OnDrag(event);
            }
        }
        Follow(event.Position);
    }

    void Slider::OnDragEnd(const PointerEvent& event)
    {
        if (list_)
            std::exchange(list_, nullptr)->OnDragEnd(event);
    }

    ScrollView* Slider::ListAcross(const PointerEvent& event) const
    {
        const auto& area = *GetComponent<Rectangle>();
        const auto way = area.ToLocal(event.Position) - area.ToLocal(event.Start);
        const bool isUpwards = std::abs(way.Y) > std::abs(way.X);
        // Only a drag across the slider looks for a list: on a level one, a way of (3, 10) goes to
        // the nearest vertical list above, while (10, 3) stays with the slider.
        if (isUpwards == IsUpright)
            return nullptr;
        for (const auto* object = GetObject().Parent(); object; object = object->Parent())
            if (auto* list = object->GetComponent<ScrollView>();
                list && (isUpwards ? list->IsVertical : list->IsHorizontal))
                return list;
        return nullptr;
    }
}
