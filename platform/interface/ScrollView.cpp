#include "platform/interface/ScrollView.h"

#include "platform/input/Input.h"
#include "platform/interface/Mask.h"
#include "platform/interface/Theme.h"
#include "platform/interface/Widgets.h"
#include "platform/maths/Maths.h"
#include "platform/time/Clock.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr float Remaining = 0.135f; // of a fling's speed after a second
        constexpr float Slowest = 5;        // units a second
        constexpr float PullBack = 12;      // how fast the contents return into their place
        constexpr float Resistance = 0.5f;  // beyond an end they follow the finger half as far
        constexpr float WheelStep = 60;     // units
    }

    void ScrollView::OnWake()
    {
        if (!Viewport)
            Viewport = &GetObject().GetOrAddComponent<Rectangle>();
        if (!Content && Viewport->GetObject().ChildCount() == 0)
            Dress(Viewport->GetObject());
        if (!Content)
            Content = Viewport->GetObject().Child(0)->GetComponent<Rectangle>();
    }

    void ScrollView::Dress(Object& object)
    {
        constexpr float BarWidth = 4;
        const float unit = Widgets::Unit(object);
        if (!object.GetComponent<Graphic>())
            object.AddComponent<Image>().Color = Color::Clear; // its gaps can be dragged too
        object.GetOrAddComponent<Mask>();
        auto& rows = Widgets::AddGroup(object, "Rows", ELayout::Column);
        rows.FitsHeight = true;
        Content = rows.GetComponent<Rectangle>();
        Content->SetPivot({0.5f, 1});
        Content->SetAnchors({0, 1}, {1, 1});
        Content->SetPosition({});
        Content->SetSizeDelta({});
        auto& bar = Widgets::AddFrame(object, "Bar");
        bar.Color = Theme::Current().ColorOf("Line");
        bar.TakesTouches = false;
        bar.Area().SetPivot({1, 0.5f});
        bar.Area().SetAnchors({1, 0}, {1, 1});
        bar.Area().SetPosition({});
        bar.Area().SetSizeDelta({BarWidth * unit, 0});
        Bar = &bar.Area();
    }

    // Where the lower left corner of the contents lies, from that of the viewport; and where it may lie at least.
    ScrollView::Places ScrollView::Measure() const
    {
        if (!Content || !Viewport)
            return {};
        Content->Refresh(); // what has just been shown was never placed
        const Rect view = Viewport->Local(), content = Content->Local();
        const Vector2 at =
            Content->GetTransform().LocalPosition().XY() + Vector2{content.X - view.X, content.Y - view.Y};
        return {at, Vector2{view.Width - content.Width, view.Height - content.Height}};
    }

    Vector2 ScrollView::Position() const
    {
        const auto [at, least] = Measure();
        return {least.X < 0 ? Clamp01(at.X / least.X) : 0, least.Y < 0 ? Clamp01(at.Y / least.Y) : 1};
    }

    void ScrollView::SetPosition(Vector2 position)
    {
        Stop(); // it may still roll
        const auto [at, least] = Measure();
        Move({IsHorizontal && least.X < 0 ? Clamp01(position.X) * least.X - at.X : 0,
              IsVertical && least.Y < 0 ? Clamp01(position.Y) * least.Y - at.Y : 0});
    }

    void ScrollView::Move(Vector2 way)
    {
        if (Content && (way.X != 0 || way.Y != 0))
            Content->SetPosition(Content->Position() + way);
    }

    // Contents that are smaller than the view stay at its upper left corner.
    Vector2 ScrollView::Beyond() const
    {
        if (!HasEnds)
            return {};
        const auto [at, least] = Measure();
        return {IsHorizontal ? at.X - std::clamp(at.X, std::min(least.X, 0.0f), 0.0f) : 0,
                IsVertical ? at.Y - std::clamp(at.Y, least.Y, std::max(least.Y, 0.0f)) : 0};
    }

    void ScrollView::ScrollTo(const Object& row)
    {
        const auto* area = row.GetComponent<Rectangle>();
        if (!area || !Content)
            return;
        LayoutGroup::Rebuild(Content->GetObject());
        const auto corners = area->Corners();
        const Vector2 middle = Viewport->ToLocal((corners[0] + corners[2]) / 2);
        const Vector2 way = Viewport->Local().Center() - middle;
        Stop();
        Move({IsHorizontal ? way.X : 0, IsVertical ? way.Y : 0});
        Move(-Beyond());
    }

    void ScrollView::ScrollToEnd()
    {
        if (Content)
            LayoutGroup::Rebuild(Content->GetObject());
        SetPosition({1, 0});
        Move(-Beyond()); // what is shorter than the view may still lie where longer contents ended
    }

    bool ScrollView::WantsDrags() const
    {
        constexpr float rounding = 0.1F; // units

        const auto least = Measure().Least;
        const bool canMove = !HasEnds || (IsHorizontal && least.X < -rounding) || (IsVertical && least.Y < -rounding);
        return canMove || !GetObject().Parent() || !GetObject().Parent()->GetComponentAbove<ScrollView>();
    }

    // A list that creeps to its end is hit where one aims.
    bool ScrollView::IsRunning() const
    {
        constexpr float creeping = 50; // units a second

        return !isDragged_ && velocity_.Length() > creeping;
    }

    void ScrollView::OnDragBegin(const PointerEvent&)
    {
        isDragged_ = true;
        Stop();
        OnBegin();
    }

    void ScrollView::OnDrag(const PointerEvent& event)
    {
        if (!Viewport)
            return;
        Vector2 way = Viewport->ToLocal(event.Position) - Viewport->ToLocal(event.Position - event.Delta);
        const Vector2 beyond = Beyond();
        way = {IsHorizontal ? way.X * (beyond.X != 0 ? Resistance : 1) : 0,
               IsVertical ? way.Y * (beyond.Y != 0 ? Resistance : 1) : 0};
        Move(way);
        moved_ += way;
    }

    void ScrollView::OnDragEnd(const PointerEvent&)
    {
        isDragged_ = false;
        OnEnd();
    }

    void ScrollView::OnWheel(const PointerEvent& event)
    {
        Stop();
        const float way = -event.Wheel * WheelStep;
        Move(IsVertical ? Vector2{0, way} : Vector2{-way, 0});
        Move(-Beyond());
    }

    void ScrollView::OnLateFrame()
    {
        const float seconds = Clock::UnscaledFrameSeconds();
        if (isDragged_ && Input::Touches().empty()) // its page was closed under the finger: nobody heard of the end
            OnDragEnd({});
        if (isDragged_ && seconds > 0)
        {
            // The speed of the last moments, not of the very last frame.
            constexpr float Older = 0.6f; // its share after a 60th of a second
            const float older = std::pow(Older, seconds * 60);
            velocity_ = velocity_ * older + moved_ / seconds * (1 - older);
        }
        else if (!isDragged_)
        {
            Move(velocity_ * seconds);
            velocity_ *= std::pow(Remaining, seconds);
            const Vector2 beyond = Beyond();
            velocity_ = {beyond.X != 0 ? 0 : velocity_.X, beyond.Y != 0 ? 0 : velocity_.Y};
            if (velocity_.Length() < Slowest)
                Stop();
            const bool isNear = beyond.SqrLength() < 0.25f;
            Move(-beyond * (isNear ? 1 : 1 - std::exp(-PullBack * seconds)));
        }
        moved_ = {};

        const Vector2 position = Position();
        if (position != reported_)
        {
            reported_ = position;
            OnChange(position);
        }
        ShowBar();
    }

    void ScrollView::ShowBar()
    {
        if (!Bar || !Content || !Viewport)
            return;
        const bool isUpright = IsVertical;
        const Vector2 view = Viewport->Size(), content = Content->Size();
        const float seen = isUpright ? view.Y / std::max(content.Y, 1.0f) : view.X / std::max(content.X, 1.0f);
        Bar->SetActive(seen < 1);
        if (seen >= 1)
            return;
        const float from = (isUpright ? Position().Y : Position().X) * (1 - seen);
        Bar->SetAnchors(isUpright ? Vector2{Bar->AnchorMin().X, from} : Vector2{from, Bar->AnchorMin().Y},
                        isUpright ? Vector2{Bar->AnchorMax().X, from + seen}
                                  : Vector2{from + seen, Bar->AnchorMax().Y});
    }
}
