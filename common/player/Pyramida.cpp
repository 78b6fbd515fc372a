/*
 * Gives the Pyramida methods their bodies, each a single macro from base/NotBuilt.h, with
 * NOT_BUILT in the void AddRevard.
 */
#include "common/player/Pyramida.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    void Pyramida::AddRevard(EBonus ePyramid)
    {
        NOT_BUILT;
    }

    bool Pyramida::HasReward(EBonus ePyramid) const
    {
        NOT_BUILT_VALUE;
    }

    EBonus Pyramida::GetNextReward() const
    {
        NOT_BUILT_VALUE;
    }

    std::string Pyramida::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
