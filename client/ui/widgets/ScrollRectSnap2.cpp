/*
 * Glides a strip of pages to rest on a page and enlarges the page that is nearest. OnPointerUp
 * picks the target and clears Done, OnFrame moves the strip until it arrives and sets Done, and
 * OnPointerDown sets it at once so that the glide does not fight the finger. Page scales follow in
 * every frame, glide or not.
 */
#include "client/ui/widgets/ScrollRectSnap2.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "platform/maths/Maths.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(ScrollRectSnap2)

    namespace
    {
        constexpr float Pace = 15;          // of the way in a second
        constexpr float FastestGlide = 800; // a faster fling runs on by itself
        constexpr float ChosenScale = 1.5f;
    }

    void ScrollRectSnap2::OnWake()
    {
        ScrollRect->OnBegin.Add(this, &ScrollRectSnap2::OnPointerDown);
        ScrollRect->OnEnd.Add(this, &ScrollRectSnap2::OnPointerUp);
    }

    void ScrollRectSnap2::OnStart()
    {
        const auto pages = static_cast<float>(GetObject().ChildCount());
        // Two page sizes are added as margin: three pages of 100 with a spacing of 20 give 100 * 5
        // + 2 * 20 = 540.
        Rect->SetWidth(PageSize * (pages + 2) + (pages - 1) * PageSpacing);
    }

    float ScrollRectSnap2::NearestPagePlace() const
    {
        const float step = PageSize + PageSpacing;
        return static_cast<float>(ToIntHalfEven(Rect->GetTransform().LocalPosition().X / step)) * step;
    }

    void ScrollRectSnap2::OnPointerUp()
    {
        const float place = NearestPagePlace();
        // The strip may move by half of what it is wider than the view: 540 in a view of 300
        // leaves 120 to either side.
        const float room = (Rect->Width() - ScrollRect->GetComponent<Rectangle>()->Width()) / 2;
        target_ = (place < 0 ? -1.0f : 1.0f) * std::min(std::abs(place), room);
        Done = false;
    }

    void ScrollRectSnap2::OnFrame()
    {
        // Capped at 1, so that a frame longer than 1/15 of a second lands on the target and does
        // not overshoot it.
        const float share = std::min(Clock::FrameSeconds() * Pace, 1.0f);
        const float speed = std::abs(ScrollRect->Velocity().X);
        // With the default VelX, a speed of 500 both renews the target and glides, while one of
        // 900 only renews it.
        if (speed > VelX && !Done)
            OnPointerUp();
        if (!Done && speed < FastestGlide)
        {
            auto& content = Rect->GetTransform();
            const Vector3 target{target_, 0, 0};
            const auto next = Vector3::Lerp(content.LocalPosition(), target, share);
            Done = Vector3::Distance(next, target) < 0.001f;
            content.SetLocalPosition(Done ? target : next);
        }
        const float place = NearestPagePlace();
        for (const auto& child : GetObject().Children())
        {
            auto& page = child->GetTransform();
            // A page is the chosen one when its place cancels the strip's: strip at -120, page at
            // 120.
            const float scale =
                Lerp(page.Scale().X, std::abs(place + page.LocalPosition().X) < 1 ? ChosenScale : 1, share);
            page.SetScale({scale, scale, 1});
        }
    }
}
