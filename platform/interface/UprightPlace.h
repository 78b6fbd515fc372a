#pragma once

#include <optional>

#include "platform/interface/Placement.h"

namespace Trelvane::Platform
{
    // Where its widget stands while the screen is higher than wide; the widget's rectangle says where it stands else.
    //     + Rectangle  Anchor = LeftEdge  Size = (600, 0)
    //     + UprightPlace  Anchor = TopEdge  Size = (0, 500)
    class UprightPlace final : public Component
    {
    public:
        FIELDS_AFTER(Component, Anchor, Margins, Position, Size, Scale)

        EAnchor Anchor = EAnchor::Fill;
        Edges Margins;
        Vector2 Position;
        Vector2 Size;
        float Scale = 1; // of all that it shows

        void MoveTo(Vector2 position);

        void OnEnable() override { Follow(); }
        void OnLateFrame() override { Follow(); }

    private:
        void Follow();

        std::optional<Placement> wide_; // kept while the upright one counts
    };
}
