/*
 * Turns the empty share of the field into a percentage and a water height, and skips a repeated
 * value.
 */
#include "client/craft/board/s_BubblePanel.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(s_BubblePanel)

    void s_BubblePanel::Recalculate(float finishPercent)
    {
        const float filled = std::clamp(1 - finishPercent, 0.0f, 1.0f);
        if (std::exchange(shown_, filled) == filled)
            return;
        Percent->Content = fmt::format("{}%", ToIntDown(filled * 100));
        Tweens::Kill(*water);
        // An empty share of 0.25 shows 75% and moves the water to -30; a full flask ends at 0.
        Tweens::Move(*water, EAxis::Y, filled * Depth - Depth, 0.4f);
    }
}
