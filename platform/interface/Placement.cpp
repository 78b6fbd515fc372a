/*
 * Translates the short form of templates into the numbers of a Rectangle, reads them from one, and
 * writes them back through its setters.
 */
#include "platform/interface/Placement.h"

namespace Trelvane::Platform
{
    Placement Placement::Of(EAnchor anchor, Edges margins, Vector2 position, Vector2 size)
    {
        if (anchor <= EAnchor::BottomRight)
        {
            // Numbers 1 to 9 run by rows from the top left: Right is 6, so column 2 and row 1,
            // which gives the point (1, 0.5).
            const int column = (ToNumber(anchor) - 1) % 3, row = (ToNumber(anchor) - 1) / 3;
            const Vector2 point{static_cast<float>(column) / 2, 1 - static_cast<float>(row) / 2};
            return {point, point, point, position, size};
        }
        const bool isWide = anchor != EAnchor::LeftEdge && anchor != EAnchor::RightEdge;
        const bool isHigh = anchor != EAnchor::TopEdge && anchor != EAnchor::BottomEdge;
        const float x = anchor == EAnchor::LeftEdge ? 0 : anchor == EAnchor::RightEdge ? 1 : 0.5f;
        const float y = anchor == EAnchor::BottomEdge ? 0 : anchor == EAnchor::TopEdge ? 1 : 0.5f;
        // The pivot's offset from its anchor point. Stretched between margins of 10 and 30 it is
        // -10, and the size delta is -40: in a parent 200 wide the widget reaches from 10 to 170.
        const auto away = [](float side, float low, float high)
        {
            return side == 0 ? low : side == 1 ? -high : (low - high) / 2;
        };
        return {{isWide ? 0 : x, isHigh ? 0 : y},
                {isWide ? 1 : x, isHigh ? 1 : y},
                {x, y},
                {away(x, margins.Left, margins.Right), away(y, margins.Bottom, margins.Top)},
                {isWide ? -margins.Sum().X : size.X, isHigh ? -margins.Sum().Y : size.Y}};
    }

    Placement Placement::Of(const Rectangle& area)
    {
        return {area.AnchorMin(), area.AnchorMax(), area.Pivot(), area.Position(), area.SizeDelta()};
    }

    void Placement::ApplyTo(Rectangle& area) const
    {
        area.SetAnchors(AnchorMin, AnchorMax);
        area.SetPivot(Pivot);
        area.SetSizeDelta(SizeDelta);
        area.SetPosition(Position);
    }
}
