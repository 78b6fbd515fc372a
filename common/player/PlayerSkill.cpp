/*
 * Gives the PlayerSkill methods their bodies, each a single macro from base/NotBuilt.h, with the
 * plain form in the two void ones.
 */
#include "common/player/PlayerSkill.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    float PlayerSkill::WinRate() const
    {
        NOT_BUILT_VALUE;
    }

    float PlayerSkill::WinRateCraft() const
    {
        NOT_BUILT_VALUE;
    }

    float PlayerSkill::WinRateDelta() const
    {
        NOT_BUILT_VALUE;
    }

    float PlayerSkill::WinRateDeltaCraft() const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerSkill::CalcLastCraftSkill(const BaseHistory& history)
    {
        NOT_BUILT;
    }

    // Takes a pointer where CalcLastCraftSkill takes a reference, so nullptr is a possible
    // argument here.
    void PlayerSkill::CalcLastCombatSkill(const BaseHistory* history)
    {
        NOT_BUILT;
    }

    std::string PlayerSkill::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
