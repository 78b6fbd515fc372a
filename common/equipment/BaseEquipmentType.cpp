/*
 * Picks a random list position for the template in the header, keeping the generator out of it.
 */
#include "common/equipment/BaseEquipmentType.h"

#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    int BaseEquipmentType::RandomIndex(size_t count)
    {
        return MathExtensions::Rnd.Next(static_cast<int>(count));
    }
}
