#pragma once

#include "platform/interface/Rectangle.h"

namespace Trelvane::Platform
{
    // All that says where a widget stands in its parent, as Rectangle has it.
    struct Placement
    {
        Vector2 AnchorMin, AnchorMax, Pivot, Position, SizeDelta;

        // From the short form of templates. The anchor is not Free.
        static Placement Of(EAnchor anchor, Edges margins, Vector2 position, Vector2 size);
        static Placement Of(const Rectangle& area);

        void ApplyTo(Rectangle& area) const;
    };
}
