#pragma once

#include <array>

#include "platform/interface/Rectangle.h"

namespace Trelvane::Client
{
    // Keeps its panel between two others: from the lower edge of one down to the place of the other.
    struct LayoutHelper : Component
    {
        Link<Rectangle> TopTarget, BottomTarget;

        FIELDS_AFTER(Component, TopTarget, BottomTarget)

        void AjustPosition();

        void OnFrame() override;

    private:
        std::array<Vector2, 4> seen_{}; // size and place of both, at the last adjustment
    };
}
