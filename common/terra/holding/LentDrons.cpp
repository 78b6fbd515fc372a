/*
 * Tells how many yellow drons are lent at a tutorial step; each other currency gets 0.
 */
#include "common/terra/holding/LentDrons.h"

#include "common/player/goods/ECurrency.h"
#include "common/player/progress/ETutorialStep.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    int LentDrons::Count(ECurrency kind, const TerraPlayer& holding, ETutorialStep step)
    {
        struct Way
        {
            ETask Quest;
            ETutorialStep IsOpen; // from this step on
            int Drons;
        };
        static constexpr Way ways[]{{ETask::T7CaptureTerra, ETutorialStep::T07CaptureTerraBegin, 9},
                                    {ETask::T16Boss, ETutorialStep::T16BossStoneDestroyed, 5}};

        // The first matching row wins and the rows are not summed: before T07CaptureTerraBegin,
        // with both dayliks present, the answer is 9, not 14.
        if (kind == ECurrency::DronYellow)
            for (const auto& way : ways)
                if (step < way.IsOpen && holding.Dayliks->GetDaylik(way.Quest))
                    return way.Drons;
        return 0;
    }
}
