#pragma once

#include "common/player/progress/EMedal.h"
#include "common/quests/goals/EMainTarget.h"

// What each deed for the victory on a map counts for.
namespace Trelvane::Common::MainTargetExt
{
    EMainTargetGroup GetGroup(EMainTarget t); // a target without a group throws
    int GetBonus(EMainTarget t);              // progress for one counted deed
    int GetSubProgress(EMainTarget t);        // deeds that make one counted deed
    EMedal GetMedal(EMainTargetGroup e);
    EMedal GetMedal(EMainTarget e);
}
