#include "client/quests/AchiverProgressController.h"

#include "base/Records.h"
#include "platform/maths/Maths.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(AchiverProgressController)

    void AchiverProgressController::ShowProgress(float current, float max)
    {
        const float share = max > 0 ? Clamp01(current / max) : 0;
        Tweens::Kill(ProgressFront->GetTransform());
        Tweens::Resize(ProgressFront->Area(), EAxis::X, ProgressBack->Area().Width() * share + DeltaX, 1);
    }
}
