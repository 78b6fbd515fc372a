/*
 * Blinks a graphic through a chain of tweens. Play first fades to StartFade, then runs Amout
 * rounds up to 1 and back, and ends in Stop, which hides the object. The field blinks_ holds the
 * stage that is running, so Clear can end either.
 */
#include "client/ui/SSEFade.h"

#include "base/Records.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(SSEFade)

    void SSEFade::Play()
    {
        auto* graphic = GetComponent<Graphic>();
        if (!graphic)
            return;
        SetActive(true);
        Clear();
        blinks_ = Tweens::Fade(*graphic, StartFade, Speed)
                      .OnDone(
                          [this, graphic]
                          {
                              blinks_ = Sequence()
                                            .Append(Tweens::Fade(*graphic, 1, Speed))
                                            .Append(Tweens::Fade(*graphic, StartFade, Speed))
                                            .SetLoops(Amout)
                                            .OnDone([this] { Stop(); });
                          });
    }

    void SSEFade::Stop()
    {
        Clear();
        SetActive(false);
    }

    void SSEFade::Clear()
    {
        // The tween is killed first, or it could write its own opacity over the 0.
        blinks_.Kill();
        if (auto* graphic = GetComponent<Graphic>())
            graphic->SetAlpha(0);
    }
}
