/*
 * Turns a sum of points into the number of steps reached and the bonus of the last one. With steps
 * at 4, 8 and 12, exactly 8 points reach 2.
 */
#include "common/equipment/ComplectType.h"

#include <algorithm>

namespace Trelvane::Common
{
    int ComplectType::GetComplectCount(float points) const
    {
        const auto above =
            std::ranges::find_if(Steps, [points](const auto& step) { return static_cast<float>(step.Ball) > points; });
        return static_cast<int>(above - Steps.begin());
    }

    int ComplectType::GetComplectBonus(float points) const
    {
        const int count = GetComplectCount(points);
        return count == 0 ? 0 : Steps[static_cast<size_t>(count - 1)].Bonus;
    }
}
