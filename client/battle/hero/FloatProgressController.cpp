/*
 * Fills a bar over a transform in FullTime seconds, then destroys its own object, or earlier if
 * that transform is gone.
 */
#include "client/battle/hero/FloatProgressController.h"

#include "base/Records.h"
#include "client/ui/floats/FloatPlace.h"

namespace Trelvane::Client
{
    RECORDS(FloatProgressController)

    void FloatProgressController::Show(const Transform& over, float time)
    {
        Over = &over.GetTransform();
        FullTime = time;
        Progress->FillAmount = 0;
        FloatOver(*this, &over, {0, Height, 0});
    }

    void FloatProgressController::OnFrame()
    {
        time_ += Clock::FrameSeconds();
        // One second of four fills a quarter.
        if (Over && time_ <= FullTime)
            Progress->FillAmount = time_ / FullTime;
        else
            DestroyObject();
    }
}
