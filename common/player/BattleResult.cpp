/*
 * Defines the members of BattleResult, each consisting of a NOT_BUILT macro; no totals are kept or
 * computed here.
 */
#include "common/player/BattleResult.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    void BattleResult::Add(EBattleSkill skill, int count)
    {
        NOT_BUILT;
    }

    // This overload takes a whole map of skills and counts, the one above a single pair.
    void BattleResult::Add(const OrderedMap<EBattleSkill, int>& coins)
    {
        NOT_BUILT;
    }

    void BattleResult::Clear()
    {
        NOT_BUILT;
    }

    int BattleResult::GetGoldWithoutLoot() const
    {
        NOT_BUILT_VALUE;
    }

    std::string BattleResult::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
