/*
 * Gives each member of TotalResults a body made of one macro from base/NotBuilt.h: NOT_BUILT_VALUE
 * where the method returns something, NOT_BUILT where it is void. The bodies name none of their
 * parameters.
 */
#include "common/player/TotalResults.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    bool TotalResults::IsApostateLevelOpen(EApostateLevel level) const
    {
        NOT_BUILT_VALUE;
    }

    void TotalResults::OnCaptureTerra(int capturedTerras, int maxTerraCount)
    {
        NOT_BUILT;
    }

    float TotalResults::GetRewards(int currentCost, float firstBonus)
    {
        NOT_BUILT_VALUE;
    }

    float TotalResults::GetRewardsCost(int reward, float firstBonus)
    {
        NOT_BUILT_VALUE;
    }

    const Medal* TotalResults::GetMedal(EMedal m) const
    {
        NOT_BUILT_VALUE;
    }

    void TotalResults::AddMedal(EMedal m)
    {
        NOT_BUILT;
    }
}
