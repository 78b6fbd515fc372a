#pragma once

#include "platform/interface/Graphic.h"

namespace Trelvane::Platform
{
    // A circle line, or the part of it that a progress has reached: clockwise from the top.
    class Ring final : public Graphic
    {
    public:
        FIELDS_AFTER(Graphic, Thickness, FillAmount)

        float Thickness = 4; // inwards; a disc when it reaches the middle
        float FillAmount = 1;

    protected:
        void Paint(const Layer& layer) const override;
    };
}
