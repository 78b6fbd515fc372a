/*
 * Keeps the recent places of a moving object and draws them as a band that narrows with age.
 * OnLateFrame drops old points at the back and adds new ones in front, and Draw makes a ribbon of
 * what is left.
 */
#include "platform/world/effects/Trail.h"

#include "platform/time/Clock.h"
#include "platform/world/WorldShaders.h"

namespace Trelvane::Platform
{
    void Trail::OnDisable()
    {
        Renderer::OnDisable();
        // Old points could otherwise join the place where it stopped to the one where it is
        // enabled again.
        Clear();
    }

    void Trail::OnLateFrame()
    {
        constexpr float Step = 0.03f; // metres between two points
        const float now = Clock::Seconds();
        while (!points_.empty() && now - points_.back().Time > Life)
            points_.pop_back();
        const Vector3 at = GetTransform().Position();
        if (Emits && (points_.empty() || Vector3::Distance(points_.front().At, at) > Step))
            points_.push_front({at, now});
    }

    Bounds Trail::Box() const
    {
        Bounds box{GetTransform().Position(), {}};
        for (const auto& point : points_)
            box.Include(point.At);
        box.Size += Vector3{Width, Width, Width};
        return box;
    }

    void Trail::Draw(DrawList& list) const
    {
        places_.clear();
        const float now = Clock::Seconds();
        for (const auto& point : points_)
        {
            // With a Life of 0.4 a point 0.1 seconds old has age 0.25 and keeps three quarters of
            // the width.
            const float age = Life > 0 ? (now - point.Time) / Life : 1;
            places_.push_back({point.At, Width * (1 - age), Colors.At(age) * Tint});
        }
        if (places_.size() < 2)
            return;
        ribbon_.Build(list, places_, false);
        ribbon_.Draw(list, Materials.empty() ? *WorldShaders::Get("Beam") : *MaterialOf(0), Order);
    }
}
