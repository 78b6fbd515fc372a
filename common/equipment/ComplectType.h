#pragma once

#include <vector>

#include "common/equipment/combat/EParamType.h"

namespace Trelvane::Common
{
    // The points that a set bonus needs for a step, and what the step gives in percent.
    struct ComplectStep
    {
        int Ball;
        int Bonus;
    };

    // The steps of a set bonus.
    struct ComplectType
    {
        std::vector<ComplectStep> Steps; // by rising points

        int GetComplectCount(float points) const; // steps reached
        int GetComplectBonus(float points) const; // of the last step reached
    };
}
