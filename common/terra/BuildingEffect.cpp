/*
 * Defines the members of BuildingEffect with NOT_BUILT_VALUE, so no amount is worked out from the
 * effect's own fields here.
 */
#include "common/terra/BuildingEffect.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int BuildingEffect::GetAmplifierAltGold() const
    {
        NOT_BUILT_VALUE;
    }

    float BuildingEffect::CountAddSinceLastTake(float addPerSecond)
    {
        NOT_BUILT_VALUE;
    }

    std::string BuildingEffect::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
