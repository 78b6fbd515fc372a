/*
 * Counts seconds down over a target and destroys itself when they run out or the target is gone;
 * Show has to set the time first, since CurTime begins at 0 and OnFrame would end it.
 */
#include "client/ui/floats/FloatTimerController.h"

#include "base/Records.h"
#include "client/ui/floats/FloatPlace.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(FloatTimerController)

    void FloatTimerController::Show(const Transform& over, float time)
    {
        Over = &over.GetTransform();
        CurTime = time;
        SetActive(true);
        FloatOver(*this, Over, Up);
    }

    void FloatTimerController::OnFrame()
    {
        if (CurTime <= 0 || !Over)
            return DestroyObject();
        Text->Content = fmt::format("{0:.1f}", CurTime);
        CurTime -= Clock::FrameSeconds();
    }
}
