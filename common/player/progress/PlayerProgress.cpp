/*
 * Answers how far a given step has come, and shows the current step as a percentage.
 */
#include "common/player/progress/PlayerProgress.h"

#include "base/Records.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/EMob.h"
#include "common/terra/buildings/EBuilding.h"

namespace Trelvane::Common
{
    RECORDS(PlayerProgress<EMob>, PlayerProgress<ECurrency>, PlayerProgress<EBuilding>)
    RECORDS(PlayerProgresses<EMob>, PlayerProgresses<ECurrency>, PlayerProgresses<EBuilding>)

    float IPlayerProgress::GetProgress(int form) const
    {
        // With Form 2 and Progress 0.4, steps 1 and 2 give 1, step 3 gives 0.4 and step 4 gives 0.
        if (Form >= form)
            return 1;
        return Form == form - 1 ? Progress : 0;
    }

    std::string IPlayerProgress::Procent() const
    {
        // Truncated, so 0.996 shows 99% and not an early 100%.
        return std::to_string(ToIntTruncated(Progress * 100)) + "%";
    }
}
