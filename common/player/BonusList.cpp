/*
 * Defines the members of BonusList, with the NOT_BUILT macros as bodies. The members fall into
 * work on a player's own bonuses and fixed groups of bonus ids returned as spans.
 */
#include "common/player/BonusList.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    PlayerBonus* BonusList::GetBonus(EBonus bonus)
    {
        NOT_BUILT_VALUE;
    }

    int BonusList::Count(EBonus bonus) const
    {
        NOT_BUILT_VALUE;
    }

    PlayerBonus& BonusList::Add(EBonus bonus, int count)
    {
        NOT_BUILT;
        // Static, because the returned reference must outlive the call. It is not const, so
        // whatever a caller writes through it is seen by later callers that receive the same
        // object.
        static PlayerBonus none{};
        return none;
    }

    void BonusList::AddNoMore(EBonus bonus, int count)
    {
        NOT_BUILT;
    }

    bool BonusList::TryBuyByBonus(EBonus bonus, int sum)
    {
        NOT_BUILT_VALUE;
    }

    // Takes a BonusCostUnlock where the overload above takes a bonus and a sum. CanBuyByBonus
    // below has the same parameter but is const.
    bool BonusList::TryBuyByBonus(const BonusCostUnlock& cost)
    {
        NOT_BUILT_VALUE;
    }

    bool BonusList::CanBuyByBonus(const BonusCostUnlock& cost) const
    {
        NOT_BUILT_VALUE;
    }

    void BonusList::Remove0()
    {
        NOT_BUILT;
    }

    // A span does not own its elements, so the ids behind this one and the groups below must live
    // longer than the call.
    std::span<const EBonus> BonusList::DayBonuses()
    {
        NOT_BUILT_VALUE;
    }

    std::span<const EBonus> BonusList::DaylikBonuses()
    {
        NOT_BUILT_VALUE;
    }

    std::span<const EBonus> BonusList::UniBonuses()
    {
        NOT_BUILT_VALUE;
    }

    std::span<const EBonus> BonusList::Fials()
    {
        NOT_BUILT_VALUE;
    }

    std::span<const EBonus> BonusList::PackBonusesTaer1()
    {
        NOT_BUILT_VALUE;
    }

    std::span<const EBonus> BonusList::PackBonusesTaer2()
    {
        NOT_BUILT_VALUE;
    }

    std::span<const EBonus> BonusList::PackBonusesTaer3()
    {
        NOT_BUILT_VALUE;
    }

    std::span<const EBonus> BonusList::Any()
    {
        NOT_BUILT_VALUE;
    }

    // Shares its name with the lookup by EBonus but takes two numbers and returns an id, not a
    // pointer.
    EBonus BonusList::GetBonus(int taer1, int taer2)
    {
        NOT_BUILT_VALUE;
    }

    AnyItem BonusList::GetBonusItem(int taer1, int taer2, int minCost, int maxCost)
    {
        NOT_BUILT_VALUE;
    }
}
