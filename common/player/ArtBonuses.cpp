/*
 * Defines the members of ArtBonus, its comparer and the ArtBonuses collection, each with a body
 * that is just a NOT_BUILT macro. No rule for ordering, combining or pricing is set here.
 */
#include "common/player/ArtBonuses.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int ArtBonus::GetEffectMultipliler() const
    {
        NOT_BUILT_VALUE;
    }

    std::string ArtBonus::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    int ArtBonusComparer::Compare(const ArtBonus& x, const ArtBonus& y)
    {
        NOT_BUILT_VALUE;
    }

    std::optional<ArtBonus> ArtBonuses::Add(EBonus bonus, ERarety rarety)
    {
        NOT_BUILT_VALUE;
    }

    void ArtBonuses::Order()
    {
        NOT_BUILT;
    }

    int ArtBonuses::RemoveOld()
    {
        NOT_BUILT_VALUE;
    }

    bool ArtBonuses::Remove(int index)
    {
        NOT_BUILT_VALUE;
    }

    // Returns an int although the name reads like a yes or no question, so callers should not
    // treat it as a bool.
    int ArtBonuses::IsCanCombine(int index) const
    {
        NOT_BUILT_VALUE;
    }

    bool ArtBonuses::TryCombine(int ind)
    {
        NOT_BUILT_VALUE;
    }

    bool ArtBonuses::TryBuy()
    {
        NOT_BUILT_VALUE;
    }

    int ArtBonuses::GetBuyCost() const
    {
        NOT_BUILT_VALUE;
    }
}
