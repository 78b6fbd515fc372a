#pragma once

#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A flask that fills as the field does.
    struct s_BubblePanel : Component
    {
        static constexpr float Depth = 120;

        Required<Rectangle> water;
        Required<Text> Percent;
        FIELDS_AFTER(Component, water, Percent)

        void Recalculate(float finishPercent); // the share that is still empty

    private:
        float shown_ = -1;
    };
}
