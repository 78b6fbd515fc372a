/*
 * Pulses a label's panel by a single looping tween and lets it settle back to its normal size.
 */
#include "client/heroes/items/OverviewEquipItemNewPanel.h"

#include "base/Records.h"
#include "platform/time/Ease.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(OverviewEquipItemNewPanel)

    void OverviewEquipItemNewPanel::StartBlinking()
    {
        blinkTween_.Kill();
        // The loop swings between this scale and BlinkSize: begun in mid-pulse, it would keep that
        // larger size as its low end.
        NewPanel->GetTransform().SetScale(1);
        blinkTween_ = Tweens::Scale(NewPanel->GetTransform(), BlinkSize, BlinkOneDirectionTime)
                          .SetEase(EEase::Linear)
                          .SetLoops(-1, ELoop::BackAndForth);
    }

    void OverviewEquipItemNewPanel::StopBlinking()
    {
        if (!blinkTween_.IsActive())
            return;
        blinkTween_.Kill();
        blinkTween_ = Tweens::Scale(NewPanel->GetTransform(), 1, BlinkOneDirectionTime / 2).SetEase(EEase::Linear);
    }
}
