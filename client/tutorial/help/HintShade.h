#pragma once

#include <vector>

#include "platform/interface/Graphic.h"

namespace Trelvane::Client
{
    // Darkens all around the controls that hints point to: those stay in full light.
    struct HintShade final : Graphic
    {
        FIELDS_AFTER(Graphic)

        struct Hole
        {
            Rect Place; // in the space of Area().Local()
            bool IsRound = false;
        };
        std::vector<Hole> Holes;

    protected:
        void Paint(const Layer& layer) const override;
    };
}
