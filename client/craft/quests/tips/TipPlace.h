#pragma once

#include "platform/interface/Rectangle.h"
#include "platform/time/Tweens.h"

// A tip goes from place to place by changing its size, not its scale: its words stay readable.
namespace Trelvane::Client::TipPlace
{
    constexpr float Seconds = 0.4f;

    // The tip has its pivot in its middle.
    inline Tween Take(Rectangle& tip, const Rectangle& place, float seconds)
    {
        const auto corners = place.Corners();
        const Vector3 middle{(corners[0].X + corners[2].X) / 2, (corners[0].Y + corners[2].Y) / 2, 0};
        tip.Refresh(); // a new one would forget the move
        Tweens::Kill(tip);
        Tweens::Kill(tip.GetTransform());
        if (seconds == 0)
        {
            tip.SetSize(place.Size());
            tip.GetTransform().SetPosition(middle);
            return {};
        }
        Tweens::Resize(tip, place.Size(), seconds);
        return Tweens::Move(tip.GetTransform(), middle, seconds);
    }

    // The window may have another shape by now.
    inline void Keep(Rectangle& tip, const Rectangle& place)
    {
        const auto corners = place.Corners();
        const auto away = tip.GetTransform().Position().XY() - (corners[0] + corners[2]) / 2;
        if (!Tweens::IsMoving(tip) && away.Length() > 1)
            Take(tip, place, 0);
    }
}
