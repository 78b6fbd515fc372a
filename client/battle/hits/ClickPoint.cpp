/*
 * Shows a tap on the ground by widening a ring while it and the dot fade, then hides itself.
 */
#include "client/battle/hits/ClickPoint.h"

#include "base/Records.h"
#include "client/battle/hero/GroundRing.h"
#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Client
{
    RECORDS(ClickPoint)

    void ClickPoint::Play()
    {
        SetActive(true);
        // A second tap would otherwise leave two routines fighting over the same ring.
        StopRoutines();
        Run(Spread());
    }

    Routine ClickPoint::Spread()
    {
        constexpr float radius = 0.3f, widest = 2, growthASecond = 6;
        // Growth from 0 to 2 at 6 a second takes a third of a second, while the radius goes from
        // 0.3 to 0.9.
        for (float growth = 0; growth <= widest; growth += growthASecond * Clock::FrameSeconds())
        {
            GroundRing::Shape(*Ring, radius * (1 + growth));
            Img->Tint.A = Ring->Tint.A = 1 - growth / widest;
            co_await NextFrame{};
        }
        SetActive(false);
    }
}
