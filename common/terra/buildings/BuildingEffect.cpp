/*
 * Turns elapsed global seconds into income and the effect record into whole gold or text.
 */
#include "common/terra/buildings/BuildingEffect.h"

#include "base/Rounding.h"
#include "common/player/Times.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    int BuildingEffect::GetAmplifierAltGold() const
    {
        return ToIntTruncated(Alt);
    }

    float BuildingEffect::CountAddSinceLastTake(float addPerSecond)
    {
        // With Last 100, Now 160 and 0.5 per second this yields 30; a repeat within the same
        // second yields 0.
        const float add = static_cast<float>(Times::Now - Last) * addPerSecond;
        Last = Times::Now;
        return add;
    }

    std::string BuildingEffect::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
}
