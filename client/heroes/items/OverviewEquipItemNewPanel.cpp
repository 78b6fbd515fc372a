#include "client/heroes/items/OverviewEquipItemNewPanel.h"

#include "base/Records.h"
#include "platform/time/Ease.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(OverviewEquipItemNewPanel)

    void OverviewEquipItemNewPanel::StartBlinking()
    {
        blink_.Kill();
        NewPanel->GetTransform().SetScale(1);
        blink_ = Tweens::Scale(NewPanel->GetTransform(), BlinkSize, BlinkOneDirectionTime)
                     .SetEase(EEase::Linear)
                     .SetLoops(-1, ELoop::BackAndForth);
    }

    void OverviewEquipItemNewPanel::StopBlinking()
    {
        if (!blink_.IsActive())
            return;
        blink_.Kill();
        blink_ = Tweens::Scale(NewPanel->GetTransform(), 1, BlinkOneDirectionTime / 2).SetEase(EEase::Linear);
    }
}
